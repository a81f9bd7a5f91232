// Casts that go from one state to the next for the rest of the fight.
#include "battle/control/TeamController.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// The caster hits harder until he is hit, then shakes off control until he is left alone.
class SkillExecuter_203 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override { OnAttack(); }
  void ListenToCaster() override {
    On(caster.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      if (executing() && !isDefend && upDamagePrt != 0) Scale(hit, 1 + upDamagePrt);
    });
    On(caster.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (!executing()) return;
      OnDefend();
      Scale(hit, 1 - breaksDamgagePrt);  // the life is gone by now; only later readers see this
    });
    On(caster.PersonEvent.BuffAdd, [this](BuffExecuter& buff, Person*) {
      constexpr int kFirstControl = 4, kLastControl = 9;
      const BuffInfo& row = *buff.buffInfo;
      if (row.executeId < kFirstControl || row.executeId > kLastControl) return;
      if (isDefend && downControlBuffTime != 0)
        buff.AddDuration(-downControlBuffTime * row.duration);
    });
  }

  void OnAttack() { Switch(false, upArmorPrt, attackEffect); }
  void OnDefend() {
    if (!isDefend) Switch(true, -upArmorPrt, defendEffect);
    calm.Cancel();
    calm = After(time, [this] { OnAttack(); });
  }
  void Switch(bool defend, float armourBreak, const EffectInfo& effect) {
    isDefend = defend;
    AffectOne(caster,
              rows::Attribute(PersonAttriKeyWrite::PhysicalResistanceBreakPercentPct, armourBreak));
    PlayOnBody(caster, effect);
  }
  static void Scale(HpDamage& hit, float factor) {
    hit.SetValue(ToInt32(float(hit.value()) * factor));
  }

  const EffectInfo defendEffect = args.Effect(0, 1, 2), attackEffect = args.Effect(3, 4, 5);
  const float time = args.Float(6);  // without a hit, until he attacks again
  const float breaksDamgagePrt = args.Float(7), upArmorPrt = args.Float(8);
  const float upDamagePrt = args.Float(9), downControlBuffTime = args.Float(10);
  bool isDefend = false;
  Wait calm;
};

/// Three plans take turns around the units chosen at its start: an enemy who casts is punished; the
/// allies get a buff and the caster a ball; his hits pile up a curse that turns into another.
class SkillExecuter_2070101 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  enum Phase { Punish, Muster, Curse, kPhases };

  void OnExecute() override {
    Enter(Punish);
    Every(timerFloat, [this] { Enter(Phase((nowType + 1) % kPhases)); });
    for (Person* unit : Select()) Watch(*unit);
  }

  void Enter(Phase phase) {
    if (bf3D.state() == BattleState::End) return;
    nowType = phase;
    const int banner = kBanners + 2 * phase;
    if (args.Has(banner)) {
      bf3D.CreateBgUIEffect(caster.team(), args.Text(banner), args.Float(banner + 1))
          .SetEuler({0, 90, 0});
    }
    if (phase == Muster) AffectOne(allies, rows::AddBuff(type2BuffId));
    if (phase == Muster) GiveBall();
    if (phase == Curse) AffectOne(allies, rows::ClearBuffs(type2BuffId));
  }

  void GiveBall() {
    Debugger::Log(Format("添加技能球：{0}", caster.name()));
    TeamController* team = bf3D.GetTeamController(caster.team());
    const SkillRow& skill = caster.personModel.activeSkill2;
    if (team && skill) team->BornSkillBall(caster, *skill, 1);
  }

  void Watch(Person& unit) {
    if (unit.team() == caster.team()) allies.push_back(&unit);
    On(unit.PersonEvent.SkillRiseStart, [this, &unit] { OnCast(unit); });
    On(unit.PersonEvent.SkillLoopStart, [this, &unit] { OnCast(unit); });
    On(unit.PersonEvent.BeHpDamageFront, [this](HpDamage& hit) {
      if (nowType == Curse && hit.creator == &caster) PileUp(*hit.target);
    });
    On(unit.PersonEvent.DieEnd, [this, &unit] {
      if (&unit == &caster && nowType == Muster) AffectOne(allies, rows::ClearBuffs(type2BuffId));
    });
  }

  void OnCast(Person& unit) {
    if (nowType != Punish || unit.team() == caster.team() || punishRest.IsPending()) return;
    punishRest = After(type1Timer, [] {}).RunsOn();
    AffectOne(unit, rows::AddBuff(type1BuffId));
    const int damage =
        std::min(ToInt32(type1Hurt * float(unit.personModel.hp())), caster.personModel.hpMax());
    if (executing()) AffectOne(unit, rows::DamageByCode(0, float(damage), DamageType::Magic));
    ShowOn(unit, punishEffect);
  }

  void PileUp(Person& unit) {
    if (unit.personBuff.GetCountById(type3BuffId1) < type3B1orB2) {
      return AffectOne(unit, rows::AddBuff(type3BuffId1));
    }
    if (curseRest.IsPending()) return;
    curseRest = After(timerFloat, [] {}).RunsOn();
    AffectOne(unit, rows::ClearBuffs(type3BuffId1));
    if (executing()) AffectOne(unit, rows::AddBuff(type3BuffId2));
  }

  const float timerFloat = args.Float(0);  // the length of a phase
  const float type1Timer = args.Float(1), type1Hurt = args.Float(3);
  const int type1BuffId = args.Int(2), type2BuffId = args.Int(4);
  const int type3BuffId1 = args.Int(6), type3B1orB2 = args.Int(7), type3BuffId2 = args.Int(9);
  const EffectInfo punishEffect = args.Effect(10, 11, 12);
  static constexpr int kBanners =
      13;  // an effect and its length for each phase; 5 and 8 are unused
  Phase nowType = Punish;
  Persons allies;
  Wait punishRest, curseRest;
};

}  // namespace

void AddStances(SkillExecuters& all) {
  all.Add<SkillExecuter_203>(203);
  all.Add<SkillExecuter_2070101>(2070101);
}

}  // namespace game

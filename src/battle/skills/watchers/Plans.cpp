// A cast whose plans take turns for the rest of the fight.
#include "battle/control/TeamController.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// One phase of such a cast. It watches its units all the time, and acts while it is on.
class Plan {
 public:
  Plan(SkillExecuter& cast, const ExeArgs& args) : cast(cast), args(args) {}
  virtual ~Plan() = default;

  virtual void Watch(Person& unit) = 0;
  virtual void Begin() {}
  virtual void End() {}
  bool isOn = false;

 protected:
  /// Returns true, and begins the next rest, when the last one is over. No pause holds a rest.
  bool IsRested(float seconds) {
    if (rest.IsPending()) return false;
    rest = cast.After(seconds, [] {}).RunsOn();
    return true;
  }

  SkillExecuter& cast;
  const ExeArgs& args;
  Person& caster = cast.caster;

 private:
  Wait rest;
};

/// An enemy who begins to cast gets a buff and loses a share of his life.
class Punishment final : public Plan {
 public:
  using Plan::Plan;

 private:
  void Watch(Person& unit) override {
    if (unit.team() == caster.team()) return;
    cast.On(unit.PersonEvent.SkillRiseStart, [this, &unit] { Punish(unit); });
    cast.On(unit.PersonEvent.SkillLoopStart, [this, &unit] { Punish(unit); });
  }

  void Punish(Person& unit) {
    if (!isOn || !IsRested(type1Timer)) return;
    cast.AffectOne(unit, rows::AddBuff(type1BuffId));
    const int share = ToInt32(type1Hurt * float(unit.personModel.hp()));
    const float damage = float(std::min(share, caster.personModel.hpMax()));
    if (cast.executing()) cast.AffectOne(unit, rows::DamageByCode(0, damage, DamageType::Magic));
    Scope::ShowOn(unit, effect);
  }

  const float type1Timer = args.Float(1);
  const int type1BuffId = args.Int(2);
  const float type1Hurt = args.Float(3);
  const EffectInfo effect = args.Effect(10, 11, 12);
};

/// The caster gets a ball, and his allies a buff that lasts until the phase ends or he falls.
class Muster final : public Plan {
 public:
  using Plan::Plan;

 private:
  void Watch(Person& unit) override {
    if (unit.team() == caster.team()) allies.push_back(&unit);
    if (&unit != &caster) return;
    cast.On(unit.PersonEvent.DieEnd, [this] {
      if (isOn) End();
    });
  }

  void Begin() override {
    cast.AffectOne(allies, rows::AddBuff(type2BuffId));
    Debugger::Log(Format("添加技能球：{0}", caster.name()));
    TeamController* team = cast.bf3D.GetTeamController(caster.team());
    const SkillRow& skill = caster.personModel.activeSkill2;
    if (team && skill) team->BornSkillBall(caster, *skill, 1);
  }
  void End() override { cast.AffectOne(allies, rows::ClearBuffs(type2BuffId)); }

  const int type2BuffId = args.Int(4);  // argument 5 is unused
  Persons allies;
};

/// The caster's hits pile up a curse, and a full pile turns into another, once in a phase's length.
class Cursing final : public Plan {
 public:
  using Plan::Plan;

 private:
  void Watch(Person& unit) override {
    cast.On(unit.PersonEvent.BeHpDamageFront, [this](HpDamage& hit) {
      if (isOn && hit.creator == &caster) PileUp(*hit.target);
    });
  }

  void PileUp(Person& unit) {
    if (unit.personBuff.GetCountById(type3BuffId1) < type3B1orB2) {
      return cast.AffectOne(unit, rows::AddBuff(type3BuffId1));
    }
    if (!IsRested(timerFloat)) return;
    cast.AffectOne(unit, rows::ClearBuffs(type3BuffId1));
    if (cast.executing()) cast.AffectOne(unit, rows::AddBuff(type3BuffId2));
  }

  const float timerFloat = args.Float(0);
  const int type3BuffId1 = args.Int(6), type3B1orB2 = args.Int(7);
  const int type3BuffId2 = args.Int(9);  // argument 8 is unused
};

/// The three plans take turns around the units chosen at its start, each with its banner.
class SkillExecuter_2070101 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    Enter(0);
    Every(timerFloat, [this] { Enter((nowType + 1) % plans.size()); });
    for (Person* unit : Select()) {
      for (Plan* plan : plans) plan->Watch(*unit);
    }
  }

  void Enter(size_t phase) {
    if (bf3D.state() == BattleState::End) return;
    Plan& last = *plans[std::exchange(nowType, phase)];
    if (std::exchange(last.isOn, false)) last.End();
    ShowBanner(kBanners + 2 * int(phase));
    plans[phase]->isOn = true;
    plans[phase]->Begin();
  }

  void ShowBanner(int at) {
    if (!args.Has(at)) return;
    bf3D.CreateBgUIEffect(caster.team(), args.Text(at), args.Float(at + 1)).SetEuler({0, 90, 0});
  }

  const float timerFloat = args.Float(0);  // the length of a phase
  static constexpr int kBanners = 13;      // from here on: an effect and its length for each phase
  Punishment punishment{*this, args};
  Muster muster{*this, args};
  Cursing cursing{*this, args};
  const std::array<Plan*, 3> plans{&punishment, &muster, &cursing};
  size_t nowType = 0;
};

}  // namespace

void AddPlans(SkillExecuters& all) { all.Add<SkillExecuter_2070101>(2070101); }

}  // namespace game

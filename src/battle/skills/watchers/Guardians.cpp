// Casts that keep watch over a group of units.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Dragons circle each target. A dodge uses one up, which affects the dodger's neighbours.
class SkillExecuter_2501 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    for (Person* unit : Select()) {
      On(unit->PersonEvent.Destroy, [this] {
        leavesEffects = true;
        Destroy();
      });
      On(unit->PersonEvent.BeHpDamageBack, [this, unit](HpDamage& hit) {
        if (hit.dodge && HasDragon(*unit)) SpendDragon(*unit);
      });
      // Older casts are looked up by the number of this class, whatever the skill's is.
      const auto casts = caster.personSkill.GetSkillExecuters(skillExeInfo.executeId);
      if (HasDragon(*unit) && casts.size() > 1) casts.front()->Break();
      ShowOn(*unit, magicEffect);
      for (int i = 0; i < dragonTotal; ++i) ChangeDragons(*unit, rows::AddBuff(dragonBuffId));
      AffectOne(ListOf(unit), AffectAt(0));
    }
  }

  void SpendDragon(Person& unit) {
    ChangeDragons(unit, rows::ClearOneBuff(dragonBuffId));
    const Persons neighbours = unit.GetPersonsAround(Side::Self, true, true, dodgeDamDitance);
    if (const Ref<Object> shown = ShowOn(unit, delDragonEffect)) {
      AtEnd([this, loan = Ref<Loan>(shown->Get<Loan>())] {
        loan && !leavesEffects ? loan->Return() : void();
      });
    }
    ShowOn(unit, dodgeDamageEffect);
    AffectOne(neighbours, AffectAt(0));
    After(delDragonEffect.length, [this, &unit] { HasDragon(unit) ? void() : Destroy(); });
  }

  void ChangeDragons(Person& unit, const AffectInfo& change) {
    AffectOne(ListOf(&unit), change);
    AffectOne(ListOf(&unit), rows::SpreadDisplays(dragonBuffId));
  }
  bool HasDragon(const Person& unit) const { return unit.personBuff.HasBuff(dragonBuffId); }

  const EffectInfo magicEffect = args.Effect(0, 1, 2);
  const int dragonTotal = args.Int(3), dragonBuffId = ToInt32(args.Float(4));
  const float dodgeDamDitance = args.Float(5);
  const EffectInfo delDragonEffect = args.Effect(6, 7, 8),
                   dodgeDamageEffect = args.Effect(9, 10, 11);
  bool leavesEffects = false;
};

/// For a while, a share of what its targets suffer heals the caster's side. It lasts as long as its
/// effects do.
class SkillExecuter_3001 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  enum Healing { AtTheEnd = 1, EverySecond };

  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets, kNoTarget)) return;
    for (Person* unit : targets) {
      On(unit->PersonEvent.BeHpDamageBack,
         [this](HpDamage& hit) { totalDamageValue += converDamagePrt * float(hit.value()); });
    }
    if (plusHpType == AtTheEnd) After(float(time), [this] { HealSide(); });
    if (plusHpType == EverySecond) Repeat(time, 1, [this](int) { HealSide(); });
    for (Person* ally : OfSide(Side::Self)) Follow(loopEffect, *ally, float(time), *ally);
  }

  void HealSide() {
    for (Person* ally : OfSide(Side::Self)) {
      AffectOne(ListOf(ally), rows::Heal(rows::HealBy::Fixed, 0, totalDamageValue));
      Follow(healEffect, *ally, healEffectLength, plusHpType == AtTheEnd ? *ally : caster);
    }
    totalDamageValue = 0;
  }

  /// The effect takes its layer and facing from `like`.
  void Follow(const std::string& path, Person& unit, float length, const Person& like) {
    if (path.empty() || !executing()) return;
    Object& effect = CreateAnimation(path);
    effect.SetRenderLayer(like.GetObject().RenderLayer());
    effect.SetRotation(like.GetObject().Rotation());
    PlayOn<AniFollowPersonOnceFixedTime>(effect, {&unit, length}).WhenOver([this] {
      EndWhenIdle();
    });
  }

  const std::string &loopEffect = args.Text(0), &healEffect = args.Text(1);
  const float healEffectLength = args.Float(2), converDamagePrt = args.Float(3);
  const int time = args.Int(4), plusHpType = args.Int(5);
  float totalDamageValue = 0;
};

/// Its targets are stronger for each unit of a side, the fallen too. It follows that number until
/// the last target has fallen, and takes nothing back.
class SkillExecuter_28 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    targets = Select();
    BattleEvents& events = bf3D.BattleEvent;
    On(events.AttackerCome, [this] { OnChangeIn(Team::Attack); });
    On(events.DefenderCome, [this] { OnChangeIn(Team::Defend); });
    On(events.CallPerson, [this](Person& unit) { OnChangeIn(unit.team()); });
    On(events.PersonDie, [this](Person& unit) {
      std::erase(targets, &unit);
      targets.empty() ? Destroy() : OnChangeIn(unit.team());
    });
    OnChangeIn(caster.team());  // so the other side alone is not counted before it changes
  }

  void OnChangeIn(Team team) {
    if (side != Side::All && side != (team == caster.team() ? Side::Self : Side::Other)) return;
    const float now = float(caster.GetPersonsBySide(side, false, false).size());
    const float before = std::exchange(counted, now);
    for (int pair = kPairs; pair + 1 < args.Count(); pair += 2) {
      const float perUnit = args.Float(pair + 1);
      Write(args.Get<PersonAttriKeyWrite>(pair), perUnit * now - perUnit * before);
    }
  }

  void Write(PersonAttriKeyWrite key, float change) {
    for (Person* unit : change != 0 ? targets : Persons()) {
      if (unit->destroyed()) continue;
      PersonAttri::Write(unit->personModel, key, change);
      if (showCueText) unit->personAffect.TextCue(PersonAttri::GetTextCue(key, change));
    }
  }

  const Side side = args.Get<Side>(0);
  const bool showCueText = args.Flag(1);
  static constexpr int kPairs = 2;  // from here on: an attribute, and its gain for each unit
  Persons targets;
  float counted = 0;
};

}  // namespace

void AddGuardians(SkillExecuters& all) {
  all.Add<SkillExecuter_2501>(2501);
  all.Add<SkillExecuter_3001>(3001);
  all.Add<SkillExecuter_28>(28);
}

}  // namespace game

// Casts that keep watch over a group of units.
#include "battle/effects/shapes/WriteToAll.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// The stacks of one buff, whose displays stand evenly around their carrier.
class Dragons {
 public:
  Dragons(SkillExecuter& cast, int dragonBuffId) : cast(cast), dragonBuffId(dragonBuffId) {}

  bool AreOn(const Person& unit) const { return unit.personBuff.HasBuff(dragonBuffId); }
  void Add(Person& unit, int count) {
    for (int i = 0; i < count; ++i) Change(unit, rows::AddBuff(dragonBuffId));
  }
  void TakeOne(Person& unit) { Change(unit, rows::ClearOneBuff(dragonBuffId)); }

 private:
  void Change(Person& unit, const AffectInfo& change) {
    cast.AffectOne(ListOf(&unit), change);
    cast.AffectOne(ListOf(&unit), rows::SpreadDisplays(dragonBuffId));
  }

  SkillExecuter& cast;
  const int dragonBuffId;
};

/// Dragons circle each target. A dodge uses one up, which affects the dodger's neighbours.
class SkillExecuter_2501 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    for (Person* unit : Select()) {
      On(unit->PersonEvent.Destroy, [this] {
        LetMotionsRunOut();
        Destroy();
      });
      On(unit->PersonEvent.BeHpDamageBack, [this, unit](HpDamage& hit) {
        if (hit.dodge && dragons.AreOn(*unit)) SpendDragon(*unit);
      });
      // Older casts are looked up by the number of this class, whatever the skill's is.
      const auto casts = caster.personSkill.GetSkillExecuters(skillExeInfo.executeId);
      if (dragons.AreOn(*unit) && casts.size() > 1) casts.front()->Break();
      ShowOn(*unit, magicEffect);
      dragons.Add(*unit, dragonTotal);
      AffectOne(ListOf(unit), AffectAt(0));
    }
  }

  void SpendDragon(Person& unit) {
    dragons.TakeOne(unit);
    const Persons neighbours = unit.GetPersonsAround(Side::Self, true, true, dodgeDamDitance);
    PlayOnBody(unit, delDragon).WhenOver([this, &unit] {
      if (!dragons.AreOn(unit)) Destroy();
    });
    ShowOn(unit, dodgeDamage);
    AffectOne(neighbours, AffectAt(0));
  }

  const EffectInfo magicEffect = args.Effect(0, 1, 2);
  const int dragonTotal = args.Int(3);
  Dragons dragons{*this, ToInt32(args.Float(4))};
  const float dodgeDamDitance = args.Float(5);
  const EffectInfo delDragon = args.Effect(6, 7, 8), dodgeDamage = args.Effect(9, 10, 11);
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
    Object& effect = CreateAnimation(path, like);
    AniBase& motion = PlayOn<AniFollowPersonOnceFixedTime>(effect, {&unit, length});
    motion.WhenOver([this] { EndWhenIdle(); });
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
      const bool wasLast = std::erase(targets, &unit) > 0 && targets.empty();
      wasLast ? Destroy() : OnChangeIn(unit.team());
    });
    OnChangeIn(caster.team());  // so the other side alone is not counted before it changes
  }

  void OnChangeIn(Team team) {
    if (side != Side::All && side != (team == caster.team() ? Side::Self : Side::Other)) return;
    const float now = float(caster.GetPersonsBySide(side, false, false).size());
    const float before = std::exchange(counted, now);
    for (int pair = kPairs; pair + 1 < args.Count(); pair += 2) {
      const float perUnit = args.Float(pair + 1);
      const float change = perUnit * now - perUnit * before;
      if (change != 0)
        WriteToAll(targets, args.Get<PersonAttriKeyWrite>(pair), change, showCueText);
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

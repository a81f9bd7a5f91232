// Casts without an effect of their own that add something to a plain blow or gift.
#include "app/tools/RandomTool.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Affects its targets, and the caster heals by a share of his full life for each.
class SkillExecuter_4801 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    AffectAll(targets);
    if (executing())
      AffectOne(caster, rows::Heal(rows::HealBy::OwnHpMax, hpPrt * float(targets.size())));
    Destroy();
  }

  const float hpPrt = args.Float(0);
};

/// Hits harder, the farther away its target stands.
class SkillExecuter_505 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    for (Person* target : Select()) {
      On(target->PersonEvent.BeHpDamageFront, [this, target](HpDamage& hit) {
        if (IsOwn(hit)) AddDistanceBonus(hit, caster.DistanceToPerson(*target, false));
      });
      if (executing()) AffectAll(*target);
    }
    Destroy();
  }
};

/// The first affect for all; then the second for those whom that leaves weak.
class SkillExecuter_64 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    AffectOne(targets, AffectAt(0));
    for (Person* target : targets) {
      if (executing() && target->personModel.hpPrt() <= threshold) AffectOne(*target, AffectAt(1));
    }
    Destroy();
  }

  const float threshold = args.Float(0);  // a share of life
};

/// Gives as many skill balls as it has targets, each to a random one of them who has a ball skill.
/// A ball that falls to a dead one is lost.
class SkillExecuter_53 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets, kNoTarget)) return;
    Persons owners = targets;
    std::erase_if(owners, [](const Person* unit) { return SkillActive(*unit) == 0; });
    for (size_t ball = 0; ball < targets.size() && !owners.empty() && executing(); ++ball) {
      Person& owner = *RandomTool::GetRandom(owners);
      if (!owner.dead()) AffectOne(owner, rows::SkillBalls(SkillActive(owner)));
    }
    Destroy();
  }

  /// Returns the id of the last of a unit's ball skills, or 0.
  static int SkillActive(const Person& unit) {
    int id = 0;
    for (const SkillRow& skill : unit.personModel.skillDetailInfos) {
      if (skill->isActive2()) id = skill->id;
    }
    return id;
  }
};

/// The caster grows keener for good, then strikes. With his talent, a critical blow leaves a buff
/// that goes by the number of balls.
class SkillExecuter_3906 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  static constexpr int kTalent = 3903;

  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets, kNoTarget)) return;
    AffectOne(caster, rows::Attribute(PersonAttriKeyWrite::CritPercentPct, critGain));
    NowOrAfter(affectTime, [=, this] {
      for (Person* target : targets) {
        On(target->PersonEvent.BeHpDamageBack,
           [this, target](HpDamage& hit) { OnStruck(*target, hit); });
        if (executing()) AffectOne(*target, rows::Damage(physicalDamagePrt));
      }
      Destroy();
    });
  }

  /// Only the caster's first hit on each unit counts.
  void OnStruck(Person& target, const HpDamage& hit) {
    if (!IsOwn(hit) || !struck.insert(&target).second) return;
    if (hit.crit && HasSkill(kTalent)) AffectOne(target, rows::AddBuff(buffId));
  }

  const float affectTime = args.Float(0);
  const float physicalDamagePrt = args.Float(1);
  const int buffId = args.Int(ByMultiple(multiple, 2, 3, 4));
  const float critGain = args.Float(5);
  std::set<const Person*> struck;
};

}  // namespace

void AddBonuses(SkillExecuters& all) {
  all.Add<SkillExecuter_4801>(4801);
  all.Add<SkillExecuter_505>(505);
  all.Add<SkillExecuter_64>(64);
  all.Add<SkillExecuter_53>(53);
  all.Add<SkillExecuter_3906>(3906);
}

}  // namespace game

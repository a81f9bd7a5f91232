// Strikes from which the caster feeds.
#include "battle/effects/shapes/Hits.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Gains something by each hit of this cast on a unit that carries a certain buff. Without a
/// wind-up the first hits come before it listens.
class FeedingStrike : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void Feed(const HpDamage& hit) = 0;

  bool StrikeTargets() {
    const Persons targets = Select();
    for (Person* unit : targets) AffectOneByOne(*unit);
    return Require(targets);
  }

  void ListenToCaster() override {
    On(caster.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      if (!executing() || hit.value() == 0) return;
      if (hit.skillDetailInfo != skillDetailInfo || hit.skillMultiple != multiple) return;
      if (hit.target->personBuff.HasBuff(buffId)) Feed(hit);
    });
  }

  const int buffId = args.Int(0);
};

/// Strikes, and heals the caster by a share of what the marked units take.
class SkillExecuter_101 final : public FeedingStrike {
 public:
  using FeedingStrike::FeedingStrike;

 private:
  void OnExecute() override {
    StrikeTargets();
    Destroy();
  }
  void Feed(const HpDamage& hit) override {
    AffectOne(caster, rows::Heal(rows::HealBy::Fixed, healHpPrt * float(hit.value())));
  }

  const float healHpPrt = args.Float(1);
};

/// Strikes, and for a while each hit on a marked unit raises the caster's life steal.
class SkillExecuter_105 final : public FeedingStrike {
 public:
  using FeedingStrike::FeedingStrike;

 private:
  void OnExecute() override {
    if (StrikeTargets()) After(time, [this] { Destroy(); });
  }
  void Feed(const HpDamage&) override {
    recoder += bloodSuckPrt;
    AddLifeSteal(bloodSuckPrt);
  }
  void BeforeEnd() override {
    if (recoder > 0) AddLifeSteal(-recoder);
  }

  void AddLifeSteal(float share) {
    AffectOne(caster, rows::Attribute(PersonAttriKeyWrite::SuckBloodPercentPct, share, true));
  }

  const float bloodSuckPrt = args.Float(1);
  const float time = args.Float(2);
  float recoder = 0;  // added so far
};

/// Strikes and, with a talent, marks its targets: each attack on one of them then feeds the caster
/// a buff, until such a buff runs out or he casts again.
class SkillExecuter_1006 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    for (Person* unit : targets) {
      AffectAll(*unit);
      const auto casts = caster.personSkill.GetSkillExecuters(skillDetailInfo->id);
      if (casts.size() > 1) casts.front()->Break();
      if (!executing()) return;
      if (HasSkill(kTalent)) AffectOne(*unit, rows::AddBuff(buffIdByAttack));
      if (!executing()) return;
    }
    if (targets.empty() || !HasSkill(kTalent)) Destroy();
  }

  void ListenToCaster() override {
    On(caster.PersonEvent.BuffDisapear, [this](BuffExecuter& buff, Person&) {
      if (!executing() || buff.buffInfo->id != buffIdByHpMax) return;
      if (!caster.personBuff.HasBuff(buffIdByAttack)) Destroy();
    });
    On(caster.PersonEvent.AttackEnd, [this] {
      const Person* prey = caster.attackTarget();
      if (!executing() || !HasSkill(kTalent) || !Living(prey)) return;
      if (prey->personBuff.HasBuff(buffIdByAttack)) AffectOne(caster, rows::AddBuff(buffIdByHpMax));
    });
  }

  static constexpr int kTalent = 1002;
  const int buffIdByAttack = args.Int(0);  // the mark
  const int buffIdByHpMax = args.Int(1);   // the caster's gain
};

/// Hits on which the caster spends a buff: each makes him keener for good, and a critical one is
/// heavier. Without a wind-up they come before it listens.
class SkillExecuter_3101 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    if (buffIds.size() < 2) args.Complain(0, "two buffs are needed");
    const Persons targets = Select();
    targetsCount = int(targets.size());
    AffectAll(targets);
    Destroy();
  }

  void ListenToCaster() override {
    On(caster.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      if (hit.skillDetailInfo == skillDetailInfo && IsOwn(hit) && buffIds.size() >= 2) Sharpen(hit);
    });
  }

  void Sharpen(HpDamage& hit) {
    const std::vector<BuffExecuter*> fuel = Carried(buffIds[0]);
    if (fuel.empty()) return;
    AffectOne(caster, rows::Attribute(PersonAttriKeyWrite::CritPercentPct, critGain, true));
    if (hit.crit) ScaleHit(hit, critBonus + 1);
    if (++hpDamageCount != targetsCount) return;
    fuel.front()->Break();
    for (BuffExecuter* buff : Carried(buffIds[1])) buff->Break();
  }

  std::vector<BuffExecuter*> Carried(int buffId) const {
    std::vector<BuffExecuter*> buffs = caster.personBuff.GetBuffExecuters(buffId);
    std::erase_if(buffs, [=](const BuffExecuter* buff) { return buff->buffInfo->id != buffId; });
    return buffs;
  }

  const std::vector<int> buffIds = args.Ints(0);  // the one it needs, and one that goes with it
  const float critGain = args.Float(1), critBonus = args.Float(2);
  int targetsCount = 0, hpDamageCount = 0;
};

}  // namespace

void AddFeeding(SkillExecuters& all) {
  all.Add<SkillExecuter_101>(101);
  all.Add<SkillExecuter_105>(105);
  all.Add<SkillExecuter_1006>(1006);
  all.Add<SkillExecuter_3101>(3101);
}

}  // namespace game

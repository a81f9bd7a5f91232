// Strikes that change with the caster's talents, or with the buffs that units carry.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Applies its first affect, then the second to a unit that carries a gain and else the third.
class SkillExecuter_1056 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    for (Person* unit : Select()) {
      if (executing()) AffectOne(*unit, AffectAt(0));
      if (executing()) AffectOne(*unit, AffectAt(unit->personBuff.HasGain() ? 1 : 2));
    }
    Destroy();
  }
};

/// Strikes harder for each of certain buffs on the caster's side; every kind needs its skill.
class SkillExecuter_303 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    float bonus = 0;
    for (const Person* ally : OfSide(Side::Self)) {
      for (const auto& buff : ally->personBuff.buffExecuters) AddBonusOf(*buff, bonus);
    }
    AffectOne(targets, rows::Damage(factor * (bonus + 1), DamageType::Physical, constant));
    Destroy();
  }

  void AddBonusOf(const BuffExecuter& buff, float& bonus) const {
    constexpr int kGreatSkill = 301, kTalent = 302, kRebornSkill = 305;
    const int id = buff.buffInfo->id;
    const bool ofTheSkill = buff.skillDetailInfo && buff.skillDetailInfo->id == skillId;
    if (id == buffId && HasSkill(kGreatSkill)) bonus += buffBonus;
    if (NumberText(id).starts_with(firstPrefix) && HasSkill(kTalent)) bonus += firstBonus;
    if (NumberText(id).starts_with(secondPrefix) && HasSkill(kTalent)) bonus += secondBonus;
    if (ofTheSkill && HasSkill(kRebornSkill)) bonus += skillBonus;
  }

  std::string Prefix(int index) const { return NumberText(args.Int(index)).substr(0, 4); }

  const float factor = args.Float(0);
  const int buffId = args.Int(1), skillId = args.Int(3);
  const float buffBonus = args.Float(2), skillBonus = args.Float(4);
  const std::string firstPrefix = Prefix(5), secondPrefix = Prefix(7);
  const float firstBonus = args.Float(6), secondBonus = args.Float(8);
  const float constant = args.Float(9);
};

/// Strikes in two stages. With a talent, a critical hit brings the caster's whole side affects.
class SkillExecuter_306 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    targets = Select();
    for (const float delay : delays) NowOrAfter(delay, [this] { Stage(); });
  }

  void Stage() {
    for (Person* unit : targets) {
      OnNextOwnHit(*this, *unit, [this](const HpDamage& hit) { Rally(hit); });
      AffectPlaces(*unit, stageAffects[index]);
    }
    if (++index == 2) Destroy();
  }

  void Rally(const HpDamage& hit) {
    constexpr int kTalent = 302;
    if (!hit.crit || !HasSkill(kTalent)) return;
    for (const int place : critAffects[index]) AffectOne(OfSide(Side::Self), AffectAt(place - 1));
  }

  // One for each stage; affects count from 1.
  const std::array<float, 2> delays{args.Float(0), args.Float(2)};
  const std::array<std::vector<int>, 2> stageAffects{args.Ints(1), args.Ints(3)};
  const std::array<std::vector<int>, 2> critAffects{args.Ints(4), args.Ints(5)};
  Persons targets;
  size_t index = 0;  // stages done
};

/// A blow that, with a talent, may pass through all armour.
class SkillExecuter_2906 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    constexpr int kTalent = 2903;
    const Persons targets = Select();
    if (!Require(targets, kNoPoint)) return;
    for (Person* unit : targets) {
      if (!executing()) return;
      const bool isHoly = HasSkill(kTalent) && Roll(holyChance);
      AffectOne(*unit, rows::Damage(factor, isHoly ? DamageType::Holy : DamageType::Physical));
    }
    Destroy();
  }

  const float factor = args.Float(0);
  const float holyChance = args.Float(1);
};

}  // namespace

void AddTalented(SkillExecuters& all) {
  all.Add<SkillExecuter_1056>(1056);
  all.Add<SkillExecuter_303>(303);
  all.Add<SkillExecuter_306>(306);
  all.Add<SkillExecuter_2906>(2906);
}

}  // namespace game

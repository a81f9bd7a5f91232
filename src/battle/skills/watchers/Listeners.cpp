// Talents that are cast once and then listen for the rest of the fight.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// The caster grows when a watched comrade falls, and now and then when a watched unit wounds him.
class SkillExecuter_4204 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    AffectOne(caster, rows::Attribute(upAttriWhenPersonDead, hitPrt));
    for (Person* unit : targets) {
      On(unit->PersonEvent.DieEnd, [this, unit] {
        if (!unit->isCall() && unit->team() == caster.team()) Grow();
      });
      On(unit->PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
        if (Roll(kChance) && hit.value() >= 1 && hit.target == &caster) Grow();
      });
    }
  }

  void Grow() { AffectOne(caster, rows::Attribute(foreverUpAttri, kGain, true)); }

  static constexpr float kChance = 0.2f, kGain = 0.4f;
  const PersonAttriKeyWrite upAttriWhenPersonDead =
      args.Get<PersonAttriKeyWrite>(0);                                         // at the start
  const PersonAttriKeyWrite foreverUpAttri = args.Get<PersonAttriKeyWrite>(2);  // 1 is unused
  const float hitPrt = args.Float(3);
};

/// Each hit of certain skills that is not critical gives the caster a buff; a critical one clears
/// them all.
class SkillExecuter_4302 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {}
  void ListenToCaster() override {
    On(caster.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (!executing() || hit.style != AttackStyle::Skill || !hit.skillDetailInfo) return;
      if (std::ranges::count(skillIds, hit.skillDetailInfo->id) == 0) return;
      if (!hit.crit) {
        return AffectOne(caster,
                         rows::AddBuff(ByMultiple(hit.skillMultiple, bufId1, bufId2, bufId3)));
      }
      for (const int id : {bufId1, bufId2, bufId3}) caster.personBuff.ClearBuffExecuterById(id);
    });
  }

  const std::vector<int> skillIds = args.Ints(0);
  const int bufId1 = args.Int(1), bufId2 = args.Int(2), bufId3 = args.Int(3);
};

/// While a being of the caster's lives, the end of one skill heals by a share of his present life.
class SkillExecuter_4503 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {}
  void ListenToCaster() override {
    On(caster.PersonEvent.ExecuteSkillEnd, [this](const SkillDetailInfo& skill, int size) {
      if (!executing() || skill.id != targetSkillId) return;
      if (std::ranges::count(OfSide(Side::Self), &caster, &Person::creator) == 0) return;
      const float share = ByMultiple(size, hpAffect1, hpAffect2, hpAffect3);
      AffectOne(Select(), rows::Heal(rows::HealBy::OwnHp, share));
    });
  }

  const int targetSkillId = args.Int(0);
  const float hpAffect1 = args.Float(1), hpAffect2 = args.Float(2), hpAffect3 = args.Float(3);
};

/// Decides anew whether the hits of one skill are critical.
class CritListener : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void Rework(HpDamage& hit) = 0;

  void OnExecute() override {}
  void ListenToCaster() override {
    On(caster.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      if (!executing() || !Present(hit.creator) || hit.style != AttackStyle::Skill) return;
      if (hit.skillDetailInfo && hit.skillDetailInfo->id == targetSkill) Rework(hit);
    });
  }

  /// Three arguments give the extra chance for each size; with 0 the first roll stands.
  void RollAgain(HpDamage& hit, int first) const {
    const float extra = args.Float(first + ByMultiple(hit.skillMultiple, 0, 1, 2));
    if (extra == 0) return;
    RollBelow(extra + hit.creator->personModel.crit()) ? hit.AddCrit() : hit.DelCrit();
  }

  const int targetSkill = args.Int(0);
};

/// One skill can be neither dodged nor blocked, and is critical more often.
class SkillExecuter_54 final : public CritListener {
 public:
  using CritListener::CritListener;

 private:
  void Rework(HpDamage& hit) override {
    hit.DelDodge();
    hit.DelBlock();
    RollAgain(hit, kChances);
  }

  static constexpr int kChances = 1;
};

/// One skill is critical more often while the caster lacks a certain buff.
class SkillExecuter_62 final : public CritListener {
 public:
  using CritListener::CritListener;

 private:
  void Rework(HpDamage& hit) override {
    if (!caster.personBuff.HasBuff(targetBuff) && !hit.dodge && !hit.block)
      RollAgain(hit, kChances);
  }

  const int targetBuff = args.Int(1);
  static constexpr int kChances = 2;
};

}  // namespace

void AddListeners(SkillExecuters& all) {
  all.Add<SkillExecuter_4204>(4204);
  all.Add<SkillExecuter_4302>(4302);
  all.Add<SkillExecuter_4503>(4503);
  all.Add<SkillExecuter_54>(54);
  all.Add<SkillExecuter_62>(62);
}

}  // namespace game

// Damage whose amount comes from a code and a coefficient, most with one rule on top.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/affects/DamageAffect.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

/// Plain damage, with a constant and a cap.
class AffectExecuter_1 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override { Hurt(target, Capped(Base({.last = 10}) + Constant()), Type()); }
};

/// Hurts more for each stack of a buff on the target.
class AffectExecuter_11 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override {
    int stacks = int(std::ranges::count(target.personBuff.buffExecuters, buffId,
                                        [](const auto& buff) { return buff->buffInfo->id; }));
    if (mostStacks != 0) stacks = std::min(stacks, mostStacks);
    const float base = Base({.six = Amount::Distance});
    Hurt(target, base * (rate * float(stacks) + 1) + Scaled(3), Type());
  }

  const int buffId = args.Int(4);      // its own, not that of its family
  const int mostStacks = args.Int(5);  // 0 = no limit
  const float rate = Scaled(6);
};

/// The creator drinks a share of the damage that it has done.
class AffectExecuter_17 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override {
    const HpDamage hit = Hurt(target, Base({.six = Amount::Distance}) + Scaled(3), Type());
    if (Present(creator)) Heal(*creator, share * float(hit.value()));
  }

  const float share = args.Float(4);
};

/// Hurts all of the creator's enemies around the target.
class AffectExecuter_19 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override {
    if (!creator) return;
    const float amount = Capped(Base({}) + Constant());
    const Persons enemies = creator->GetPersonsBySide(Side::Other, true, false);
    for (Person* victim : PersonSelector::GetPersonsByCenterRadius(enemies, target.x(), radius)) {
      if (!victim->destroyed()) Hurt(*victim, amount, Type());
    }
  }

  const float radius = args.Float(6);
};

/// Hurts the generals of one country more.
class AffectExecuter_20 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override {
    float amount = Base({.logsAs = "AffectExecuter_20"}) + Constant();
    if (target.personModel.generalInfo->country == country) amount *= times;
    Hurt(target, Capped(amount), Type());
  }

  const int country = args.Int(6);
  const float times = args.Float(7);
};

/// Hurts more for each stack of a buff on the target or the creator, and may use the stacks up.
class AffectExecuter_28 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override {
    if (!creator) return;
    const float base = Base({.last = 8, .eight = Amount::OwnMissingHp}) + Constant();
    PersonBuff& buffs = (onTarget ? target : *creator).personBuff;
    const int stacks = buffs.GetCountById(buffId);
    if (clears) buffs.ClearBuffExecuterById(buffId);
    Hurt(target, Capped(base * (rate * float(stacks) + 1), "AffectExecuter_28"), Type());
  }

  const bool onTarget = args.Text(6) == "0";
  const int buffId = args.Int(7);
  const float rate = args.Float(8);
  const bool clears = args.Flag(9);
};

/// Hurts more from hiding, and may give the creator away.
class AffectExecuter_34 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override {
    constexpr int kHiding = 12;  // the id of the buff's row
    if (!creator) return;
    float amount = Capped(Base({.last = 9, .eight = Amount::OwnMissingHp}) + Constant());
    if (creator->personModel.invisible()) amount *= 1 + bonus;
    Hurt(target, amount, Type());
    const auto isHiding = [](const auto& buff) { return buff->buffInfo->id == kHiding; };
    if (reveals && std::ranges::any_of(creator->personBuff.buffExecuters, isHiding)) {
      creator->personBuff.ClearBuffExecuterById(kHiding);
    }
  }

  const float bonus = args.Float(6);
  const bool reveals = args.Int(7) != 0;
};

/// Hurts some professions more.
class AffectExecuter_36 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override {
    float amount = Capped(Base({.last = 9}) + Constant());
    const int profession = int(target.personModel.generalInfo->profession);
    if (std::ranges::count(professions, profession) > 0) amount *= 1 + bonus;
    Hurt(target, amount, Type());
  }

  const std::vector<int> professions = args.Ints(6);
  const float bonus = args.Float(7);
};

/// Hurts more from afar: three times as much from 10 on.
class AffectExecuter_37 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override {
    HpDamage hit = HpLogic::SkillDamage(Capped(Base({.last = 9}) + Constant()), Type(), creator,
                                        target, skillDetailInfo, skillMultiple);
    if (creator) AddDistanceBonus(hit, creator->DistanceToPerson(target, false));
    target.personAffect.BeHpDamage(hit);
  }
};

}  // namespace

void AddDamageByAmount(Affects& all) {
  all.Add<AffectExecuter_1>(1);
  all.Add<AffectExecuter_11>(11);
  all.Add<AffectExecuter_17>(17);
  all.Add<AffectExecuter_19>(19);
  all.Add<AffectExecuter_20>(20);
  all.Add<AffectExecuter_28>(28);
  all.Add<AffectExecuter_34>(34);
  all.Add<AffectExecuter_36>(36);
  all.Add<AffectExecuter_37>(37);
}

}  // namespace game

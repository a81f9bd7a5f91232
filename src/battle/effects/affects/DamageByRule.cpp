// Damage whose amount follows a rule of its own.
#include "battle/effects/affects/DamageAffect.h"
#include "battle/field/Battlefield3D.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

/// Hurts by the share of life that one of the two has lost.
class WoundDamage : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 protected:
  void HurtByWoundsOf(const Person& unit) const {
    const PersonModel& model = unit.personModel;
    const float lost = model.hpMax() > 0 ? 1 - model.hpPrt() : 0;
    Hurt(target, coefficient * lost * float(creator->personModel.attackDamage()), type);
  }

  const float coefficient = Scaled(0);
  const DamageType type = args.Get<DamageType>(1);
};

/// Hurts the wounded more.
class AffectExecuter_14 final : public WoundDamage {
 public:
  using WoundDamage::WoundDamage;

 private:
  void StartExecute() override {
    if (creator) HurtByWoundsOf(target);
  }
};

/// Hurts more, the worse the creator is wounded.
class AffectExecuter_15 final : public WoundDamage {
 public:
  using WoundDamage::WoundDamage;

 private:
  void StartExecute() override {
    if (creator) HurtByWoundsOf(*creator);
  }
};

/// Hurts a target of lower, equal and higher quality than the creator by different amounts.
class AffectExecuter_21 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override {
    if (!creator) return;
    const int own = creator->personModel.quality(), its = target.personModel.quality();
    const int rank = its < own ? 0 : its == own ? 1 : 2;
    const float coefficient = Scaled(1 + rank), constant = Scaled(5 + rank);
    Hurt(target, constant + Base({.logsAs = "AffectExecuter_21"}, coefficient), type);
  }

  const DamageType type = args.Get<DamageType>(4);
};

/// Hurts more, the more of the target's side still stand.
class AffectExecuter_24 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    if (!creator) return;
    const float standing = float(target.battle.GetPersonsByTeam(target.team(), true, false).size());
    const float crowd = divisor != 0 ? standing / divisor : 0;
    Hurt(target,
         std::min(shareOfItsLife * float(target.personModel.hpMax()) * crowd,
                  capOfOwnLife * float(creator->personModel.hpMax())),
         type);
  }

  const DamageType type = args.Get<DamageType>(0);
  const float shareOfItsLife = Scaled(1);
  const float divisor = args.Float(2);
  const float capOfOwnLife = args.Float(3);
};

/// Hurts men and women by different amounts.
class AffectExecuter_35 final : public DamageAffect {
 public:
  using DamageAffect::DamageAffect;

 private:
  void StartExecute() override {
    constexpr int kMale = 1;
    const int column = target.personModel.generalInfo->gender == kMale ? 0 : 1;
    const float coefficient = Scaled(1 + column), constant = Scaled(4 + column);
    Hurt(target, constant + Base({.logsAs = "AffectExecuter_21"}, coefficient), type);
  }

  const DamageType type = args.Get<DamageType>(3);
};

}  // namespace

void AddDamageByRule(Affects& all) {
  all.Add<AffectExecuter_14>(14);
  all.Add<AffectExecuter_15>(15);
  all.Add<AffectExecuter_21>(21);
  all.Add<AffectExecuter_24>(24);
  all.Add<AffectExecuter_35>(35);
}

}  // namespace game

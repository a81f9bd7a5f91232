#pragma once
#include "battle/effects/AffectExecuter.h"

namespace game {

/// The base of the affects whose first arguments are: amount code, coefficient, damage type,
/// constant, and where they have a cap, its code and coefficient.
class DamageAffect : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

  /// The codes from 0 to `last`, and the class name that the log gives for any other.
  struct Codes {
    int last = 7;
    Amount six = Amount::DistanceTimesAttack;
    Amount eight = Amount::OwnMissingHpAtLeastAFifth;
    const char* logsAs = "AffectExecuter_1";
  };

 protected:
  float Base(const Codes& codes, float coefficient) const;
  float Base(const Codes& codes) const { return Base(codes, Scaled(1)); }
  float Constant() const { return args.Float(3); }
  DamageType Type() const { return args.Get<DamageType>(2); }
  float Capped(float amount, const char* logsAs = "AffectExecuter_1") const;
};

}  // namespace game

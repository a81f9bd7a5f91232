/*
 * Reads the amount and the cap of a damage affect from its arguments, each as a code that picks a
 * kind and a coefficient for it.
 */
#include "battle/effects/affects/DamageAffect.h"

namespace game {

float DamageAffect::Base(const Codes& codes, float coefficient) const {
  using enum Amount;
  std::vector kinds{Fixed,
                    OwnAttack,
                    OwnHp,
                    OwnHpMax,
                    ItsHp,
                    ItsHpMax,
                    codes.six,
                    LastHurt,
                    codes.eight,
                    ComboAttack,
                    ItsMissingHpAtLeastAFifth};
  // Each index is a code, so the order matters; last = 7 keeps the eight kinds 0 to 7.
  kinds.resize(size_t(codes.last) + 1);
  return AmountCodes(std::move(kinds),
                     std::string(codes.logsAs) + ",AffectDate.executeArges[0]无效:")
      .Evaluate(args.Text(0), coefficient, creator, target, skillDetailInfo);
}

float DamageAffect::Capped(float amount, const char* logsAs) const {
  using enum Amount;
  // Code 0 means no cap; Nothing just keeps codes 1 to 5 in place below.
  if (args.Text(4) == "0") return amount;
  const AmountCodes caps({Nothing, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax},
                         std::string(logsAs) + ",AffectDate.executeArges[4]无效:");
  return std::min(amount, caps.Evaluate(args.Text(4), args.Float(5), creator, target));
}

}  // namespace game

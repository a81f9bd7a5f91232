/*
 * Puts a plus before a gain, groups digits only beyond 1000 either way, and keeps the ground 26
 * wider than the number.
 */
#include "ui/tips/NumberTips.h"

#include "engine/text/Format.h"

namespace game {

void NumberTips::SetNumber(int value) {
  const std::string sign = value > 0 ? "+" : "";
  const bool isLarge = value > 1000 || value < -1000;
  lblNumber->SetText(sign + Format(isLarge ? "{0:0,0}" : "{0}", value));
  spBg->SetWidth(lblNumber->Width() + 26);
}

}  // namespace game

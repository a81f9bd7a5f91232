#include "ui/common/ShortNumber.h"

#include "app/text/Localization.h"

namespace game {
namespace {

constexpr TextId<1> kTenThousands{201};
constexpr TextId kTenThousand{199};

}  // namespace

std::string ShortNumber(int64_t number, ShortRule rule) {
  if (number <= rule.limit) return std::to_string(number);
  const int64_t tenThousands = number / 10000;
  if (rule.form == Text201) return Text(kTenThousands, tenThousands);
  return std::to_string(tenThousands) + Text(kTenThousand);
}

}  // namespace game

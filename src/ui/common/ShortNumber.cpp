#include "ui/common/ShortNumber.h"

#include "app/text/Localization.h"
#include "app/text/UnitTexts.h"
#include "engine/text/Numbers.h"

namespace game {
namespace {

constexpr TextId<1> kTenThousands{201};

std::string Quotient(int64_t number, int64_t unit, ShortDigits digits) {
  if (digits == ShortDigits::Whole) return std::to_string(number / unit);
  const double exact = double(number) / double(unit);
  if (digits == ShortDigits::Decimals) return NumberText(float(exact));
  // Rounded to four decimals first, then cut.
  return NumberText(std::trunc(std::nearbyint(exact * 10000) / 100) / 100);
}

}  // namespace

std::string ShortNumber(int64_t number, ShortRule rule) {
  if (number <= rule.limit) return std::to_string(number);
  constexpr int64_t kSmallUnit = 10'000, kLargeUnit = 100'000'000;
  if (rule.form == Text201) return Text(kTenThousands, Quotient(number, kSmallUnit, rule.digits));
  if (rule.digits != ShortDigits::Whole && number >= kLargeUnit) {
    return Quotient(number, kLargeUnit, rule.digits) + Text(kHundredMillionMark);
  }
  return Quotient(number, kSmallUnit, rule.digits) + Text(kTenThousandMark);
}

}  // namespace game

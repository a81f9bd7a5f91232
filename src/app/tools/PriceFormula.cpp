#include "app/tools/PriceFormula.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "app/text/TextParts.h"
#include "engine/text/Numbers.h"

namespace game {
using namespace engine;

namespace {

/// The price of the n-th purchase. Prices rise in a straight line, from a floor up to a ceiling;
/// the types differ in what such lines are multiplied with or added to.
float PriceOf(int type, float n, const TextParts& c) {
  const auto from = [&](int shift, int floor) {
    return std::max(c.Float(shift) + n, c.Float(floor));
  };
  const auto between = [&](int shift) {
    return std::min(from(shift, shift + 1), c.Float(shift + 2));
  };
  if (type == 1) return from(0, 1) * c.Float(2);
  if (type == 4) {
    return c.Float(0) + between(1) * c.Float(4) + between(5) * c.Float(8) +
           between(9) * c.Float(12);
  }
  const float capped = std::min(from(0, 1) * c.Float(2), c.Float(3));
  return type == 2 ? capped * std::pow(c.Float(4), from(5, 6)) : capped * from(4, 5);
}

}  // namespace

int Formulamoney(std::string_view formula, int hadShopNum, int shopNum) {
  const TextParts parts(formula, ';');
  const TextParts values(parts.Text(1), ',');
  const int type = parts.Int(0);
  if (type < 1 || type > 4) return 0;
  int64_t total = 0;
  for (int i = 1; i <= shopNum; ++i) total += ToInt32(PriceOf(type, float(hadShopNum + i), values));
  return ToInt32(double(total));
}

}  // namespace game

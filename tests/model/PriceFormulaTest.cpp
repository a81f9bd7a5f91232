#include <gtest/gtest.h>

#include "app/tools/PriceFormula.h"

namespace game {
namespace {

TEST(PriceFormulaTest, EachPurchaseMakesTheNextDearer) {
  struct Case {
    const char* formula;
    int had, buying, price;
  };
  constexpr Case cases[] = {
      {"1;0,10,2", 9, 3, 20 + 22 + 24},
      {"1;0,10,2", 9, 0, 0},
      {"1;0,1,4.3", 2, 1, 12},  // 12.9 counts as 12
      {"2;0,1,10,50,2,0,1", 2, 1, 30 * 8},
      {"3;0,1,10,50,1,2", 0, 2, 20 + 60},
      {"4;100,0,1,5,10,0,1,2,3,0,9,9,1", 6, 1, 100 + 50 + 6 + 9},
      {"5;0,10,2", 0, 1, 0},
      {"", 0, 1, 0},
      {"1;0,0,1000000000", 1, 3, 2147483647},
  };
  for (const Case& one : cases) {
    EXPECT_EQ(Formulamoney(one.formula, one.had, one.buying), one.price) << one.formula;
  }
}

}  // namespace
}  // namespace game

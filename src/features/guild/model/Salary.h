#pragma once

#include "app/text/ItemData.h"

namespace game {

/// Returns the items raised by so many percent, each rounded down.
inline Items RaisedSalary(Items salary, int percent) {
  for (ItemData& item : salary) item.num += int(int64_t(percent) * item.num / 100);
  return salary;
}

}  // namespace game

#include "login/model/Vipinfo.h"

namespace game {

int VipInfoList::GetVipMax() {
  int highest = 0;
  for (const Vipinfo& row : GetVipList()) highest = std::max(highest, row.lv);
  return highest;
}

int VipInfoList::GetVipMin() {
  int lowest = 10000;
  for (const Vipinfo& row : GetVipList()) lowest = std::min(lowest, row.lv);
  return lowest;
}

int VipInfoList::GetVipOnceMoney(int level) {
  int sum = 0;
  for (const Vipinfo& row : GetVipList()) {
    if (row.lv >= 0 && row.lv < level) sum += row.need_money;
  }
  return sum;
}

}  // namespace game

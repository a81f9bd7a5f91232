#include "features/rewards/model/SignModel.h"

#include "features/rewards/model/EventValues.h"

namespace game {

ItemData SignInfo::RewardFor(int vipLevel) const {
  return {item.type, item.id, vip != 0 && vipLevel >= vip ? item.num * 2 : item.num};
}

SignMonth::SignMonth(const Resserversign_Pb& reply, const WallTime& today, UnixSeconds registered)
    : first(WallTime::Parse(reply.sign_month() + "01", "yyyyMMdd")
                .value_or(WallTime{today.year, today.month, 1})),
      cells(size_t(first.DayOfWeek())),
      countDay(reply.count_day()) {
  std::set<int> signs;
  for (const TextParts& entry : TextParts::Entries(reply.sign_info(), '|', ':', 1)) {
    signs.insert(entry.Int(0));
  }
  const WallTime joined = WallTime::At(registered, 0);
  for (int day = 0; const std::string& packed : reply.sign()) {
    const TextParts reward(packed, ':');
    SignInfo& cell = cells.emplace_back();
    cell.day = ++day;
    cell.item = {reward.Int(0), reward.Int(1), reward.Int(2)};
    cell.vip = reward.Int(3);
    cell.isDay = day == today.day;
    cell.sign = signs.contains(day);
    cell.supply =
        !cell.sign && day < today.day &&
        std::tie(first.year, first.month, day) >= std::tie(joined.year, joined.month, joined.day);
  }

  for (const int days : ListedNumbers(reply.use_count_day())) countDaysReward.insert(days);
  for (const TextParts& entry : TextParts::Entries(reply.vip_sign_info(), '|', ':', 3)) {
    vipSignInfos.push_back({entry.Int(0), entry.Int(1) == 1, entry.Int(2)});
  }
  for (const std::string& rewards : reply.vip_sign()) vipItemdatas.push_back(ParseItems(rewards));
}

SignInfo* SignMonth::Day(int day) {
  const auto found = std::ranges::find(cells, day, &SignInfo::day);
  return day < 1 || found == cells.end() ? nullptr : &*found;
}

SignInfo* SignMonth::Today() {
  const auto found = std::ranges::find_if(cells, &SignInfo::isDay);
  return found == cells.end() ? nullptr : &*found;
}

void SignMonth::Sign(SignInfo& day) {
  day.sign = true;
  day.supply = false;
  ++countDay;
}

int SignMonth::FirstWeek() const {
  const auto today = std::ranges::find_if(cells, &SignInfo::isDay);
  return today == cells.end() ? 0 : std::max(int(today - cells.begin()) / 7 - 2, 0);
}

Items SignMonth::ChestReward(int days) {
  Items items;
  for (const TextParts& chest : TextParts::Entries(DBConfig::GetString("sign_count_reward"))) {
    if (chest.Int(0) != days) continue;
    for (const TextParts& item : TextParts::Entries(chest.Text(1), ';', ',', 3)) {
      items.emplace_back(item.Int(0), item.Int(1), item.Int(2));
    }
  }
  return items;
}

VipSignStatus SignMonth::VipStatus(int vipDay, int dayOfMonth) const {
  using enum VipSignStatus;
  const int unlocked = int(vipSignInfos.size());
  if (vipDay > unlocked) {
    const bool hasPaidToday = unlocked > 0 && vipSignInfos.back().payDay >= dayOfMonth;
    return vipDay == unlocked + 1 && !hasPaidToday ? pay : none;
  }
  const auto record = std::ranges::find(vipSignInfos, vipDay, &VipSignInfo::id);
  return record == vipSignInfos.end() ? none : record->istake ? close : take;
}

int SignMonth::VipDaysWaiting() const {
  return int(std::ranges::count(vipSignInfos, false, &VipSignInfo::istake));
}

}  // namespace game

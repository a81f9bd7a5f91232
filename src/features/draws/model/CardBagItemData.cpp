/*
 * Combines a bag's table row, the event that lists it and the player's record into what the draw
 * scene needs: price, limit, guarantee and free draw. SetServerData is the way in for records, and
 * CountDraw passes its own changes through it, so that buyNum and the record's count stay equal.
 * Times are passed in by the caller, and a daily count is valid only for the day on which it was
 * last set or reset.
 */
#include "features/draws/model/CardBagItemData.h"

#include "app/Toolkit.h"
#include "net/messages/Draw.pb.h"
#include "net/messages/Shops.pb.h"

namespace game {
namespace {

constexpr int kSeniorClass = 2;  // has VIP columns of its own

}  // namespace

int VipReduced(int count, int percent) {
  // A price of 300 at 10 percent becomes 270; a percentage below 1 leaves it unchanged.
  return percent < 1 ? count : ToInt32(float(count) - float(count * percent) * 0.01f);
}

int Discounted(int count, float discount) {
  // Rounds up: 99 at a discount of 8.5 is 84.15 and costs 85. A discount of 10 or more changes
  // nothing.
  return discount < kNoDiscount ? ToInt32(std::ceil(discount * float(count) * 0.1f)) : count;
}

int VipPercentOf(const CardBagDataList& bag, const Vipinfo& vip) {
  return bag.card_class == kSeniorClass ? vip.use : vip.common_use;
}

ItemData PriceIn(const std::string& column) {
  const Items items = ParseItems(column);
  return items.empty() ? ItemData() : items.front();
}

void CardBagItemData::SetServerData(Usercb told, UnixSeconds now) {
  // The count is cleared in the record too, because IsLimited reads the record while IsSoldOut
  // reads buyNum.
  if (info.sell_type == CardBagDataList::PerDay && !lastTimeIsToday(told, now)) told.set_buy_num(0);
  buyNum = told.buy_num();
  record = std::move(told);
}

void CardBagItemData::BeginDay() {
  if (info.sell_type != CardBagDataList::PerDay) return;
  buyNum = 0;
  if (record) record->set_buy_num(0);
}

bool CardBagItemData::lastTimeIsToday(const Usercb& record, UnixSeconds now) {
  const auto dateOf = [](UnixSeconds moment) {
    const WallTime time = WallTime::OnDevice(moment);
    return std::tuple(time.year, time.month, time.day);
  };
  // Tuples compare year first, then month, then day. A purchase dated after today, as when clocks
  // differ, still counts as today's.
  return dateOf(record.buy_time()) >= dateOf(now);
}

void CardBagItemData::CountDraw(const Requsecardbag_Pb& draw, const Vipinfo& vip, UnixSeconds now) {
  const bool isTen = draw.is_serial() == 1;
  Usercb counted = record.value_or(Usercb());
  counted.set_b_id(ID);
  if (!isTen) {
    // With a guarantee every 10 draws, a count of 9 makes this draw the guaranteed one and the
    // count starts again at 0. Draws of ten leave it alone.
    const bool wasGuaranteed = info.MustNeedNum > 0 && counted.num() + 1 >= info.MustNeedNum;
    counted.set_num(wasGuaranteed ? 0 : counted.num() + 1);
  }
  if (info.FreeTime > 0 && draw.free() == 1)
    counted.set_next_free(int(now.value) + FreeInterval(vip));
  if (info.sell_type != CardBagDataList::Unlimited) {
    // With 3 purchases from yesterday on a daily limit, this sets buyNum to 0, so a draw of ten is
    // stored as 10 and not 13.
    SetServerData(counted, now);  // the day may have turned since the last purchase
    counted.set_buy_num(buyNum + (isTen ? 10 : 1));
    // The new purchase time must be set before the last SetServerData, which would otherwise take
    // the count for an old one and clear it.
    counted.set_buy_time(int(now.value));
  }
  SetServerData(counted, now);
}

ItemData CardBagItemData::Price(bool isTen, const Vipinfo& vip, float discount) const {
  ItemData price = PriceIn(isTen ? info.serial_need : info.Need);
  // The VIP reduction comes first and applies to permanent bags only: 300 at 10 percent and a
  // discount of 9 becomes 270, then 243.
  if (IsPermanent()) price.num = VipReduced(price.num, VipPercentOf(info, vip));
  price.num = Discounted(price.num, discount);
  return price;
}

bool CardBagItemData::HasEnded(UnixSeconds now) const {
  return activeData && activeData->end_time() < now;
}

bool CardBagItemData::HasLimit() const {
  return info.sell_type != CardBagDataList::Unlimited && info.sell_num != "0";
}

int CardBagItemData::Limit() const {
  const TextParts limit(info.sell_num, ':');
  return limit.Int(limit.Count() > 1 ? 1 : 0);
}

bool CardBagItemData::IsLimited(int vipLv, UnixSeconds now) const {
  return info.CheckIsLimit(record.value_or(Usercb()), vipLv, now);
}

std::optional<int> CardBagItemData::PurchasesLeft(int vipLv) const {
  const TextParts limit(info.sell_num, ':');
  if (!HasLimit() || (limit.Count() > 1 && vipLv < limit.Int(0))) return std::nullopt;
  // Purchases beyond the limit give 0, not a negative number.
  return buyNum >= Limit() ? 0 : Limit() - buyNum;
}

std::optional<int> CardBagItemData::DrawsToGuarantee() const {
  const int left = info.MustNeedNum - (record ? record->num() : 0);
  if (info.MustNeedNum <= 0 || left < 0) return std::nullopt;
  return left;
}

int CardBagItemData::FreeInterval(const Vipinfo& vip) const {
  if (!IsPermanent()) return info.FreeTime;
  const int percent =
      info.card_class == kSeniorClass ? vip.free_interval : vip.common_free_interval;
  // A free draw every 86400 seconds with a reduction of 10 percent comes every 77760 seconds.
  return info.FreeTime - ToInt32(float(info.FreeTime * percent) * 0.01f);
}

std::vector<CardBagItemData> GetCardBagInfo(const std::vector<ActivityRecord>& events) {
  const auto rows = LuckyCardDataInfo::GetLuckyCardList();
  std::vector<CardBagItemData> bags(rows.begin(), rows.end());
  std::erase_if(bags, [](const CardBagItemData& bag) { return !bag.IsPermanent(); });
  for (const ActivityRecord& event : events) {
    // An event whose value matches no row adds no bag.
    const auto row = std::ranges::find(rows, ToInt(event->value()), &CardBagDataList::ID);
    if (row != rows.end()) bags.emplace_back(*row, event);
  }
  return bags;
}

void SortCardBags(std::vector<CardBagItemData>& bags, int level, int vipLv, UnixSeconds now) {
  std::ranges::stable_sort(bags, {}, [&](const CardBagItemData& bag) {
    // False sorts before true, so limited bags go last whatever their level or place; bags equal
    // in all four keep their order.
    return std::tuple(bag.IsLimited(vipLv, now), level < bag.info.need_lv, bag.info.Type,
                      bag.info.Show);
  });
}

}  // namespace game

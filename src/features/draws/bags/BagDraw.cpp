#include "features/draws/bags/BagDraw.h"

#include "cards/LogicCardLib.h"
#include "net/messages/Shops.pb.h"
#include "player/model/UserModel.h"
#include "ui/Toolkit.h"

namespace game {
namespace {

constexpr TextId kNoTenDrawsLeft{3530};
constexpr TextId kNoDrawLeft{3531};

}  // namespace

CardBagDataList BagDraw::Bag() const {
  return LuckyCardDataInfo::GetLuckyCardInfoById(bag).value_or(CardBagDataList());
}

void BagDraw::SendAgain() const {
  if (limitNum > 0 && isTen && limitNum - buyNum < 10) return Warn(kNoTenDrawsLeft);
  if (limitNum > 0 && buyNum >= limitNum) return Warn(kNoDrawLeft);
  GetLogic<LogicCardLib>().SendReqGetCard(bag, false, isTen);
}

ActivityRecord DrawEvent(ActivityId id) {
  const ActivityRecord event = GetModel<ActivityModel>().GetActivityByTypeOne(id);
  return event && event->end_time() >= ServerNow() ? event : nullptr;
}

float DrawDiscount() {
  const ActivityRecord sale = DrawEvent(ActivityId::LuckCardDiscount);
  const int percent = sale ? ToInt(sale->value()) : 0;
  return percent > 0 ? float(percent) * 0.1f : kNoDiscount;
}

Vipinfo PlayersVip() {
  const int level = std::max(GetModel<UserModel>().vipLv.Get(), VipInfoList::GetVipMin());
  return VipInfoList::GetVipInfoById(std::min(level, VipInfoList::GetVipMax())).value_or(Vipinfo());
}

Items CardsAsItems(const std::vector<int>& cards) {
  Items items;
  for (const int card : cards) items.emplace_back(ItemType::Card, card, 1);
  return items;
}

}  // namespace game

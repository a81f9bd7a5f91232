#include "features/draws/bags/CardBagItem.h"

#include "app/text/OutcomeTexts.h"
#include "cards/LogicCardLib.h"
#include "features/shared/events/EventClock.h"
#include "net/messages/Shops.pb.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "ui/common/ShortNumber.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId kUntilFree{3533};
constexpr TextId kBagEndsIn{3534};
constexpr TextId<1> kDrawsToGuarantee{3538};
constexpr TextId kLeftToday{3539};
constexpr TextId<2> kLeftInAll{3540};
constexpr TextId kInAll{3541};
constexpr TextId<1> kBagOpensAt{3542};
constexpr TextId kFewerThanTenLeft{3545};

constexpr int kBagWithoutTenTip = 25;
constexpr std::pair<float, float> kShakeSteps[] = {{1, 0.05f}, {-1, 0.1f}, {1, 0.1f}, {0, 0.05f}};
constexpr double kRestAfterShake = 4.7;  // a shake begins every five seconds

/// A currency shows what is charged. An item shows how many are owned and what the table asks.
void ShowDrawPrice(Sprite& icon, Label& label, const ItemData& listed, int charged) {
  LogicItem::SetItemSprite(icon, listed);
  const int owned = GetModel<PropWarehouseModel>().GetPropNum(listed);
  label.SetText(ItemData::IDValid(listed.type) ? Format("{0}/{1}", owned, listed.num)
                                               : ShortNumber(charged, kPriceRule));
}

}  // namespace

void CardBagItem::InitData(const CardBagItemData& listed, const Vipinfo& vip, float discount) {
  bag = listed;
  GetObject().SetName(std::to_string(index % 2));
  title->SetText(bag->info.Name);
  place->SetSpriteName(bag->info.PicID + "-place");
  fan.Show(3, [this](Row& card, int) { card.Get<Sprite>()->SetSpriteName(bag->info.PicID); });
  OnTap(bagTexture, [this] { Open(PanelName::PanelDetailLuckyCard, bag->info.Name, bag->ID); });
  OnTap(btnOne, [this] { ClickOne(); });
  OnTap(btnTen, [this] { ClickTen(); });
  tenTip->SetActive(bag->ID != kBagWithoutTenTip);
  tenTipText->SetText(ClientConfig::GetString("LuckyCardDiscountShow"));
  ShowPrices(vip, discount);
  SetLimitStatus(vip.lv);
  SetLockStatus();
  StartClocks();
}

void CardBagItem::ShowPrices(const Vipinfo& vip, float discount) {
  const ItemData ticket = PriceIn(bag->info.need_prop);
  if (ticket.num > 0 && GetModel<PropWarehouseModel>().GetPropNum(ticket) > 0) {
    ShowDrawPrice(*payOne, *lblPayOne, ticket, ticket.num);
  } else {
    ShowDrawPrice(*payOne, *lblPayOne, PriceIn(bag->info.Need),
                  bag->Price(false, vip, discount).num);
  }
  ShowDrawPrice(*payTen, *lblPayTen, PriceIn(bag->info.serial_need),
                bag->Price(true, vip, discount).num);
}

/// The guarantee takes the limit's place; then the server alone refuses a draw beyond the limit.
void CardBagItem::SetLimitStatus(int vipLv) {
  const auto toGuarantee = bag->DrawsToGuarantee();
  purchasesLeft = toGuarantee ? std::nullopt : bag->PurchasesLeft(vipLv);
  limitTran->SetActive(toGuarantee || purchasesLeft);
  if (toGuarantee) {
    limitText->SetText(Text(kDrawsToGuarantee, *toGuarantee));
  } else if (purchasesLeft && bag->info.sell_type == CardBagDataList::PerDay) {
    limitText->SetText(Format("{0}{1}/{2}", Text(kLeftToday), *purchasesLeft, bag->Limit()));
  } else if (purchasesLeft) {
    limitText->SetText(Text(kLeftInAll, Text(kInAll), *purchasesLeft));
  }
}

void CardBagItem::SetLockStatus() {
  const bool isLocked = GetModel<UserModel>().lv < bag->info.need_lv;
  lockTran->SetActive(isLocked);
  lockText->SetText(Text(kBagOpensAt, bag->info.need_lv));
  const ButtonLook look = isLocked ? ButtonLook::Disabled : ButtonLook::Normal;
  SetLook(btnOne, isLocked ? "btn_3" : "btn_1", look);
  SetLook(btnTen, isLocked ? "btn_3" : "btn_2", look);
  shaking.Stop();
  if (!isLocked) Shake();
}

void CardBagItem::StartClocks() {
  ShowFreeIn(std::nullopt);
  freeClock.Stop();
  if (bag->HasFreeDraws()) {
    ShowFreeIn(bag->NextFree() - ServerNow());
    freeClock.Until(bag->NextFree(), {.draw = [this](int seconds) { ShowFreeIn(seconds); },
                                      .end = [this] { ShowFreeIn(0); }});
  }
  eventClock.Stop();
  const bool isActiveBag = bag->activeData && !bag->IsPermanent();
  activeTime->GetObject().SetActive(isActiveBag);
  if (!isActiveBag) return;
  eventClock.Until(bag->activeData->end_time(),
                   {.draw =
                        [this](int seconds) {
                          activeTime->SetText(Text(kBagEndsIn) + kPlainTimeLeft.For(seconds));
                        },
                    .end = [this] { activeTime->SetText(Text(kDrawsHaveEnded)); }});
}

void CardBagItem::ShowFreeIn(std::optional<int64_t> seconds) {
  const bool isFree = seconds && *seconds < 1;
  lblFree->GetObject().SetActive(seconds && !isFree);
  if (seconds && !isFree) lblFree->SetText(ClockText(*seconds) + Text(kUntilFree));
  tipFreeOne->SetActive(isFree);
  lblPayOne->GetObject().SetActive(!isFree);
  payOne->GetObject().SetActive(!isFree);
}

void CardBagItem::Shake() {
  if (!GetObject().IsActiveInTree()) return;
  shaking = Start([this]() -> Routine {
    for (;;) {
      const float swing = 5 + 10 * Random().Float();
      for (const auto& [side, seconds] : kShakeSteps) {
        Tween::Turn(*bagTexture, {0, 0, side * swing}, {.seconds = seconds});
        co_await Seconds(seconds);
      }
      co_await Seconds(kRestAfterShake);
    }
  });
}

void CardBagItem::ClickOne() {
  if (purchasesLeft == 0) return Warn(kBoughtAsManyAsAllowed);
  if (bag->HasEnded(ServerNow())) return Warn(kDrawsHaveEnded);
  GetLogic<LogicCardLib>().SendReqGetCard(bag->ID, bag->IsFree(ServerNow()), false);
}

void CardBagItem::ClickTen() {
  if (purchasesLeft && *purchasesLeft < 10) return Warn(kFewerThanTenLeft);
  if (bag->HasEnded(ServerNow())) return Warn(kEventHasEnded);
  GetLogic<LogicCardLib>().SendReqGetCard(bag->ID, false, true);
}

}  // namespace game

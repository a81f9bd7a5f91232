#include "player/bag/details/PropDetail_Deals.h"

#include "app/session/Session.h"
#include "app/text/Localization.h"
#include "cards/model/QualityInfo.h"
#include "net/messages/Player.pb.h"
#include "ui/buttons/SetLook.h"
#include "ui/common/ShortNumber.h"
#include "ui/dialogs/Questions.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId<2> kAskSellRare{1303};

}  // namespace

void PropDetail_Deals::Created() {
  OnTap(btnUse, [this] { Use(); });
  OnTap(btnSell, [this] { Sell(); });
  if (!numsGO) return;
  OnTap(btnReduction, [this] { SetNum(std::max(num - 1, 1)); });
  OnTap(btnIncrease, [this] { SetNum(std::max(std::min(num + 1, prop->item_num.Get()), 1)); });
  OnTap(btnCeiling, [this] { SetNum(std::max(prop->item_num.Get(), 1)); });
}

/// No more can be chosen than are left.
void PropDetail_Deals::OnItemCountChange() {
  PropDetail_Base::OnItemCountChange();
  if (num > std::max(prop->item_num.Get(), 1)) SetNum(std::max(prop->item_num.Get(), 1));
}

void PropDetail_Deals::Offer(Deals deals) {
  offered = deals;
  const bool sells = deals.price > 0;
  btnUse->SetActive(deals.use);
  btnSell->SetActive(sells);
  const ButtonLook look = deals.barred ? ButtonLook::Disabled : ButtonLook::Normal;
  SetLook(btnUse, "btn_1", look);
  SetLook(btnSell, "btn_3", look);
  pricGO->SetActive(sells);
  numsGO->SetActive(deals.several && (deals.use || sells));
  PlaceButtons();
  SetNum(1);
}

void PropDetail_Deals::PlaceButtons() {
  constexpr float kLeft = -440, kMiddle = -340, kRight = -240;
  const auto place = [](Part<Object>& button, float x) {
    button->SetPosition({x, button->Position().y, 0});
  };
  const bool both = offered.use && offered.price > 0;
  // Without a price beside it, the choice of how many stands in the middle, too.
  constexpr float kPrice = 61;
  numsGO->SetPosition({offered.price > 0 ? kMiddle : kMiddle + kPrice, numsGO->Position().y, 0});
  place(btnUse, both ? kLeft : kMiddle);
  place(btnSell, both ? kRight : kMiddle);
}

void PropDetail_Deals::SetNum(int value) {
  num = value;
  numLabel->SetText(num);
  if (offered.price > 0) pircLabel->SetText(ShortNumber(int64_t(offered.price) * num, kPriceRule));
  NumChanged();
}

void PropDetail_Deals::ColourNum(const Items& needs) {
  const auto& bag = GetModel<PropWarehouseModel>();
  const bool lacks = offered.use && std::ranges::any_of(needs, [&](const ItemData& need) {
                       return bag.GetPropNum(need) < int64_t(need.num) * num;
                     });
  numLabel->SetColor(lacks ? Color(1, 0, 0) : Color(1, 1, 1));
}

bool PropDetail_Deals::IsPrecious() const {
  return LogicItem::GetItemQuality(prop->item_type, prop->item_id) >= kPrecious;
}

void PropDetail_Deals::Sell() {
  if (!IsPrecious()) return SellAtOnce();
  const int quality = LogicItem::GetItemQuality(prop->item_type, prop->item_id);
  AskToSell(Text(kAskSellRare, QualityInfoList::GetPaperColorStrByQuality(quality),
                 LogicItem::GetItemName(prop->item_type, prop->item_id)));
}

void PropDetail_Deals::AskToSell(const std::string& question) {
  Confirm(*this, question, [this, sale = Sale()] { server.Send(Msg::Reqsellitem_Pb, sale); });
}

Reqsellitem_Pb PropDetail_Deals::Sale() const {
  Reqsellitem_Pb request;
  request.set_id(prop->id);
  request.set_num(num);
  return request;
}

}  // namespace game

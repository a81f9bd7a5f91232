#include "features/draws/bags/PanelLuckyCard.h"

#include "app/text/ButtonTexts.h"
#include "engine/motion/Ease.h"
#include "features/activities/LogicActivity.h"
#include "player/model/PropWarehouseModel.h"

namespace game {
namespace {

constexpr TextId kTakeAll{3529};

}  // namespace

void PanelLuckyCard::OnInitDone() {
  btnAllName->SetText(Text(kTakeAll));
  OnButton("BtnAll", [this] { TakeAll(); });
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { ShowPrice(); });
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] {
    draw.discount = DrawDiscount();
    ShowPrice();
  });
}

void PanelLuckyCard::OnSetArgs(const Args& args) {
  draw = {.bag = args.Int(0),
          .isTen = args.Bool(2),
          .buyNum = args.Int(4),
          .limitNum = args.Int(5),
          .discount = args.Float(6, kNoDiscount)};
  getcard = CardsAsItems(args.Value<std::vector<int>>(1));
  listData = args.Value<Items>(3);
  ShowPrice();
}

void PanelLuckyCard::OnShowDone() {
  if (getcard.empty()) return Close();
  if (!draw.isTen) return ShowCardOne(getcard.front());
  Start([this] { return ShowCardTen(); });
}

void PanelLuckyCard::ShowPrice() {
  const CardBagDataList bag = draw.Bag();
  ItemData price = PriceIn(draw.isTen ? bag.serial_need : bag.Need);
  price.num = Discounted(VipReduced(price.num, VipPercentOf(bag, PlayersVip())), draw.discount);
  const ItemData ticket = PriceIn(bag.need_prop);
  const bool hasTicket = ticket.num > 0 && GetModel<PropWarehouseModel>().GetPropNum(ticket) > 0;
  ShowAgainPrice(hasTicket && !draw.isTen ? ticket : price, draw.isTen);
}

Routine PanelLuckyCard::ShowCardTen() {
  std::ranges::copy_if(getcard, std::back_inserter(pile), CanBeRevealed);
  cardBagEff().cardBagRolled = [this] { OfferTopCard(); };
  cardBagEff().cardBagFlyed = [this] {
    if (pile.empty()) CloseBeforeShow();
  };
  constexpr Vector3 kBelowScreen{0, -800, 0};
  TenTrans.Show(pile, [&](Row& back, const ItemData&) {
    back.GetObject().SetPosition(kBelowScreen);
    back.GetObject().SetEuler({0, 0, Random().Float(-20, 20)});
  });
  for (int i = 0; i < TenTrans.Count(); ++i) {
    const Vector3 place(Random().Float(-10, 10), Random().Float(-10, 10), 0);
    Tween::Move(TenTrans[i].GetObject(), place, {.seconds = 0.15f, .curve = Ease::BounceOut});
    co_await Seconds(0.1);
  }
  co_await Seconds(0.4);
  ActivButtonClick(false);
  btnAll->SetActive(true);
  const Vector3 place = btnAll->Position();
  Tween::Move(
      *btnAll, place,
      {.from = Vector3(place.x, 340, 0), .seconds = 0.2f, .finished = [this] { OfferTopCard(); }});
}

void PanelLuckyCard::OfferTopCard() {
  ActivButtonClick(true);
  if (pile.empty()) return SetAllShown();
  AwaitTap(TenTrans[int(pile.size()) - 1].GetObject(), pile.back(), [this] {
    pile.pop_back();
    ActivButtonClick(false);
  });
}

void PanelLuckyCard::ActivButtonClick(bool isOn) {
  btnAgain->Get<TapBox>()->SetEnabled(isOn);
  btnAll->Get<TapBox>()->SetEnabled(isOn);
}

void PanelLuckyCard::TakeAll() {
  if (isAllShown) return Close();
  Items all = getcard;
  all.insert(all.end(), listData.begin(), listData.end());
  ShowReward(std::move(all));
}

void PanelLuckyCard::CloseBeforeShow() { listData.empty() ? Close() : ShowReward(listData); }

void PanelLuckyCard::ShowReward(Items items) {
  TenTrans.Show(0, [](Row&, int) {});
  mShow->SetActive(false);
  SetAllShown();
  rewardPaper->SetActive(true);
  itemGridReward.Show(std::move(items));
}

void PanelLuckyCard::SetAllShown() {
  isAllShown = true;
  btnAllName->SetText(Text(kUnderstood));
  btnAgain->SetActive(true);
}

}  // namespace game

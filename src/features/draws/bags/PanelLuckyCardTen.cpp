#include "features/draws/bags/PanelLuckyCardTen.h"

#include "features/activities/LogicActivity.h"
#include "ui/items/Rewards.h"

namespace game {

void PanelLuckyCardTen::OnInitDone() {
  OnButton("BtnAll", [this] {
    ShowRewards(listCard);
    Close();
  });
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] {
    draw.discount = DrawDiscount();
    ShowPrice();
  });
}

void PanelLuckyCardTen::OnSetArgs(const Args& args) {
  draw = {.bag = args.Int(0),
          .isTen = true,
          .buyNum = args.Int(2),
          .limitNum = args.Int(3),
          .discount = args.Float(4, kNoDiscount)};
  listCard = CardsAsItems(args.Value<std::vector<int>>(1));
  ShowPrice();
  Deal(listCard);
}

void PanelLuckyCardTen::ShowPrice() {
  // Unlike the scene, this button applies one reduction only: the discount to a price in money, the
  // common VIP reduction to one in tickets.
  constexpr int kMostTickets = 10;
  ItemData price = PriceIn(draw.Bag().serial_need);
  price.num = price.num > kMostTickets ? Discounted(price.num, draw.discount)
                                       : VipReduced(price.num, PlayersVip().common_use);
  ShowAgainPrice(price, true);
}

}  // namespace game

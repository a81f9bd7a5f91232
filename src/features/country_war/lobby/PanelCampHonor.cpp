#include "features/country_war/lobby/PanelCampHonor.h"

#include "app/text/OutcomeTexts.h"
#include "features/activities/model/BatchOffer.h"
#include "net/Requests.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

/// Returns the stamp of goods that are sold out, or null.
const char* StampOf(const CountryShopPropInfo& goods, int left) {
  if (left > 0) return GoodsCell::kOnSale;
  if (goods.sell_type == SellDaily) return GoodsCell::kSoldOut;
  return goods.sell_type == SellInAll ? GoodsCell::kBought : GoodsCell::kOnSale;
}

}  // namespace

void PanelCampHonor::OnInitDone() {
  OnButton("BtnShop", [this] { showTab(Shop); });
  OnButton("BtnLottery", [this] { showTab(Lottery); });
  WireShop();
  WireRaffle();
  showTab(Shop);
  On(GetLogic<LogicUser>().onNewDay, [this] {
    shelf.BeginDay();
    if (shopPage->IsActive()) showTab(Shop);
  });
}

void PanelCampHonor::showTab(Tab tab) {
  shopChosen->SetActive(tab == Shop);
  shopPage->SetActive(tab == Shop);
  lotteryChosen->SetActive(tab == Lottery);
  lotteryPage->SetActive(tab == Lottery);
  if (tab == Shop) {
    server.Ask(Msg::Reqgetfeatshop, [this](const Resupshopitem_Pb& counts) {
      shelf.TakeCounts(counts);
      Reset();
    });
    server.Send(Msg::Reqgetfeatpropprice);
    server.Ask(Msg::Reqcwgetinfo_Pb, [this](const Rescwgetinfo_Pb& info) {
      if (std::exchange(shelf.post, info.post()) != info.post()) Reset();
    });
  } else {
    raffle.Rest();
    server.Send(Msg::Reqcwgetraffle_Pb);
  }
}

// --- The shop

void PanelCampHonor::WireShop() {
  server.On(Msg::Rescwshoppropprice_Pb, [this](const Resshoppropprice_Pb& prices) {
    shelf.TakePrices(prices);
    Reset();
  });
  server.OnAny(Msg::Resshopbuy_Pb, [this](const Resshopbuy_Pb* reply, const Answer& answer) {
    PanelMgr::GetInstance().DestroyPanel(PanelName::PanelShopBatch);
    if (reply && reply->is_ok() != 0) TakePurchase(*reply, answer.Asked<Reqshopbuy_Pb>());
  });
}

void PanelCampHonor::Reset() {
  if (std::exchange(isShelfShown, true)) return wrap.Refresh(shelf.canBuyList());
  wrap.Show(shelf.canBuyList(),
            [this](GoodsCell& cell, const CountryShopPropInfo& goods) { FillGoods(cell, goods); });
}

void PanelCampHonor::FillGoods(GoodsCell& cell, const CountryShopPropInfo& goods) {
  cell.GetObject().SetName(Format("Goods_{0}", goods.id));
  cell.ShowItem({goods.item_type, goods.item_id, 0});
  const bool hasPrice = goods.price_type == 1 || goods.formula();
  cell.ShowPrice(ItemType::Feats, hasPrice ? std::to_string(shelf.PriceOf(goods)) : "");
  cell.ShowStock(StampOf(goods, shelf.Left(goods)), [this, goods] { ClickBtnBatch(goods); });
}

void PanelCampHonor::ClickBtnBatch(const CountryShopPropInfo& goods) {
  if (StampOf(goods, shelf.Left(goods))) {
    return Warn(goods.sell_type == SellInAll ? kSoldOutForGood : kSoldOutToday);
  }
  const auto offer = BatchOffer::Of(BatchOffer::kFeatShop, goods, shelf.PriceOf(goods));
  Open(PanelName::PanelShopBatch, offer, shelf.Left(goods), shelf.Bought(goods));
}

void PanelCampHonor::TakePurchase(const Resshopbuy_Pb& reply, const Reqshopbuy_Pb& asked) {
  const CountryShopPropInfo* goods = shelf.Goods(asked.id());
  if (!goods || asked.type() != BatchOffer::kFeatShop.buy_type) return;
  ShowRewards({{goods->item_type, goods->item_id, asked.num()}});
  GetModel<UserModel>().countywar_feat -=
      shelf.CountPurchase(asked.id(), asked.num(), reply.next_price());
  Reset();
}

// --- The raffle

void PanelCampHonor::WireRaffle() {
  raffle.ShowPrices(ItemType::Feats, DBConfig::GetInt("raffle_need_feat"),
                    DBConfig::GetInt("good_raffle_need_feat"));
  raffle.drawn = [this](RaffleBoard::Draw draw) { server.Send(Msg::Reqdoraffle, OnlyId(draw)); };
  raffle.picked = [this](int card) { server.Send(Msg::Reqgetraffleitem, OnlyId(card)); };

  server.On(Msg::Rescwgetraffle_Pb, [this](const Rescwgetraffle_Pb& pending) {
    if (!raffle.Deal(pending.raffle(), true)) raffle.Rest();
  });
  server.On(Msg::Resdoraffle, [this](const Rescwgetraffle_Pb& dealt, const Answer& answer) {
    const bool isSenior = answer.Asked<Reqonlyidint_Pb>().id() == RaffleBoard::Senior;
    if (!raffle.Deal(dealt.raffle())) return;
    GetModel<UserModel>().countywar_feat -=
        raffle.PriceOf(isSenior ? RaffleBoard::Senior : RaffleBoard::Normal);
  });
  server.On(Msg::Resgetraffleitem, [this](const Rescommon_Pb& reply, const Answer& answer) {
    if (reply.is_ok() != 1) return;
    if (const auto prize = raffle.Prize(answer.Asked<Reqonlyidint_Pb>().id()))
      ShowRewards({*prize});
    raffle.Rest();
  });
}

}  // namespace game

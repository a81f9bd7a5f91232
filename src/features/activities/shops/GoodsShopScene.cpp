/*
 * Runs the shop scenes: fetches prices and purchase counts, fills the shelves and books what was
 * bought. `OnSetArgs` of a scene calls `OpenShop`, which sends two requests through `AskForStock`;
 * the answer with the counts draws the tab, while the one with the prices only refreshes cells.
 * `stock` is created in `OnInitSkinDone` and dereferenced without a test afterwards, so the skin
 * has to be ready before a shop opens. A tap on goods opens the batch dialog, and the reply to its
 * purchase is handled here in `TakePurchase`.
 */
#include "features/activities/shops/GoodsShopScene.h"

#include "app/text/OutcomeTexts.h"
#include "features/activities/shops/PanelShopBatch.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicUser.h"
#include "player/model/CreditPlayer.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/LogicItem.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kMarketTitle{2196};
constexpr TextId kFriendShopTitle{2233};
constexpr TextId kCarnivalShopTitle{4462};

constexpr int kRations = 409;  // the tutorial buys them for friendship points

}  // namespace

void GoodsShopScene::OnInitSkinDone() {
  server.On(Msg::Resshoppropprice_Pb, [this](const Resshoppropprice_Pb& prices) {
    stock->TakePrices(prices);
    wrap.Refresh();
  });
  // `OnAny` can hand over a null reply, so that is tested before `is_ok`. A purchase whose request
  // carried no id is not booked here, since the id is what finds the goods.
  server.OnAny(Msg::Resshopbuy_Pb, [this](const Resshopbuy_Pb* reply, const Answer& answer) {
    if (!reply || reply->is_ok() == 0) return Debugger::Log("购买失败！");
    if (answer.Asked<Reqshopbuy_Pb>().has_id()) TakePurchase(*reply, answer.Asked<Reqshopbuy_Pb>());
  });
  const UserModel& user = GetModel<UserModel>();
  stock.emplace(ShopinfoList::GetShopList(), user.lv, user.vipLv);
  On(GetLogic<LogicUser>().onNewDay, [this] {
    stock->BeginDay();
    AskForStock();
  });
}

void GoodsShopScene::OpenShop(TextId<> title, NormalShopType tab) {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(title));
  CurrShopType = tab;
  AskForStock();
}

void GoodsShopScene::AskForStock() {
  server.Send(Msg::Reqshoppropprice_Pb);
  server.Ask(Msg::Requpshopitem_Pb, [this](const Resupshopitem_Pb& counts) {
    stock->TakeCounts(counts);
    hasCounts = true;
    ShowTab(CurrShopType);
  });
}

void GoodsShopScene::ShowTab(NormalShopType tab) {
  CurrShopType = tab;
  // Until the first counts arrive the tab is only remembered. The answer in `AskForStock` shows
  // whatever `CurrShopType` holds by then, so a tab chosen while waiting is not lost.
  if (!hasCounts) return;
  wrap.Show(stock->Tab(tab),
            [this](GoodsCell& cell, const ShopInfo& goods) { FillGoods(cell, goods); });
}

void GoodsShopScene::FillGoods(GoodsCell& cell, const ShopInfo& goods) {
  const ItemType currency = CurrencyOfMoneyType(goods.money_type).type;
  // Goods with neither price type 1 nor a formula get an empty price text and 0 as the last
  // argument.
  const bool hasPrice = goods.price_type == 1 || goods.formula();
  cell.GetObject().SetName(Format("Goods_{0}", goods.id));
  cell.ShowItem({goods.item_type, goods.item_id, 0});
  cell.ShowPrice(currency, hasPrice ? std::to_string(stock->PriceOf(goods)) : "",
                 hasPrice ? ToInt(goods.m7b_price) : 0);
  // The callback holds its own copy of `goods`, so a later tap does not depend on the reference
  // passed in for this fill.
  cell.ShowStock(stock->IsSoldOut(goods) ? GoodsCell::kSoldOut : GoodsCell::kOnSale,
                 [this, goods] { ClickBtnBatch(goods); });
  // Hot goods keep their own label even when they are recommended too; the other sprite shows only
  // for goods that are recommended but not hot.
  const bool isHot = goods.show_type == NormalShopType::Hot;
  cell.attachicon->GetObject().SetActive(isHot || stock->IsRecommended(goods));
  cell.attachicon->SetSpriteName(isHot ? "label_31_5" : "label_31_4");

  // The tutorial's button follows the goods, not the cell. When the remembered cell is filled with
  // something else, it is unbound, or the guide would point at the wrong goods.
  if (goods.item_id == kRations && currency == ItemType::Friendship) {
    guideCell = cell;
    guideBtn.Bind(cell.btnBatch);
  } else if (guideCell == &cell) {
    guideCell = {};
    guideBtn.Bind({});
  }
}

void GoodsShopScene::ClickBtnBatch(const ShopInfo& goods) {
  if (stock->IsSoldOut(goods))
    return Warn(goods.sell_type == SellInAll ? kSoldOutForGood : kSoldOutTillTomorrow);
  Open(PanelName::PanelShopBatch, BatchOffer::Of(goods, stock->PriceOf(goods)), stock->Left(goods),
       stock->Bought(goods));
}

/// Coins and gold are told anew by the server; the other two currencies are counted down here.
void GoodsShopScene::TakePurchase(const Resshopbuy_Pb& reply, const Reqshopbuy_Pb& asked) {
  Items bought;
  // If the id is not in the shop list, nothing is deducted and `bought` stays empty, but the
  // dialog still closes and the cells are refreshed.
  if (const auto goods = ShopinfoList::GetShopInfoById(asked.id())) {
    const int cost = stock->CountPurchase(*goods, asked.num(), reply.next_price());
    const ItemType currency = CurrencyOfMoneyType(goods->money_type).type;
    if (currency == ItemType::Friendship) GetModel<UserModel>().friendly -= cost;
    if (currency == ItemType::CarnivalCoin) GetModel<UserModel>().carnivalCoin -= cost;
    bought = BroughtBy(reply, {goods->item_type, goods->item_id, asked.num()});
  }
  CreditPlayer(bought);
  PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelShopBatch);
  ShowRewards(bought);
  wrap.Refresh();
}

void SceneShop::OnSetArgs(const Args& args) {
  // With four tabs the argument is held to 0 to 3: 7 opens tab 3, and -1 opens tab 0.
  const int tab = std::clamp(args.Int(0), 0, tabs.Count() - 1);
  OpenShop(kMarketTitle, NormalShopType(tab));
  tabs.Select(tab);
  // Subscribed after the first `Select`, because `OpenShop` has already set that tab and asked for
  // its stock.
  On(tabs.selected, [this](int chosen) { ShowTab(NormalShopType(chosen)); });
}

void SceneShop::OnShowDone() { GetLogic<LogicUser>().ReqUserFriendly(); }

void PurseShopScene::ShowPurse(Watched<int, Clamped>& amount) {
  // The starting amount is shown directly, never below 0; later changes come through the
  // subscription.
  purse.Show(std::max(amount.Get(), 0));
  On(amount, [this](int, int now) { purse.Show(now); });
  LogicItem::AddItemSkip(*btnAdd, currency, 0);
}

void SceneFriendShop::OnSetArgs(const Args&) {
  ShowPurse(GetModel<UserModel>().friendly);
  OpenShop(kFriendShopTitle, NormalShopType::Firendly);
}

void SceneFriendShop::OnShowDone() { GetLogic<LogicUser>().ReqUserFriendly(); }

void SceneCarnivalShop::OnSetArgs(const Args&) {
  ShowPurse(GetModel<UserModel>().carnivalCoin);
  OpenShop(kCarnivalShopTitle, NormalShopType::Carnival);
}

void SceneCarnivalShop::OnShowDone() { GetLogic<LogicUser>().ReqUserCarnivalCoin(); }

}  // namespace game

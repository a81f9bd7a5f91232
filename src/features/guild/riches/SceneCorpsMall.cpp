/*
 * Runs the guild shop, where goods cost guild money and may need a guild or member level. Replies
 * with counts and prices go into tally; Redraw then sorts the goods into canBuyList and refreshes
 * the cells, which read tally and the guild model afresh. A tap on a cell opens the batch panel,
 * and the purchase reply comes back to TakePurchase, which credits the items and updates tally.
 * The tally must be changed before Redraw, since both order and stock are taken from it.
 */
#include "app/log/Debugger.h"
#include "app/text/OutcomeTexts.h"
#include "features/activities/model/BatchOffer.h"
#include "features/activities/model/ShopTally.h"
#include "features/guild/GuildScene.h"
#include "features/guild/model/UnionMemLvInfo.h"
#include "features/guild/model/UnionShopPropInfo.h"
#include "features/shared/shops/GoodsCell.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicUser.h"
#include "player/model/CreditPlayer.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kMallTitle{4018};
constexpr TextId<1> kGoodsNeedGuildLevel{4020}, kGoodsNeedMemberLevel{4021};

struct ItemCorpsShop : GoodsCell {
  void InitData(const UnionShopPropInfo& goods, const ShopTally& tally) {
    const int haveBuy = tally.Bought(goods), cost = tally.PriceOf(goods);
    const char* const stamp = goods.sell_type == SellDaily ? "stamp-today" : kSoldOut;
    const std::string lack = GateOf(goods);
    ShowItem({goods.item_type, goods.item_id, 0});
    ShowPrice(ItemType::UnionShare, std::to_string(cost));
    // Locked goods are shown as on sale even when sold out, so that the gate text is the one
    // reason given. The click keeps copies of the goods, count and price as of this drawing.
    ShowStock(lack.empty() && goods.IsSoldOut(haveBuy) ? stamp : kOnSale,
              [=] { ClickBtnBatch(goods, haveBuy, cost); });
    gate->GetObject().SetActive(!lack.empty());
    gate->SetText(lack);
    price->SetActive(lack.empty());
    // Done after ShowStock, so a locked cell ends up without its button whatever the stock state
    // was.
    if (!lack.empty()) btnBatch->SetActive(false);
  }

  /// Returns what keeps the player from these goods, or an empty text.
  static std::string GateOf(const UnionShopPropInfo& goods) {
    const ArmGroupModel& guild = GetModel<ArmGroupModel>();
    // The guild's level is tested first: goods that need guild level 5 and member level 3 name
    // only the guild level to a guild at 4.
    if (guild.UnionLv() < goods.need_union_lv)
      return Text(kGoodsNeedGuildLevel, goods.need_union_lv);
    if (guild.SelfMemLv >= goods.need) return "";
    return Text(kGoodsNeedMemberLevel,
                game::Find<UnionMemLvInfo>(goods.need).value_or(UnionMemLvInfo()).name);
  }

  static void ClickBtnBatch(const UnionShopPropInfo& goods, int haveBuy, int cost) {
    if (goods.IsSoldOut(haveBuy))
      return Warn(goods.sell_type == SellInAll ? kSoldOutForGood : kSoldOutToday);
    const auto offer = BatchOffer::Of(BatchOffer::kGuildShop, goods, cost);
    // The panel gets what is left and what was bought: with sell_num 10 and 3 bought, it receives
    // 7 and 3.
    Open(PanelName::PanelShopBatch, offer, goods.sell_num - haveBuy, haveBuy);
  }

  Part<Label> gate{this, "LvLostLbl"};
  Part<Object> price{this, "newMoney"};
};

/// Sells goods for guild money, some only to guilds and members of a level.
class SceneCorpsMall final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneCorpsMall, "Game/ArmGroup/CorpsMall/SceneCorpsMall");

 private:
  void OnInitDone() override {
    ShowTitle(Text(kMallTitle));
    On(user.UnionMoney, [this] { money.Show(user.UnionMoney); });
    // Guild and member levels feed GateOf, so a refresh is enough to lock or open goods; the order
    // does not depend on them.
    On(armModel.onMyUnionInfo, [this] { wrap.Refresh(); });
    On(armModel.onSalaryState, [this] { wrap.Refresh(); });
    Hear(Msg::Resshopbuy_Pb, [this](auto& reply, const Answer& answer) {
      TakePurchase(reply, answer.Asked<Reqshopbuy_Pb>());
    });
    Hear(Msg::Resupshopitem_Pb, [this](auto& reply, auto&) {
      tally.TakeCounts(reply);
      Redraw();
    });
    Hear(Msg::Resunionpropprice_Pb, [this](auto& reply, auto&) {
      tally.TakePrices(reply);
      Redraw();
    });
    Hear(Msg::Resuserunionmoney_Pb,
         [this](auto& reply, auto&) { user.UnionMoney = reply.union_money(); });
    // Bound by address to canBuyList, which is empty until the first Redraw, so no goods appear
    // before a reply has come.
    wrap.Show(&canBuyList, [this](ItemCorpsShop& cell, const UnionShopPropInfo& goods) {
      cell.InitData(goods, tally);
    });
    On(GetLogic<LogicUser>().onNewDay, [this] {
      // Yesterday's tally is reset before new figures are asked for; the cells follow when the
      // replies call Redraw.
      tally.BeginDay();
      AskForStock();
    });
  }

  void OnSetArgs(const Args&) override {
    if (!armModel.SelfUnionData.Get()) logicArmGroup.GetSelfUnion();
    logicArmGroup.GetFoodInfo();  // tells the player's level as a member
    AskForStock();
    logicArmGroup.Getuserunionmoney();
  }

  void AskForStock() {
    logicArmGroup.Getunionshop();
    logicArmGroup.GetUnionPropPrice();
  }

  // Gives handlers a reference to a reply that exists: a null one is logged with its id and take
  // is not called.
  template <class Reply, class Take>
  void Hear(ReplyId<GameServer, Reply> id, Take take) {
    server.OnAny(id, [take](const Reply* reply, const Answer& answer) {
      if (reply) return take(*reply, answer);
      Log::Warn(Format("SceneCorpsMall.OnReceiveData,空回包！ id={0}", answer.id));
    });
  }

  void TakePurchase(const Resshopbuy_Pb& reply, const Reqshopbuy_Pb& asked) {
    const auto goods = Find<UnionShopPropInfo>(asked.id());
    // The reply does not settle which goods were bought, so the request is consulted. A refusal, a
    // purchase of another buy_type or an unknown id changes nothing and leaves the batch panel
    // open.
    if (reply.is_ok() == 0 || asked.type() != BatchOffer::kGuildShop.buy_type || !goods)
      return Debugger::Log("购买失败！");
    const Items items{{goods->item_type, goods->item_id, asked.num()}};
    CreditPlayer(items);
    ShowRewards(items);
    tally.NotePurchase(goods->id, asked.num(), reply.next_price());
    // The balance is asked from the server rather than reduced here; its reply sets
    // user.UnionMoney, which updates the purse.
    logicArmGroup.Getuserunionmoney();
    PanelMgr::GetInstance().DestroyPanel(PanelName::PanelShopBatch);
    Redraw();
  }

  void Redraw() {
    // Starts from table order each time, and the stable sort keeps that order among equal places.
    // Places 1, 0, 0 put the second and third goods before the first; sorting the old result
    // instead would carry earlier shuffles along.
    canBuyList = shopInfoList;
    std::ranges::stable_sort(canBuyList, {}, [this](const UnionShopPropInfo& goods) {
      return goods.PlaceOnShelf(tally.Bought(goods));
    });
    wrap.Refresh();
  }

  UserModel& user = GetModel<UserModel>();
  // Must be declared before tally, which is constructed from it.
  std::vector<UnionShopPropInfo> shopInfoList = All<UnionShopPropInfo>(), canBuyList;
  ShopTally tally{shopInfoList};
  List<ItemCorpsShop> wrap{this, "List/Items", {.perLine = 2}};
  CurrencyBox money{this, "Keeper/Counter/Purse/Num", ItemType::UnionShare};
};

}  // namespace

void AddGuildShop(Screens& screens) { screens.Add<SceneCorpsMall>(); }

}  // namespace game

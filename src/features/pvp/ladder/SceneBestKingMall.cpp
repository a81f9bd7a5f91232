/*
 * Draws the ladder's honor shop and a dialog that asks before a purchase. Opening the scene sends
 * separate requests for the counts and the prices; each reply goes into `stock` before the list is
 * drawn, so the cells read limits and prices from one shared place. A tap on a cell opens the
 * batch panel. The answer to a purchase comes back through the model's event, and the scene then
 * credits the goods, updates the stock and closes that panel.
 */
#include "features/activities/model/BatchOffer.h"
#include "features/pvp/LogicBestKing.h"
#include "features/pvp/PvpScreens.h"
#include "features/pvp/model/LadderRules.h"
#include "features/shared/shops/GoodsCell.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicUser.h"
#include "player/model/CreditPlayer.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kFirstCurrency{150}, kSecondCurrency{151};
constexpr TextId<1> kOpensInTier{4038};
constexpr TextId<3> kAskBeforePurchase{4055};
constexpr TextId kHonorShopTitle{4060};

class ItemBestKingMall final : public GoodsCell {
 public:
  void InitData(const BestKingMallPropInfo& info, const HonorStock& stock) {
    const int haveBuy = stock.Bought(info), price = stock.PriceOf(info);
    // The tier is read at each draw. Before the ladder has answered it is 0, so goods with a
    // `need` of 1 or more look locked until the list is refreshed.
    const bool isOpen = GetModel<BestKingModel>().s_lv >= info.need;
    ShowItem({info.item_type, info.item_id, 0});
    ShowPrice(ItemType::HonorPoint, std::to_string(price));
    // A `sell_num` below 1 means that the limit is not checked, so such goods keep their button as
    // soon as the tier is reached.
    btnBatch->SetActive(isOpen && (info.sell_num < 1 || !stock.HasReachedLimit(info)));
    lvWarnLbl->GetObject().SetActive(!isOpen);
    if (!isOpen) lvWarnLbl->SetText(Text(kOpensInTier, TierName(info.need)));
    IconTodayEnd->SetActive(info.sell_type == SellDaily && stock.HasReachedLimit(info));
    // The capture copies the goods and the numbers, so a tap offers what the last draw showed.
    // With a `sell_num` of 10 and 3 bought, the panel is given 7 and 3.
    OnTap(btnBatch, [=] {
      const auto offer = BatchOffer::Of(BatchOffer::kLadderShop, info, price);
      Open(PanelName::PanelShopBatch, offer, info.sell_num - haveBuy, haveBuy);
    });
  }

 private:
  Part<Label> lvWarnLbl{this, "LvLostLbl"};
  Part<Object> IconTodayEnd{this, "IconTodayEnd"};
};

/// Sells for the honor of the ladder; the higher tiers open better goods.
class SceneBestKingMall final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneBestKingMall,
                                  .skin = "Game/BestKing/SceneBestKingMall",
                                  .music = kPvpMusic};

 private:
  void OnInitDone() override {
    LogicCommon::CreateSceneTopTitle(*skin(), Text(kHonorShopTitle));
    On(user.honor, [this] { honor.Show(user.honor); });
    On(model.multsportsInfo, [this] { wrap.Refresh(); });  // it brings the tier
    On(model.shopInfo, [this](const Resupshopitem_Pb& reply) {
      // The counts must be stored before the shelves are built, because `Shelves` drops and sorts
      // goods by the limits they have reached.
      stock.TakeCounts(reply);
      wrap.Show(stock.Shelves(), [this](ItemBestKingMall& cell, const BestKingMallPropInfo& goods) {
        cell.InitData(goods, stock);
      });
    });
    On(model.sportsMallPrice, [this](const Resshoppropprice_Pb& reply) {
      stock.TakePrices(reply);
      wrap.Refresh();
    });
    On(model.buyGoods,
       [this](const Resshopbuy_Pb& res, const Reqshopbuy_Pb& req) { TakePurchase(res, req); });
    On(GetLogic<LogicUser>().onNewDay, [this] {
      // The stock starts its new day before the request goes out, so the replies are laid over the
      // reset state.
      stock.BeginDay();
      AskForStock();
    });
  }

  void OnSetArgs(const Args&) override {
    // Shows the honor already known at once; the answer to the request below corrects it through
    // the `honor` event.
    honor.Show(user.honor);
    logic.getHonor();
    if (model.s_lv < 1) logic.getMultSports();
    AskForStock();
  }

  void AskForStock() {
    logic.getShopInfo();
    logic.getSportsPropPrice();
  }

  void TakePurchase(const Resshopbuy_Pb& res, const Reqshopbuy_Pb& req) {
    // The event also passes the request, whose type tells which shop was meant. A failed purchase
    // or one of another type must not be credited here.
    if (res.is_ok() == 0 || req.type() != BatchOffer::kLadderShop.buy_type) return;
    const auto goods = Find<BestKingMallPropInfo>(req.id());
    if (!goods) return Debugger::LogError("商品配置缺失!");
    // The amount comes from the request.
    const Items bought{{goods->item_type, goods->item_id, req.num()}};
    CreditPlayer(bought);
    ShowRewards(bought);
    // Must come before the refresh below, so that the cells are drawn with the new count and the
    // next price.
    stock.NotePurchase(req.id(), req.num(), res.next_price());
    logic.getHonor();
    PanelMgr::GetInstance().DestroyPanel(PanelName::PanelShopBatch);
    wrap.Refresh();
  }

  LogicBestKing& logic = GetLogic<LogicBestKing>();
  BestKingModel& model = GetModel<BestKingModel>();
  UserModel& user = GetModel<UserModel>();
  HonorStock stock;

  CurrencyBox honor{this, "Honor/Count", ItemType::HonorPoint};
  List<ItemBestKingMall> wrap{
      this, "PanelScrollView/Child", {.perLine = 2, .disableDragIfFits = true}};
};

/// Asks before a purchase. Arguments: the price, "1" or another kind of currency, what is bought.
class PanelBuyWarning final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBuyWarning, "Game/BestKing/PanelBuyWarning");

  std::function<void()> okCallback;

 private:
  void OnInitDone() override {
    CloseOn("BtnCancle");
    OnButton("BtnOk", [this] {
      // The callback is optional: without one, the button merely closes the dialog.
      if (okCallback) RunHook(okCallback);
      Close();
    });
  }

  void OnSetArgs(const Args& args) override {
    const std::string currency = Text(args.Text(1) == "1" ? kFirstCurrency : kSecondCurrency);
    content->SetText(Text(kAskBeforePurchase, args.Text(0), currency, args.Text(2)));
  }

  Part<Label> content{this, "Content"};
};

}  // namespace

void AddHonorShop(Screens& screens) { screens.Add<SceneBestKingMall, PanelBuyWarning>(); }

}  // namespace game

#pragma once
#include "app/session/Watched.h"
#include "features/activities/model/ShopStock.h"
#include "features/shared/shops/GoodsCell.h"
#include "ui/common/CurrencyBox.h"

namespace game {

/// A shop that sells one tab of "shop_prop" at a time.
class GoodsShopScene : public SceneBase {
 protected:
  /// Asks for the prices and for what the player has bought; the shelves fill with the answer.
  void OpenShop(TextId<> title, NormalShopType tab);
  void AskForStock();
  void ShowTab(NormalShopType tab);

 private:
  void OnInitSkinDone() final;
  void FillGoods(GoodsCell& cell, const ShopInfo& goods);
  void ClickBtnBatch(const ShopInfo& goods);
  void TakePurchase(const Resshopbuy_Pb& reply, const Reqshopbuy_Pb& asked);

  std::optional<ShopStock> stock;
  bool hasCounts = false;
  NormalShopType CurrShopType = NormalShopType::Hot;
  Ref<GoodsCell> guideCell;  // the one that shows the tutorial's goods

  List<GoodsCell> wrap{this, "List/Items", {.wrapType = RightSide, .perLine = 2}};
  GuideButton guideBtn{this, BtnId::SceneShop_BtnBuyInFriendly};
};

/// The market. Argument: the tab to begin with, a `NormalShopType`.
class SceneShop final : public GoodsShopScene {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneShop, .skin = "Game/Shop/SceneShop", .music = "scene_02home_music"};

 private:
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;

  Tabs tabs{this, "SceneShop.tabs", {"Tabs/Tab1", "Tabs/Tab2", "Tabs/Tab3", "Tabs/Tab4"}};
};

/// A shop with one tab, whose own currency lies on the counter.
class PurseShopScene : public GoodsShopScene {
 protected:
  explicit PurseShopScene(ItemType currency) : currency(currency) {}
  void ShowPurse(Watched<int, Clamped>& amount);

 private:
  const ItemType currency;
  CurrencyBox purse{this, "Keeper/Counter/Purse/Num", currency};
  Part<Object> btnAdd{this, "Keeper/Counter/Purse/btnAdd"};
};

/// Goods for friendship points.
class SceneFriendShop final : public PurseShopScene {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneFriendShop,
                                  .skin = "Game/Shop/SceneFriendShop",
                                  .music = "scene_02home_music"};
  SceneFriendShop() : PurseShopScene(ItemType::Friendship) {}

 private:
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;
};

/// Goods for carnival coins.
class SceneCarnivalShop final : public PurseShopScene {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneCarnivalShop,
                                  .skin = "Game/Activity/SceneCarnivalShop",
                                  .music = "scene_02home_music"};
  SceneCarnivalShop() : PurseShopScene(ItemType::CarnivalCoin) {}

 private:
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;
};

}  // namespace game

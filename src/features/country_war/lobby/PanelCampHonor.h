#pragma once
#include "features/country_war/lobby/LobbyDialogs.h"
#include "features/country_war/model/FeatShelf.h"
#include "features/shared/shops/GoodsCell.h"
#include "features/shared/shops/RaffleBoard.h"

namespace game {

/// The shop and the raffle in which feats are spent.
class PanelCampHonor final : public LobbyDialog {
 public:
  static constexpr DialogSpec spec =
      BesideMenu(PanelName::PanelCampHonor, "Game/CampWar/PanelCampHonor");

 private:
  enum Tab { Shop, Lottery };

  void OnInitDone() override;
  void WireShop();
  void WireRaffle();
  void showTab(Tab tab);
  void Reset();
  void FillGoods(GoodsCell& cell, const CountryShopPropInfo& goods);
  void ClickBtnBatch(const CountryShopPropInfo& goods);
  void TakePurchase(const Resshopbuy_Pb& reply, const Reqshopbuy_Pb& asked);

  FeatShelf shelf{All<CountryShopPropInfo>()};
  bool isShelfShown = false;

  Part<Object> shopChosen{this, "PanelContent/BtnShop/On"};
  Part<Object> lotteryChosen{this, "PanelContent/BtnLottery/On"};
  Part<Object> shopPage{this, "PanelScrollView"};
  Part<Object> lotteryPage{this, "PanelLottery"};
  List<GoodsCell> wrap{this, "PanelScrollView/Child", {.perLine = 2}};
  RaffleBoard raffle{this, "PanelLottery"};
};

}  // namespace game

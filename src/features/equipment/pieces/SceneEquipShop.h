#pragma once
#include "features/activities/model/ShopTally.h"
#include "features/equipment/model/EquipShopInfo.h"
#include "features/shared/shops/GoodsCell.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Shops.pb.h"

namespace game {

/// The shop that takes the pieces which released equipment leaves.
class SceneEquipShop final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneEquipShop,
                                  .skin = "Game/CardLibrary/NewCardEquip/SceneEquipShop",
                                  .music = "scene_02home_music"};

 private:
  void OnInitDone() override;
  void AskForStock();
  void ShowTab(int index);
  void Fill(GoodsCell& cell, const EquipShopPropInfo& goods);
  void ShowDebris();
  void ShowDebrisTip(bool shows);
  void Offer(const EquipShopPropInfo& goods);
  void TakePurchase(const Resshopbuy_Pb& reply, const Reqshopbuy_Pb& asked);

  const std::vector<EquipShopTagInfo> tagList = All<EquipShopTagInfo>();
  ShopTally tally{All<EquipShopPropInfo>()};
  int pageIndex = -1;

  Copies<SideItem> pages{this, "Tabs"};
  List<GoodsCell> wrap{this, "List/Items", {.perLine = 2}};
  Part<Label> debris{this, "Keeper/Counter/Purse/Num"};
  Part<Object> pressLabel{this, "pressLabel"};
  Part<Label> tipTitle{this, "pressLabel/title"};
  Part<Label> tipDesc{this, "pressLabel/desc"};
  Part<Label> tipValue{this, "pressLabel/value"};
};

}  // namespace game

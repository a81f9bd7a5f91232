#pragma once
#include <set>

#include "engine/widgets/ProgressBar.h"
#include "login/model/Vipinfo.h"
#include "login/pay/ItemPay.h"
#include "login/pay/VipPack.h"
#include "ui/SceneBase.h"
#include "ui/buttons/GuideButton.h"
#include "ui/lists/List.h"

namespace game {

/// The scene in which the player buys gold and privileges, and sees what each VIP level grants.
/// Argument: 1 for the things to buy, 0 for the levels.
class ScenePay final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::ScenePay, .skin = "Game/Pay/ScenePay", .music = "scene_02home_music"};

 private:
  static constexpr TextId kBoughtToday{4430}, kOnceADay{4431}, kBought{4432}, kOnlyOnce{4433};

  enum PayType { VipPage = 0, PayPage = 1 };

  void OnInitFront() override;
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  void UpdateMain();  // the player's level and the way to the next
  void ResetPayPanel();

  void ShowPayPage();
  void UpdatePayPanel();
  void Buy(const ItemPay& clicked);

  void ShowVipPage();
  void ChangeLevel(int by);
  void UpdateVipPanel();
  void ShowPack(VipPack& pack, int goodsId);
  void BuyPack(const VipPack& pack);

  std::vector<Vipinfo> m_vipInfoList;  // by level
  int sceneCurrVip = 1;                // the level that the page shows
  std::set<int> usePayprops;           // what he has bought before
  std::vector<PayInfo> offered;
  double preTime = -10;  // of the last click on a pay item

  Part<Object> payPanel{this, "PanelContent/PayPanel"}, vipPanel{this, "PanelContent/VipPanel"};
  List<ItemPay> wrap{this, "PanelContent/PayPanel/PanelScrollView/ItemGroup", {.perLine = 2}};
  Part<Label> selectVip1{this, "PanelContent/VipPanel/selectVip1"},
      content{this, "PanelContent/VipPanel/PanelScrollView/content"};
  VipPack daily{
      this, "PanelContent/VipPanel/EveryDayReward", {"selectVip2", kBoughtToday, kOnceADay}},
      supreme{this, "PanelContent/VipPanel/SupremeReward", {"selectVip3", kBought, kOnlyOnce}};
  Part<Label> labelPay{this, "PanelMain/Need/Labelpay"}, nextVip{this, "PanelMain/Need/nextVip"},
      currVip{this, "PanelMain/currVip"}, proprt{this, "PanelMain/proprt"};
  Part<ProgressBar> progress{this, "PanelMain/progress"};
  GuideButton guideBack{this, BtnId::ScenePay_Back}, guideBuy{this, BtnId::ScenePay_Buy};
};

}  // namespace game

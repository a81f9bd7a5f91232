#pragma once
#include "features/activities/model/DrummerShopInfo.h"
#include "features/shared/shops/GoodsCell.h"

namespace game {

/// The drummer says that he has come.
class PanelDrummerDialog final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelDrummerDialog,
                                   .skin = "Game/DrummerShop/PanelDrummerDialog",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override {
    OnTap(greeting, [this] { Close(); });
  }

  Part<Object> greeting{this, "Sprite"};
};

/// What the wandering drummer has brought along. Each offer can be bought once, until he leaves.
class SceneDrummerShop final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneDrummerShop,
                                  .skin = "Game/DrummerShop/SceneDrummerShop",
                                  .music = "scene_02home_music"};

 private:
  struct Offer {
    int position = 0;  // in the server's list, from 1
    DrummerShopInfo goods;
    bool isGet = false;
  };

  void OnSetArgs(const Args& args) override;
  void TakeOffers(const Resgetdrummershop_Pb& reply);
  void Buy(int position);

  std::vector<Offer> sellInfos;
  UnixSeconds endTime;

  Part<Label> time{this, "Foot/Time"};
  List<GoodsCell> wrap{this, "List/Items", {.wrapType = RightSide, .perLine = 2}};
  Countdown left{this};
};

}  // namespace game

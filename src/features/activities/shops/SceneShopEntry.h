#pragma once
#include "ui/Toolkit.h"

namespace game {

/// The street of shops: a stall for each one that is open to the player.
class SceneShopEntry final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneShopEntry,
                                  .skin = "Game/Shop/SceneShopEntry",
                                  .music = "scene_02home_music"};

 private:
  struct Stall : Row {
    Part<Object> picture{this, "BG"};
    Ref<Object> shown;
  };

  void OnShowDone() override;

  List<Stall> seWrap{this, "PanelMove/ItemGroup", {.perLine = 3, .disableDragIfFits = true}};
  GuideButton guideBack{this, BtnId::SceneShopEntry_Back};
  GuideButton guideFriendShop{this, BtnId::SceneShopEntry_Friend};
};

}  // namespace game

#pragma once
#include "cards/shops/SkinItem.h"

namespace game {

/// Sells the skins of the running activity; the selected one is modelled by its general.
class SceneSkinShop final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneSkinShop,
                                  .skin = "Game/Skin/SceneSkinShop",
                                  .music = "scene_02home_music"};

 private:
  void OnShowDone() override;
  void Select(int entry);

  std::vector<SkinInfo> skins;
  int selected = 0;

  Part<Object> content{this, "PanelContent"};
  Part<Label> label{this, "PanelContent/Label"};
  FittingStage stage{this, "Stage"};
  List<SkinItem> list{this, "PanelItems/Items", {.perLine = 3}};
};

}  // namespace game

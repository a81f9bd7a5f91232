#pragma once
#include "cards/shops/SkinItem.h"

namespace game {

/// The wardrobe of one general. He keeps on what is selected when the player leaves, if it is his.
/// Argument 0: the general.
class SceneSkin final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneSkin, .skin = "Game/Skin/SceneSkin", .music = "scene_02home_music"};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnHideFront() override;

  void Select(int entry);

  std::vector<SkinInfo> skins;  // the plain look first
  int selected = 0;

  Part<Object> content{this, "PanelContent"};
  Part<Label> name{this, "PanelContent/NameLabel"};
  Part<Sprite> camp{this, "PanelContent/Camp"};
  Part<Sprite> profession{this, "PanelContent/Camp/Professional"};
  Part<Label> description{this, "PanelContent/DesLabel"};
  FittingStage stage{this, "Stage"};
  List<SkinItem> list{this, "PanelItems/Items"};
};

}  // namespace game

#pragma once
#include "player/model/UnlockInfo.h"
#include "ui/Toolkit.h"

namespace game {

/// Shows the picture with which a feature is announced.
void SetNoticePicture(Sprite& icon, const UnlockInfo& feature);

/// What the player can look forward to. Argument 0: his level.
class SceneWillOpen final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneWillOpen,
                                  .skin = "Game/Home/SceneWillOpen",
                                  .music = "scene_02home_music"};

 private:
  struct FeatureRow : Row {
    Part<Sprite> bg{this, "bg"}, icon{this, "icon"};
    Part<Label> title{this, "labelTitle"}, content{this, "content"}, openlv{this, "openlv"};
    Part<Object> hadOpen{this, "hadOpen"}, buttonUp{this, "ButtonUp"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Object> content{this, "PanelContent"};
  List<FeatureRow> wrap{this, "PanelScrollView/Child"};
};

}  // namespace game

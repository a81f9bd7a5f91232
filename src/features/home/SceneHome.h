#pragma once
#include "battle/BattleRun.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "features/home/HomeYard.h"
#include "ui/SceneBase.h"

// TODO(home): the whole city, with its field, lanterns and unlock effects.
namespace game {

/// The player's own hall, to which every feature returns. It shows the ways into those that exist
/// and are open to him.
class SceneHome final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneHome,
                                  .skin = "Game/Home/SceneHome",
                                  .music = "scene_02home_music",
                                  .cache = true,
                                  .zSpace = 500};

 private:
  void OnInitDone() override;
  void OnShowDone() override;

  void BindEntries();
  void UpdateEntries();
  void BindPlayer();
  void BindLineUp();

  Part<Sprite> head{this, "UI/Top/GroupHead/BtnHead/Icon"};
  Part<Label> labelNickName{this, "UI/Top/GroupHead/name"}, labelLv{this, "UI/Top/GroupHead/lv"},
      vipLv{this, "UI/Top/GroupHead/BtnvipBG/viplevel"},
      labelCorpsScore{this, "UI/Top/CorpsScore/Label"};
  Part<Object> purses{this, "UI/Top/Purses"}, yardPlace{this, "Yard"};
  Part<Object> formationDot{this, "UI/Bottom/ButtonGrid4/BtnFormation/Dot"};
  BattleRun lineUpEditor{this};
};

}  // namespace game

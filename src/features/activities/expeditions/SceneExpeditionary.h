#pragma once
#include "features/activities/expeditions/ExpeditionChapter.h"
#include "net/messages/Shops.pb.h"

namespace game {

/// All daily chapters at a glance: pick one at the left, then one of its stages on the road.
class SceneExpeditionary final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneExpeditionary,
                                  .skin = "Game/Expeditionary/SceneExpeditionary",
                                  .music = "scene_02home_music"};

 private:
  struct ChapterButton : Row {
    Part<Sprite> ground{this, "Ground"}, icon{this, "Icon"};
    Part<Label> name{this, "Name"}, attempts{this, "NumSprite/Label"};
  };
  struct Level : Row {
    Part<Label> name{this, "Name"};
    Part<Object> lock{this, "Lock"};
    Part<Sprite> stars{this, "Stars"};
  };

  void OnInitDone() override;
  void ShowChapters();
  void ShowLevels();
  int AttemptsIn(int chapterId) const;

  Rescycelchapter_Pb mListData;
  ExpeditionChapter chapter{this, server};
  Copies<ChapterButton> chapters{this, "PanelMove/Items"};
  Copies<Level> mLevelList{this, "PanelContent/ItemList"};
};

}  // namespace game

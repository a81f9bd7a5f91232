/*
 * Declares a scene whose widgets are members bound by path to objects in its skin, so a renamed
 * skin object has to be renamed here too.
 */
#pragma once
#include "engine/widgets/ProgressBar.h"
#include "ui/Toolkit.h"

namespace game {

/// The player's city: its level, what that adds to his incomes, and experience for gold.
class SceneCity final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneCity, .skin = "Game/City/SceneCity", .music = "scene_02home_music"};

 private:
  struct BonusRow : Row {
    Part<Label> label{this, "Label"};
    Part<Sprite> flag{this, "Flag"};
  };

  void OnInitDone() override;
  void UpdateLv();
  void UpdateExp();
  void UpdataCard();
  void AlertBuy();

  Part<Label> labelLv{this, "Texture/labelLv"}, labelExp{this, "Texture/labelExp"},
      labelExpAuto{this, "Texture/labelExpAuto"};
  Part<ProgressBar> progressExp{this, "Texture/progress"};
  Part<Object> btnUp{this, "Texture/UP"};
  // These two groups and labelCards use the same numbering, so one index reaches a card, its
  // opened state and its text.
  Parts<Object> cards{this, "Item{0}", 0, 2}, openedCards{this, "Item{0}/Opened", 0, 2};
  Parts<Label> labelCards{this, "Item{0}/Content", 0, 2};
  List<BonusRow> wrap{this, "PanelMove/Items", {.disableDragIfFits = true}};
};

}  // namespace game

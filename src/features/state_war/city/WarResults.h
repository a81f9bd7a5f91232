#pragma once
#include "battle/screens/BattleDialog.h"
#include "features/state_war/WarWidgets.h"
#include "ui/items/ItemStrip.h"

// The verdicts of the war's battles. Both show a value and its change: a city's walls and what they
// have lost, or in JingZhou the player's exploit and what he has gained.
namespace game {

class WarResult : public PanelBase {
 public:
  /// Called when the player has read it.
  std::function<void()> clickCallback;

 protected:
  static constexpr DialogSpec ResultSpec(PanelName name, const char* skin) {
    return OverBattle(name, skin, CenterScaleBigNomal, false);
  }

  void OnInitSkinDone() final;
  void ShowChange(Label& caption, Label& value, Label& change, bool isJingZhou);
};

/// Arguments: the value, its change, the `Items` won, whether the city was empty, and optionally
/// whether it was in JingZhou.
class PanelStateWarWin final : public WarResult {
 public:
  static constexpr DialogSpec spec =
      ResultSpec(PanelName::PanelStateWarWin, "Game/StateWars/PanelStateWarWin");

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Label> caption{this, "PanelContent/InfoSprite/Label"};
  Part<Label> value{this, "PanelContent/InfoSprite/Value"};
  Part<Label> change{this, "PanelContent/InfoSprite/Change"};
  Part<Object> heading{this, "PanelContent/InfoSprite/Heading"};
  Part<Object> btnStatistics{this, "PanelContent/InfoSprite/BtnStatistics"};
  ItemStrip rewards{
      this, "PanelContent/InfoSprite/Rewards", {.perLine = 5, .pivot = Pivot::Center}};
};

/// Arguments: the value, its change, and optionally whether it was in JingZhou.
class PanelStateWarFail final : public WarResult {
 public:
  static constexpr DialogSpec spec =
      ResultSpec(PanelName::PanelStateWarFail, "Game/StateWars/PanelStateWarFail");

 private:
  void OnSetArgs(const Args& args) override { ShowChange(*caption, *value, *change, args.Bool(2)); }

  Part<Label> caption{this, "PanelContent/Failure/Label"};
  Part<Label> value{this, "PanelContent/Failure/Interal"};
  Part<Label> change{this, "PanelContent/Failure/Change"};
};

}  // namespace game

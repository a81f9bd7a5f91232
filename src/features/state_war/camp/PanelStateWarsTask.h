/*
 * Declares the errand panel, which holds its own copy of the errands and shows one row for each.
 */
#pragma once
#include "features/state_war/WarWidgets.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The war's errands of the day, the claimable ones first.
class PanelStateWarsTask final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelStateWarsTask, "Game/StateWars/PanelStateWarsTask");

  /// Called after it has closed.
  std::function<void()> backADD;

 private:
  // A row has three states that Fill tells apart by the errand's butType: still to do, claimable,
  // and claimed. They differ in ground, button look and words.
  struct ItemStateWarsTask : Row {
    Part<Sprite> ground{this, "bg"};
    Part<Sprite> icon{this, "Icon"};
    Part<Label> title{this, "Title"};
    Part<Label> content{this, "Content"};
    Part<Label> progress{this, "Progress"};
    ItemStrip rewards{this, "Rewards", {.scale = 0.75f, .perLine = 3, .pivot = Pivot::Right}};
    Part<Object> button{this, "btnGet"};
    Part<Label> buttonWords{this, "btnGet/Label"};
  };

  void OnInitDone() override;
  void OnShowDone() override;
  void OnHideDone() override;
  void Fill(ItemStateWarsTask& row, const StateWarsTaskData& errand);

  // Starts as the plain list without the server's progress; each answer with progress replaces it.
  std::vector<StateWarsTaskData> errands = ListWarErrands();
  List<ItemStateWarsTask> list{this, "ScrollView/Child"};
};

}  // namespace game

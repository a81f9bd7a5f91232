#pragma once
#include "engine/widgets/PictureWidget.h"
#include "features/country_war/model/WarWeek.h"
#include "ui/Toolkit.h"

namespace game {

/// The slots of a theater: to join one during the sign-up, and to enter or watch one during the
/// war. Argument: the stage of the week.
class SceneCWIntegral final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneCWIntegral,
                                  .skin = "Game/CampWar/SceneCWIntegral",
                                  .music = "scene_02home_music",
                                  .recorder = false};

 private:
  /// One slot, and who is in it.
  struct ItemCWIntegral {
    CountryWarGameInfo info;
    int num = 0;                      // during the sign-up
    int num1 = 0, num2 = 0;           // of the theater's two countries, during the war
    std::optional<bool> isOver = {};  // known once the war has been asked for
  };

  struct ItemIntegral : Row {
    Part<PictureWidget> picture{this, "Picture"};
    Part<Label> name{this, "Name/Label"};
    Part<Label> players{this, "Label"};
    Part<Label> state{this, "state"};
    Part<Object> hadAdd{this, "HadAdd"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void SetStatus();
  void ShowSlots(bool animated);
  void ClickItemData(ItemIntegral& cell, const ItemCWIntegral& slot);
  void ClickItem(const ItemCWIntegral& slot);
  ItemCWIntegral* SlotOf(int id);

  void TakeSignUps(const Rescwgetaddgames_Pb& reply);
  void ShowJoined();
  void TimeStage();
  void SetTimeCount(int seconds);
  void TurnToWar();
  void AddBack(int newId, int oldId);

  void TakeTheater(const Rescwgettheater_Pb& reply);
  void InitFightTran(int total1, int total2);

  int curStageId = 0;
  StageTurn::Status curState = StageTurn::Running;
  std::vector<ItemCWIntegral> listData;
  int myAddWar = 0;
  country_war_theaterInfo theater;
  Countdown second{this};

  Part<Object> addStatus{this, "PanelContent/AddStatus"};
  Part<Label> labelTips{this, "PanelContent/AddStatus/LabelTips"};
  Part<Label> labelCurAdd{this, "PanelContent/AddStatus/LabelCurAdd"};
  Part<Object> fightStatus{this, "PanelContent/FightStatus"};
  Part<Label> fightTitle{this, "PanelContent/FightStatus/Title/label"};
  Part<Label> fightNumber{this, "PanelContent/FightStatus/Number"};
  Part<Label> fightTime{this, "PanelContent/FightStatus/LabelTime"};
  Part<Label> curStage{this, "PanelContent/curStage"};
  List<ItemIntegral> slots{this, "PanelMove/Warp", {.perLine = 2}};
};

}  // namespace game

/*
 * Holds the state and skin parts of a tower floor scene that is driven by server answers. Showing
 * the scene sends a request for the formation info, and `InfoPb` keeps the answer that the views
 * draw on. `OnUpdate` calls `showMemView` on each update, so guards left waiting in `showmem` can
 * be put up later, without a further event. `fight` belongs to the scene and is built with a
 * pointer to it.
 */
#pragma once
#include "battle/BattleRun.h"
#include "features/campaign/model/TowerInfo.h"
#include "features/campaign/widgets/PaintedPlace.h"
#include "ui/generals/GPreview.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The tower of the eight formations: the floor on which the player stands, with its guards.
class SceneMilitaryTactics final : public SceneBase {
 public:
  // Ties the scene type to its skin and music. The part paths below are looked up in this skin, so
  // a node renamed there has to be renamed here too.
  static constexpr SceneSpec spec{.type = SceneType::SceneMilitaryTactics,
                                  .skin = "Game/MilitaryTactics/SceneMilitaryTactics",
                                  .music = "scene_02home_music"};

 private:
  void OnInitDone() override;
  void OnShowDone() override { server.Send(Msg::Reqgeteightbattleformationinfo_Pb); }
  // Runs from the first update on, possibly before the server has answered, so it has to cope with
  // an empty `showmem`.
  void OnUpdate() override { showMemView(); }
  void ListenToServer();
  void AskReset();
  void AskSweep();
  void OpenBattle();
  void UpdateView();
  void ShowFloor(const EightBattleFormationInfo& floor);
  void showMemView();
  // The result is optional, so callers have to handle there being no current floor.
  std::optional<EightBattleFormationInfo> CurrentFloor() const;

  // Sending the request in `OnShowDone` does not wait for the answer, so code that reads this must
  // allow for null.
  std::shared_ptr<Resgeteightbattleformationinfo_Pb> InfoPb;  // null until the first answer
  /// The guards who are still to be put up: that waits while a battle hides the scene.
  std::optional<std::vector<int>> showmem;
  BattleRun fight{this};

  PaintedPlace bgPic{this, "BgPic"};
  Part<Object> allInfo{this, "AllInfo"};
  // `firstReward` is the same node that `itemViewFirstReward` fills: switching the object off
  // hides its items as well.
  Part<Object> firstReward{this, "AllInfo/FirstReward"}, firstClaimed{this, "AllInfo/FirstClaimed"};
  Part<Label> needBattleNum{this, "AllInfo/NeedBattleNumTxt"}, floorName{this, "AllInfo/CNameTxt"};
  Part<Label> floorStory{this, "AllInfo/CProTxt"}, floorNumber{this, "AllInfo/CNumTxt"};
  Part<Label> freeNum{this, "AllInfo/FreeNumTxt"}, propName{this, "AllInfo/PropTxt"};
  Part<Label> myRank{this, "AllInfo/MyRankTxt"}, myMax{this, "AllInfo/MyMaxTxt"};
  Parts<Label> topNames{this, "AllInfo/NameTxt{0}", 0, 2};
  ItemStrip itemViewFirstReward{
      this, "AllInfo/FirstReward", {.scale = 0.76f, .perLine = 3, .pivot = Pivot::Center}};
  ItemStrip itemViewNowReward{
      this, "AllInfo/NowReward", {.scale = 0.76f, .perLine = 3, .pivot = Pivot::Center}};
  Parts<Object> slots{this, "Figures/Slot{0}", 0, 4};

  GuideButton guideReset{this, BtnId::SceneMilitaryTactics_BtnReset, "AllBtn/BtnReset"};
  GuideButton guideQuick{this, BtnId::SceneMilitaryTactics_BtnQuick, "AllBtn/BtnQuick"};
  GuideButton guideRank{this, BtnId::SceneMilitaryTactics_BtnRank, "AllBtn/BtnRank"};
  GuideButton guideSkill{this, BtnId::SceneMilitaryTactics_BtnSkill, "AllBtn/BtnSkill"};
  GuideButton guideReward{this, BtnId::SceneMilitaryTactics_BtnReward, "AllBtn/BtnReward"};
  GuideButton guideBattle{this, BtnId::SceneMilitaryTactics_BtnOpenBattle, "AllBtn/BtnOpenBattle"};
};

}  // namespace game

#pragma once
#include "battle/BattleRun.h"
#include "features/campaign_map/model/BattleModel.h"
#include "features/campaign_map/run/BoxBattleMap.h"

namespace game {

/// The map of a run: walks from point to point, and has each do what it holds. Argument 0: the
/// run's `WarId`.
class SceneBattleMain final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneBattleMain,
                                  .skin = "Game/Battle/BattleMain/SceneBattleMain",
                                  .music = "scene_battle",
                                  .recorder = false};
  int crtCampId() const { return war.id; }

 private:
  // --- The walk (SceneBattleMain.cpp)
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;
  void InitMap();
  void ResetCurData();
  void Walk();
  void SetGoing(bool value);
  void SetCurPointNext();
  std::string GetDiffName() const;
  void ShowRunResult(BattleResultType type);
  void ClickBattleResultCallBack();

  // --- The auto mode
  void ClickRobot();
  void SwitchBtnRobotState(bool isOn);

  // --- The points (BattlePoints.cpp)
  void EnterPoint(PointKind kind);
  void DoSomethingByPointType(PointKind kind);
  void EntryFight();
  void OnPlayerOver(bool won);
  void checkBattleEnd();
  void AskMembersFor(PointKind list);
  void ShowRelive();
  void ReliveContinue();
  void OpenBox();
  void showNextBoxEffect();
  void ShowReward();

  BattleModel& battleModel = GetModel<BattleModel>();
  BattlewarInfo war;
  int curPointId = 0;  // 0 until a point has been read
  PointStatus curPointStatus{};
  BattleRouteInfo curBattleInfo;
  PointData battleCurPoint;
  bool atGo = false;
  bool isDead = false;                          // the general being revived had fallen
  std::optional<PointKind> isRelivePleaseBack;  // the list that the next members open
  Call dotTimer;
  BattleRun fight{this};

  Ref<BoxBattleMap> boxMap;
  Part<Object> mapPlace{this, "Map"};
  Part<Object> btnEnd{this, "GroupBtn/BtnEnd"}, btnBack{this, "GroupBtn/BtnBack"};
  Part<Sprite> btnRobot{this, "GroupBtn/BtnRobot"};
  Parts<Object> robotDots{this, "GroupBtn/BtnRobot/Dot{0}", 1, 3};
  Part<Object> stopRobot{this, "GroupBtn/StopRobot"};
  Part<Label> title{this, "GroupBtn/Title/label"};
  Part<Object> EntryPoint{this, "EnterPoint"}, effectBG{this, "EnterPoint/effectBG"};
  Part<Object> chest{this, "EnterPoint/baoxiangtexiao"},
      chestShut{this, "EnterPoint/baoxiangtexiao/baoxiang"},
      chestHint{this, "EnterPoint/baoxiangtexiao/baoxiangtishi"},
      chestOpening{this, "EnterPoint/baoxiangtexiao/baoxiangdianji"};
  GuideButton guideBack{this, BtnId::SceneBattleMain_Back, "GroupBtn/BtnBack"};
  GuideButton guideGo{this, BtnId::SceneBattleMain_Go, "GroupBtn/BtnDo"};
};

}  // namespace game

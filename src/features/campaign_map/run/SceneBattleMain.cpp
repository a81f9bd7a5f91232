/*
 * Drives a run on the campaign map as a loop. A refresh of the run data makes `ResetCurData` take
 * the last step as the current point; if that point is new, `Walk` moves the walker there, and on
 * arrival `SetCurPointNext` picks the next request, fight or dialog. The player's button and the
 * auto mode enter the loop through that same method, and `atGo` keeps both out during a walk. The
 * run data must have been read before the scene opens, as `OnSetArgs` stops without it.
 */
#include "features/campaign_map/run/SceneBattleMain.h"

#include "engine/base/WhileAlive.h"
#include "engine/skins/Skin.h"
#include "features/campaign/LogicStageTalk.h"
#include "features/campaign_map/points/PanelBattleResult.h"
#include "features/campaign_map/run/LogicBattle.h"
#include "features/campaign_map/run/LogicBattleRobot.h"

namespace game {
namespace {

constexpr TextId<3> kRunTitle{3149};
constexpr TextId kEasy{3150}, kNormal{3151}, kHard{3152}, kHell{3153};
constexpr TextId kStillWalking{3159}, kRobotStopped{3160};

// The map names its points by the last two digits of the id: 1203 and 3 both give 3.
int NumberOnMap(int pointId) { return pointId % 100; }

}  // namespace

void SceneBattleMain::OnInitDone() {
  LogicBattleRobot& robot = LogicBattleRobot::GetInstance();
  // Must come before the rest: the robot is shared by all scenes, and one left on by an earlier
  // scene would act here at once.
  robot.Registe();
  OnButton("BtnDo", [this] { atGo ? Warn(kStillWalking) : SetCurPointNext(); });
  OnButton("BtnEnd", [this] { ShowRunResult(BattleResultType::exit); });
  OnButton("BtnRobot", [this] { ClickRobot(); });
  OnButton("BtnReward", [this] { showNextBoxEffect(); });
  OnButton("BtnBack", [] {
    GetLogic<LogicBattle>().IsAuto = false;
    SwitchTo(SceneType::SceneBattle);
  });
  OnTap(stopRobot, [&robot] { robot.RobotStop(true); });

  On(robot.switchedOn, [this] { SwitchBtnRobotState(true); });
  On(robot.nextStep, [this] {
    if (!atGo) SetCurPointNext();  // the end of a walk takes the next step anyway
  });
  On(robot.stopped, [this](bool withToast) {
    SwitchBtnRobotState(false);
    if (withToast) Done(kRobotStopped);
  });

  On(battleModel.RefleshBattleInfo, [this] { ResetCurData(); });
  On(battleModel.updateCurPoint, [this](const PointData& point, bool isRandom) {
    // Stored before the check, so that the dialog of a random point also finds the new data.
    battleCurPoint = point;
    if (isRandom) return;  // the dialog of the random point goes on
    EnterPoint(point.pointType);
  });
  On(battleModel.membersRefreshed, [this] { ShowRelive(); });
  On(battleModel.reviveDone, [this] { ReliveContinue(); });
  On(battleModel.requestFailed, [this, &robot] {
    // Clearing the awaited list drops the request for members along with its backdrop. The
    // backdrop is left alone if no list was awaited, since the failure then belongs to another
    // request.
    if (std::exchange(isRelivePleaseBack, std::nullopt)) effectBG->SetActive(false);
    // A failure ends the chain of runs as well as the auto mode; otherwise the next run would
    // start by itself.
    GetLogic<LogicBattle>().IsAuto = false;
    robot.RobotStop(true);
  });
  // The auto mode is offered only for a difficulty that has been cleared. In a chain of runs it
  // also starts here, once the answer to the request in `OnShowDone` is in. `ClickRobot` is a
  // toggle, so without the check of `IsRobotOpen` a second answer would switch it off.
  On(battleModel.RefleshBattleOver, [this, &robot](const std::map<int, int>& best) {
    const WarId id = WarId::Of(war.id);
    const bool isAllowed = IsCleared(best, id.campaign, id.difficulty);
    btnRobot->GetObject().SetActive(isAllowed);
    if (isAllowed && GetLogic<LogicBattle>().IsAuto && !robot.IsRobotOpen()) ClickRobot();
  });
}

void SceneBattleMain::OnSetArgs(const Args& args) {
  // An unknown run still keeps its id, because the team and the difficulty are read from that id
  // and not from the row.
  war = Find<BattlewarInfo>(args.Int(0)).value_or(BattlewarInfo{.id = args.Int(0)});
  if (const auto campaign = Find<BattleInfo>(war.b_id)) {
    title->SetText(Text(kRunTitle, campaign->name, campaign->GetDiffLV(war.lv), GetDiffName()));
    // The map is made once; further arguments reuse it.
    if (!boxMap) {
      const Ref<Object> map =
          Skin::Make(Format("Game/Battle/BattleMain/BoxBattleMap_{0}", war.b_id), *mapPlace);
      if (map) boxMap = map->Get<BoxBattleMap>();
    }
  }
  if (!boxMap) Log::Error(Format("未设置该预设 id={0}", war.b_id));
  if (battleModel.BattleUserData().status == RunStatus::None) return Log::Error("未请求开始战役");
  GetLogic<LogicBattle>().Reqgetbattlemem();
  // The order matters: `InitMap` places the walker at `curPointId`, which `ResetCurData` sets.
  ResetCurData();
  InitMap();
}

void SceneBattleMain::OnShowDone() { GetLogic<LogicBattle>().ReqGetBattleOverInfo(); }

// --- The walk

void SceneBattleMain::InitMap() {
  std::vector<int> visited;
  for (const BattleData::Step& step : battleModel.BattleUserData().Steps())
    visited.push_back(NumberOnMap(step.point));
  std::map<int, PointKind> kinds;
  for (const BattleRouteInfo& row : BattleRouteInfoList::GetBattlePointIdByRouteId(war.routeId))
    kinds.emplace(NumberOnMap(row.p_id), row.p_type);
  // Without a map the scene goes on, but `Walk` will then fail and stop the auto mode.
  if (boxMap)
    boxMap->InitData(NumberOnMap(curPointId), visited, kinds, WarId::Of(war.id).team == 1);
}

// Reads the position from the last step and walks if it has changed. The first reading only sets
// the position: 0 to 1203 doesn't walk, 1203 to 1203 just updates the status, 1203 to 1205 walks.
// An empty list leaves everything as it was.
void SceneBattleMain::ResetCurData() {
  const std::vector<BattleData::Step> steps = battleModel.BattleUserData().Steps();
  if (steps.empty()) return Log::Warn("SceneBattleMain: 战役数据已归0-结束当前战役");
  const auto [point, status] = steps.back();
  const auto row = BattleRouteInfoList::GetBattleRouteByPointIdStep(war.routeId, point);
  if (!row) Log::Error(Format("route {0} has no point {1}", war.routeId, point));
  // A point without a row gets a default row, so nothing from the previous point is carried over.
  curBattleInfo = row.value_or(BattleRouteInfo());
  curPointStatus = status;

  const int before = std::exchange(curPointId, point);
  if (before == 0 || before == point) return;
  // A talk would hold up the auto mode, so it is skipped there. Otherwise the walk starts when the
  // talk calls back.
  if (curBattleInfo.talk < 1 || LogicBattleRobot::GetInstance().IsRobotOpen()) return Walk();
  LogicStageTalk::AddStageTalkBattle(curBattleInfo.talk, 1, true,
                                     WhileAlive(this, [this] { Walk(); }));
}

void SceneBattleMain::Walk() {
  constexpr float kStepTime = 0.5f, kRobotShare = 0.25f;
  LogicBattleRobot& robot = LogicBattleRobot::GetInstance();
  const auto arrived = [this] {
    SetGoing(false);
    SetCurPointNext();
  };
  // Each dot takes 0.5 seconds, or 0.5 * 0.25 = 0.125 in auto mode. The pace is fixed at the
  // start, so switching the mode during a walk changes only the next one.
  const float stepTime = robot.IsRobotOpen() ? kStepTime * kRobotShare : kStepTime;
  // `atGo` becomes true only if a walk has really begun. If not, `arrived` won't come to take the
  // next step, so the auto mode is stopped and the player can go on with the button.
  SetGoing(boxMap && boxMap->GoNextPoint(NumberOnMap(curPointId), stepTime, arrived));
  if (!atGo) robot.RobotStop(true);
}

// Leaving or ending the run is impossible during a walk, as both buttons are hidden until it ends.
void SceneBattleMain::SetGoing(bool value) {
  atGo = value;
  btnBack->SetActive(!value);
  btnEnd->SetActive(!value);
}

// The status of the run goes first: a finished one shows its result whatever its last point holds.
// Any other status falls through to the point. A reached road has nothing to enter and asks for
// the next step; other kinds ask to be entered, and the reply leads to `EnterPoint`. A point that
// was already entered opens again without a request, for example after coming back to the scene.
void SceneBattleMain::SetCurPointNext() {
  switch (battleModel.BattleUserData().status) {
    case RunStatus::None:
      return LogicBattleRobot::GetInstance().RobotStop(true);
    case RunStatus::Cleared:
      return ShowRunResult(BattleResultType::whup);
    case RunStatus::Left:
      return ShowRunResult(BattleResultType::edgeOut);
    case RunStatus::Failed:
      return ShowRunResult(BattleResultType::fail);
  }
  LogicBattle& logic = GetLogic<LogicBattle>();
  switch (curPointStatus) {
    case PointStatus::Reached:
      return curBattleInfo.p_type == PointKind::Road ? logic.ReqnextStep() : logic.Reqentrypoint();
    case PointStatus::Entered:
      return EnterPoint(curBattleInfo.p_type);
    case PointStatus::Done:
      return logic.ReqnextStep();
    case PointStatus::AwaitsFight:
      return EntryFight();
    case PointStatus::AwaitsRevive:
      return AskMembersFor(PointKind::Revive);
  }
}

// --- The end of a run

std::string SceneBattleMain::GetDiffName() const {
  constexpr std::array kNames{kEasy, kNormal, kHard, kHell};
  const int difficulty = WarId::Of(war.id).difficulty;
  // Difficulties count from 1, names from 0: 1 gives `kEasy`, 4 gives `kHell`, while 0 or 5 gives
  // an empty name.
  const bool isKnown = difficulty >= 1 && difficulty <= int(kNames.size());
  return isKnown ? Text(kNames[size_t(difficulty - 1)]) : "";
}

void SceneBattleMain::ShowRunResult(BattleResultType type) {
  Open<PanelBattleResult>(type, GetDiffName(), war.name, WarId::Of(war.id).team)
      .OnConfirm(*this, [this] { ClickBattleResultCallBack(); });
}

void SceneBattleMain::ClickBattleResultCallBack() {
  // Stops the robot without a toast and leaves `IsAuto` alone, which is what decides below between
  // the list of campaigns and the setup of another run.
  LogicBattleRobot::GetInstance().RobotStop(false);
  const LogicBattle& logic = GetLogic<LogicBattle>();
  if (!logic.IsAuto) return SwitchTo(SceneType::SceneBattle);
  const auto [campaign, difficulty, level] = logic.NowBattleId;
  SwitchTo(SceneType::SceneBattleSet, campaign, difficulty, level);
}

// --- The auto mode

void SceneBattleMain::ClickRobot() {
  LogicBattleRobot& robot = LogicBattleRobot::GetInstance();
  if (robot.IsRobotOpen()) {
    GetLogic<LogicBattle>().IsAuto = false;
    return robot.RobotStop(true);
  }
  robot.RobotStart();
}

void SceneBattleMain::SwitchBtnRobotState(bool isOn) {
  btnRobot->SetSpriteName(isOn ? "battle_robot_1" : "battle_robot_0");
  stopRobot->SetActive(isOn);
  const auto lightDots = [this](int count) {
    for (int dot = 0; dot < robotDots.Count(); ++dot) robotDots[dot]->SetActive(dot < count);
  };
  lightDots(0);
  // The old timer has to go first, or two would light the dots at once.
  dotTimer.Cancel();
  if (!isOn) return;
  dotTimer = Every(0, LogicBattleRobot::Pause(), [this, lightDots, lit = 0]() mutable {
    // Counts through one value more than there are dots: with three, 1, 2, 3, 0 and again 1, so
    // that all are dark once in each round.
    lit = (lit + 1) % (robotDots.Count() + 1);
    lightDots(lit);
  });
}

}  // namespace game

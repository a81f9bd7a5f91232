// What the walk scene does at each kind of point.
#include "battle/LogicPlayer.h"
#include "battle/model/units/NpcInfo.h"
#include "battle/screens/Player.h"
#include "engine/base/WhileAlive.h"
#include "engine/motion/Tween.h"
#include "features/campaign_map/points/PanelBattlePointRandom.h"
#include "features/campaign_map/points/PanelBattlePointRelive.h"
#include "features/campaign_map/points/PanelBattleResult.h"
#include "features/campaign_map/points/PanelBattleWarCardSelect.h"
#include "features/campaign_map/points/PointDialogs.h"
#include "features/campaign_map/run/LogicBattle.h"
#include "features/campaign_map/run/LogicBattleRobot.h"
#include "features/campaign_map/run/SceneBattleMain.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kGeneralRevived{3154}, kGeneralHealed{3155}, kNobodyWounded{3157},
    kChestHeldNothing{3158};
constexpr TextId<1> kSupplyRestores{3156};

constexpr double kEntryTimeSpan = 1.5, kChestStep = 0.5;

LogicBattleRobot& Robot() { return LogicBattleRobot::GetInstance(); }

// An empty result means that the kind has no entry effect; `EnterPoint` then logs this and acts
// without one.
std::string EntryEffectOf(PointKind kind) {
  using enum PointKind;
  static const std::map<PointKind, std::string> names{{FinalBattle, "zhandoudian"},
                                                      {Battle, "zhandoudian"},
                                                      {Supply, "zhandoubuji"},
                                                      {Chest, "zhanyibaoxiang"},
                                                      {Help, "yuanjun"},
                                                      {Revive, "fuhuo"},
                                                      {Exit, "tuichu"},
                                                      {Random, "suiji"}};
  return names.contains(kind) ? names.at(kind) : "";
}

}  // namespace

// Plays the effect of the kind for 1.5 seconds and then acts on the point. A missing effect skips
// the wait but not the action, so the walk cannot get stuck on it.
void SceneBattleMain::EnterPoint(PointKind kind) {
  const std::string name = EntryEffectOf(kind);
  const Ref<Object> effect = name.empty() ? Ref<Object>() : EntryPoint->Find(name);
  if (!effect) {
    Log::Error(Format("未找到前置特效 id={0},name={1}", int(kind), name));
    return DoSomethingByPointType(kind);
  }
  effectBG->SetActive(true);
  effect->SetActive(true);
  // The effect appears at double size and shrinks to its own within the first quarter of a second.
  Tween::Grow(*effect, Vector3(1), {.from = Vector3(2, 2, 1), .seconds = 0.25f, .curve = 1});
  After(kEntryTimeSpan, [this, effect, kind] {
    effect->SetActive(false);
    effectBG->SetActive(false);
    DoSomethingByPointType(kind);
  });
}

void SceneBattleMain::DoSomethingByPointType(PointKind kind) {
  switch (kind) {
    case PointKind::FinalBattle:
    case PointKind::Battle:
      return EntryFight();
    case PointKind::Supply:
    case PointKind::Revive:
      return AskMembersFor(kind);
    case PointKind::Chest:
      return OpenBox();
    case PointKind::Help:
      return void(Open<PanelBattlePointHelp>(NpcInfoList::GetNpcInfo(battleCurPoint.help)));
    case PointKind::Exit:
      Open<PanelBattlePointQuit>().quitBack =
          WhileAlive(this, [this] { ShowRunResult(BattleResultType::edgeOut); });
      return;
    case PointKind::Random:
      // The drawn kind comes back through this same method, without a second entry effect.
      Open<PanelBattlePointRandom>().randomPointBack =
          WhileAlive(this, [this](PointKind drawn) { DoSomethingByPointType(drawn); });
      return;
    default:
      return Robot().RobotStop(true);  // nothing would tell it to go on
  }
}

// --- Fights

void SceneBattleMain::EntryFight() {
  const auto point = Find<BattlemappointInfo>(curPointId);
  // Without the point there is no background for the battle. The robot is stopped, since no fight
  // will come whose end could wake it.
  if (!point) {
    Log::Error(Format("the map has no point {0} to fight at", curPointId));
    return Robot().RobotStop(true);
  }
  // In the auto mode nobody picks the cards, so the line-up is filled before the battle is set up.
  if (Robot().IsRobotOpen()) battleModel.FillLineUp();
  PlayerData battle(PlayerType::PveBattle, point->bg_id);
  battle.helperNpcList = battleModel.HelpList;
  battle.isRobotOpen = Robot().IsRobotOpen();
  // The battle asks for its line-up through this. `chosen` moves into the dialog, which calls it
  // with the records when the player confirms.
  battle.pickCards = [](const std::vector<int>& members, auto chosen) {
    Open<PanelBattleWarCardSelect>(members).battleInWarSelectBack = std::move(chosen);
  };
  // Three things are switched off: the robot flag of this battle, the repetition of the run, and
  // the robot itself.
  const auto refused = [] {
    // Otherwise the line-up would ask for the fight again as soon as it stands.
    LogicPlayer::player()->playerData.isRobotOpen = false;
    GetLogic<LogicBattle>().IsAuto = false;
    Robot().RobotStop(true);
  };
  // Runs only once the fight has started, so a refused fight does not cost the helper.
  const auto useUpHelper = [this] {
    if (const NpcInfo* helper = LogicPlayer::player()->playerData.appointHelperNpc())
      std::erase(battleModel.HelpList, helper->id);
  };
  fight.Start(std::move(battle), {.over = [this](bool won) { OnPlayerOver(won); },
                                  .broken = [this] { ShowRunResult(BattleResultType::exit); },
                                  .left = [] { Robot().RobotStop(true); },
                                  .refused = refused,
                                  .started = useUpHelper});
}

// A win leads to the check for the end of the run. A loss for which `checkCorpsDie` holds ends the
// run as failed; after any other loss the run goes on once the result is confirmed.
void SceneBattleMain::OnPlayerOver(bool won) {
  using enum BattleResultType;
  if (won) return Open<PanelBattleResult>(warWin).OnConfirm(*this, [this] { checkBattleEnd(); });
  // The members still have the life from before the fight: the dialog notes their wounds.
  if (battleModel.checkCorpsDie(LogicPlayer::player()->GetCorpsCardStatus()))
    return ShowRunResult(fail);
  Open<PanelBattleResult>(warFail).OnConfirm(*this, [] { Robot().RobotCallBack(); });
}

void SceneBattleMain::checkBattleEnd() {
  // The server's word counts: a resumed run does not know that it has entered its final battle.
  const bool battleCompl = battleModel.BattleUserData().status == RunStatus::Cleared;
  if (battleCompl) {
    Robot().RobotStop(false);
    // Put off to a later call, because this runs inside the confirmation of the result dialog that
    // has just closed.
    After(0, [this] { ShowRunResult(BattleResultType::whup); });
  } else if (Robot().IsRobotOpen()) {
    // A win that the server has not taken is refused here, and the fight can be fought again.
    GetLogic<LogicBattle>().ReqnextStep();
  }
}

// --- Supplies and revivals

void SceneBattleMain::AskMembersFor(PointKind list) {
  isRelivePleaseBack = list;
  effectBG->SetActive(true);  // no further step until they have come
  GetLogic<LogicBattle>().Reqgetbattlemem();
}

void SceneBattleMain::ShowRelive() {
  // With no request noted, a list that comes for another reason opens nothing.
  if (!isRelivePleaseBack) return;
  effectBG->SetActive(false);
  // While the dialog is still there, the note stays in place for a later call.
  if (PanelMgr::GetInstance().GetPanelExist(PanelName::PanelBattlePointRelive)) return;
  // Emptying the note makes one request open one dialog at most.
  const PointKind kind = *std::exchange(isRelivePleaseBack, std::nullopt);
  // A list of its own, so the filter below does not shorten the one in the model.
  BattleMembers members = battleModel.GetBattleMemList();
  if (kind == PointKind::Supply)
    return void(
        Open<PanelBattlePointRelive>(members, kind, Text(kSupplyRestores, curBattleInfo.get)));

  // Only those in use who lack life can be healed. Of the lives 1, 0.4 and 0 the last two stay,
  // since the fallen can be revived.
  std::erase_if(members, [](const BattleMemberData& one) { return !one.is_use || one.red >= 1; });
  if (members.empty()) {
    Open<PanelBattlePointDialog>(Text(kNobodyWounded), false);
    // No revival follows, so nothing else would tell the robot to go on.
    return LogicBattleRobot::AfterPause(*this, [] { Robot().RobotCallBack(); });
  }
  Open<PanelBattlePointRelive>(members, kind, "").reliveCallBack =
      WhileAlive(this, [this](int record, bool hadFallen) {
        if (curBattleInfo.p_type == PointKind::Supply) return;
        // Noted before the request goes out, because `ReliveContinue` chooses its message by it.
        isDead = hadFallen;
        GetLogic<LogicBattle>().UseRelive(record);
      });
}

void SceneBattleMain::ReliveContinue() {
  Done(isDead ? kGeneralRevived : kGeneralHealed);
  if (Robot().IsRobotOpen()) GetLogic<LogicBattle>().ReqnextStep();
}

// --- Chests

void SceneBattleMain::OpenBox() {
  for (Object* shown : {&*effectBG, &*chest, &*chestShut}) shown->SetActive(true);
  After(kChestStep, [this] {
    chestShut->SetActive(false);
    chestHint->SetActive(true);
    if (Robot().IsRobotOpen()) showNextBoxEffect();
  });
}

void SceneBattleMain::showNextBoxEffect() {
  chestHint->SetActive(false);
  chestOpening->SetActive(true);
  After(kChestStep, [this] {
    // The whole chest is cleared away before the rewards open, so they do not appear on top of it.
    for (Object* shown : {&*effectBG, &*chest, &*chestOpening}) shown->SetActive(false);
    ShowReward();
  });
}

void SceneBattleMain::ShowReward() {
  if (battleCurPoint.box.empty()) {
    Open<PanelBattlePointDialog>(Text(kChestHeldNothing));
  } else if (const auto rewards = ShowRewards(battleCurPoint.box)) {
    rewards->onClickTrueDelegate = [] { Robot().RobotStop(true); };
  }
  // The scene waits rather than a dialog, so the robot goes on whether the chest held something or
  // not. The reward panel is looked up only when the pause is over, since the player may have
  // closed it by then.
  LogicBattleRobot::AfterPause(*this, [] {
    if (const auto rewards = PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelCommonReward))
      rewards->Close();
    Robot().RobotCallBack();
  });
}

}  // namespace game

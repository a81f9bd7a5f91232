/*
 * Leads one battle from the line-up to its result. Begin builds the field, then StartReady,
 * ReadyFaild and StartFight exchange the step shown on top of it. These three first raise an event
 * on LogicPlayer and check IsAlive afterwards, because a listener may have ended the battle.
 * OnDecided and OnOver close the fight, and the getters read the result from the 3D fight, falling
 * back to neutral values while there is none.
 */
#include "battle/screens/Player.h"

#include "app/sound/SoundMgr.h"
#include "battle/LogicPlayer.h"
#include "battle/control/TeamController.h"
#include "battle/field/Battlefield.h"
#include "battle/field/Battlefield3D.h"
#include "battle/screens/UIReady.h"
#include "battle/screens/formation/Battlefield3DFormation.h"
#include "battle/screens/formation/UIFormation.h"
#include "battle/screens/ground/BattlefieldGround.h"
#include "battle/screens/hud/UIFighting.h"
#include "battle/unit/HpLogic.h"
#include "engine/base/WhileAlive.h"
#include "net/messages/Battle.pb.h"
#include "player/model/UserModel.h"
#include "ui/Toolkit.h"

namespace game {

// `playerData` refers into `ownData`, which is declared first and is therefore built first. The
// data is held by a shared pointer because Begin hands it to the battlefield as well.
Player::Player(PlayerData data)
    : ownData(std::make_shared<PlayerData>(std::move(data))), playerData(*ownData) {
  SetMainSkinPath("Game/Player/Player");
}

void Player::PlayMusic(const std::string& name) {
  constexpr float kFade = 1, kVolume = 0.4f;
  Service<SoundMgr>().PlayMusic(name, kFade, kVolume);
}

// --- The steps

template <class Step>
Step& Player::ShowStep(const char* name) {
  // The old step goes first, even when it is the one that asked for the change, as UIReady does
  // through StartFight.
  if (step) step->Destroy();
  step = Object::Make(name);
  step->PutUnder(*stepPlace);
  Step& shown = step->Attach<Step>(*this);
  shown.Init();
  return shown;
}

void Player::Begin() {
  battlefield = Battlefield::Make(ownData);
  bf3DF = battlefield->FightNode().Attach<Battlefield3DFormation>(*battlefield);
  bfGround = battlefield->GroundNode().Attach<BattlefieldGround>();
  bfGround->Init(playerData.sceneId);
  bf3DF->Init();
  // Local NPCs have no line-up to edit, so their battle skips the formation step.
  if (playerData.type == PlayerType::LocalNpcs) return StartReady();
  ShowStep<UIFormation>("UIFormation");
}

void Player::StartReady() {
  GetLogic<LogicPlayer>().onStartReady.Raise();
  if (IsAlive()) ShowStep<UIReady>("UIReady").ReqFight();
}

void Player::ReadyFaild() {
  LogicPlayer& logic = GetLogic<LogicPlayer>();
  logic.onReadyFaild.Raise();
  if (!IsAlive()) return;
  if (playerData.type == PlayerType::LocalNpcs) return logic.Break();  // it has no line-up to show
  ShowStep<UIFormation>("UIFormation");
}

void Player::StartFight() {
  LogicPlayer& logic = GetLogic<LogicPlayer>();
  logic.onStartFight.Raise();
  if (!IsAlive()) return;
  ResetLvRepress();
  Battlefield3D& fight = battlefield->CreateFight(logic.autoMode(), battlefield2D);
  uiFighting = ShowStep<UIFighting>("UIFighting");
  // The handler and `uiFighting`, which it uses, are in place before the battlefield starts, so an
  // early decision is not missed.
  On(fight.onDecided, [this](bool won) { OnDecided(won); });
  bfGround->StartFight(fight);
  battlefield->StartFight();
  if (!IsAlive()) return;
  // HandOver removes the figures that still bear their formation name, so it has to wait until the
  // battlefield has started the fight.
  bf3DF->HandOver();
  uiFighting->StartFight();
}

// HpLogic keeps these settings outside the battle's objects, so the previous ones are cleared
// first. A stage level other than 0 is set against the user's level; with 0 the boss bonus is
// applied instead.
void Player::ResetLvRepress() const {
  HpLogic::ClearLvRepress();
  if (const int stageLv = playerData.repressLv()) {
    HpLogic::SetLvRepress(GetModel<UserModel>().lv, stageLv);
  } else {
    HpLogic::SetLvRepressAtk(playerData.bossBonus);
  }
}

void Player::OnDecided(bool won) {
  PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelPlayerPause);
  uiFighting->ResetTimeScale();
  // A defeat is over at once, while a victory first tells its closing story and ends from the
  // callback.
  if (!won) return OnOver(false);
  playerData.TellStory(PlayerData::Story::After, WhileAlive(this, [this] { OnOver(true); }));
}

void Player::OnOver(bool won) {
  Tween::FadeTo(*stepPlace, 0);
  PlayMusic(won ? playerData.winMusic() : playerData.lostMusic());
  LogicPlayer& logic = GetLogic<LogicPlayer>();
  // Without a listener nobody takes up the outcome, so the battle stops by itself.
  if (logic.onOver.IsEmpty()) return logic.Stop();
  logic.onOver.Raise(won);
}

// Can be called before Begin, hence the checks. The time scale and the level settings would
// outlive the destroyed objects, so they are put back by hand.
void Player::Leave() {
  if (step) step->Destroy();
  if (battlefield) battlefield->Destroy();
  HpLogic::ClearLvRepress();
  Time().SetTimeScale(1);
  GetObject().Destroy();
}

// --- The result

Ref<Battlefield3D> Player::Fight() const { return battlefield ? battlefield->bf3D : nullptr; }

int Player::GetFightingStar() const {
  // The -1 also stands for a battle whose fight has not been created yet.
  return playerData.IsStarInWar() && Fight() ? Fight()->StarCount() : -1;
}

int Player::GetStar() const {
  const Ref<Battlefield3D> fight = Fight();
  if (!fight) return 0;
  // With no attackers there is no fight to rate: KingRiches gives one star if no defender is left
  // either, and other cases give 0.
  if (fight->attackers.empty()) {
    return playerData.type == PlayerType::KingRiches && GetDefendStatus().empty() ? 1 : 0;
  }
  const bool won = fight->state() == BattleState::End && !fight->countdownTimerIsComplete();
  return won ? fight->StarCount() : 0;
}

std::vector<CardStatus> Player::GetCorpsCardStatus() const {
  return Fight() ? Fight()->GetCorpsCardStatus() : std::vector<CardStatus>();
}

std::vector<CardStatus> Player::GetDefendStatus() const {
  return Fight() ? Fight()->GetDefendStatus() : std::vector<CardStatus>();
}

int Player::GetEndRound() const { return Fight() ? Fight()->round() : 0; }
int Player::GetDefenderLost() const { return Fight() ? Fight()->GetDefenderLost() : 0; }

std::vector<Statistics::PersonStatistics> Player::GetStatistics(Team team) const {
  const TeamController* side = Fight() ? Fight()->GetTeamController(team) : nullptr;
  if (!side) return {};
  return side->statistics.personStatistics();
}

// Units are written as id, health and full health: unit 83 with 6000 of 10000 becomes
// "83:6000:10000".
Endwar_Pb Player::GetEndwar_pb() const {
  const auto describe = [](const CardStatus& unit) {
    return Format("{0}:{1}:{2}", unit.id, unit.hp, unit.hpMax);
  };
  const Ref<Battlefield3D> fight = Fight();
  Endwar_Pb result;
  result.set_star(std::to_string(GetStar()));
  result.set_time(fight ? ToInt32(fight->time()) : 0);
  for (const CardStatus& unit : GetCorpsCardStatus()) result.add_atk(describe(unit));
  for (const CardStatus& unit : GetDefendStatus()) result.add_dfd(describe(unit));
  result.set_carom(fight ? fight->attackController->comboRecoder->max() : 0);
  // Rounds count from 0 inside and from 1 in the record, so the first of three is "1/3".
  result.set_overinfo(Format("{0}/{1}", GetEndRound() + 1, playerData.roundMax));
  return result;
}

}  // namespace game

/*
 * Runs the top bar of a fight and sets the scale of game time from its speed and pause buttons.
 * `Init` takes the stored settings over before it binds the handlers. From then on a click changes
 * `speed` or the pause state, and `UpdateTimeScale` turns both into one scale. `ResetTimeScale`
 * ends this for good, since nothing in the class clears `isDecided` again.
 */
#include "battle/screens/hud/FightTopBar.h"

#include "app/log/Debugger.h"
#include "battle/LogicPlayer.h"
#include "battle/control/TeamController.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BattleConstants.h"
#include "battle/screens/Player.h"

namespace game {
namespace {

constexpr TextId<2> kWaveOf{1004};

}  // namespace

void FightTopBar::Init(Player& player, Battlefield3D& fight) {
  const PlayerData& battle = player.playerData;
  const LogicPlayer& logic = GetLogic<LogicPlayer>();
  roundMax = battle.roundMax;
  InitSpeed();
  btnAuto->SetSelectedWithoutEvent(logic.autoMode());
  autoLock->SetActive(!logic.CheckAutoBtnEnable(false));
  starRow->SetActive(battle.IsStarInWar());
  SetRestTimeAndStar(0, Gstar.Count());

  // A set fight can only be skipped.
  if (battle.type == PlayerType::LocalNpcs) {
    btnSkip->SetActive(true);
    btnPause->GetObject().SetActive(false);
    btnSpeed->GetObject().SetActive(false);
    btnAuto->GetObject().SetPosition(btnSpeed->GetObject().Position());
  }

  On(PointerEvents::Of(btnSpeed->GetObject()).click, [this] { OnClickSpeed(); });
  On(PointerEvents::Of(*btnSkip).click, [&fight] { fight.Skip(); });
  On(btnAuto->onSelectedChange, [this, &fight] { OnAutoSelectedChange(fight); });
  On(btnPause->onSelectedChange, [this] { OnPauseSelectedChange(); });
  On(fight.onClockTick,
     [this, &player](int seconds) { SetRestTimeAndStar(seconds, player.GetFightingStar()); });
  On(fight.BattleEvent.RoundChange, [this, &battle](int round) {
    // With an offset of 2 and 3 rounds, round 0 reads as wave 3 of 5. `roundMax` is read at each
    // change, so a later `SetRoundMax` counts from the next round on.
    labelRound->SetText(
        Text(kWaveOf, round + battle.roundOffset + 1, roundMax + battle.roundOffset));
  });
  guideSpeed.Bind(btnSpeed->GetObject());
  guideAuto.Bind(btnAuto->GetObject());
}

void FightTopBar::SetRestTimeAndStar(int seconds, int star) {
  if (seconds < 0) Debugger::LogWarning("the rest time must be > 0!");
  // Below 0 the clock shows 00:00; 125 seconds show as 02:05.
  seconds = std::max(seconds, 0);
  labelTime->SetText(Format("{0:00}:{1:00}", seconds / 60, seconds % 60));
  for (int i = 0; i < Gstar.Count(); ++i) {
    Gstar[i]->SetSpriteName(i < star ? "label_star_3" : "label_star_4");
  }
}

// --- Time

void FightTopBar::InitSpeed() {
  const LogicPlayer& logic = GetLogic<LogicPlayer>();
  const bool isOpen = logic.CheckDoubleBtnEnable(false);
  speedLock->SetActive(!isOpen);
  // While the button is locked the fight runs at step 0, but the stored speed is left untouched.
  speed = isOpen ? logic.speed() : 0;
  UpdateTimeScale();
}

void FightTopBar::OnClickSpeed() {
  LogicPlayer& logic = GetLogic<LogicPlayer>();
  // The steps go 0, 1, 2 and back to 0. If the check for the third step fails, 1 goes straight
  // back to 0; if the one for the second fails, 0 stays 0 and nothing is stored.
  const bool goesUp = speed == 0 ? logic.CheckDoubleBtnEnable(true)
                                 : speed == 1 && logic.CheckTripleBtnEnable(false);
  const int next = goesUp ? speed + 1 : 0;
  if (std::exchange(speed, next) == next) return;
  logic.SetSpeed(speed);
  UpdateTimeScale();
}

void FightTopBar::UpdateTimeScale() {
  btnSpeed->SetSpriteName(Format("btn_39_{0}", speed + 1));
  if (isDecided) return;
  // Pause wins over any speed, and the speed returns once the button is released. `playerSpeed`
  // needs an entry for each step in use, because `at` throws outside its range.
  Time().SetTimeScale(btnPause->selected() ? 0
                                           : BattleConstants::Get().playerSpeed.at(size_t(speed)));
}

void FightTopBar::ResetTimeScale() {
  // From here on a speed click still changes the button and the stored speed, but no longer the
  // scale of 1 set below.
  isDecided = true;
  Time().SetTimeScale(1);
}

void FightTopBar::OnPauseSelectedChange() {
  if (isDecided) return btnPause->SetSelectedWithoutEvent(false);  // the result must not be dodged
  UpdateTimeScale();
  if (btnPause->selected()) Open(PanelName::PanelPlayerPause);
}

// --- Auto battle

void FightTopBar::OnAutoSelectedChange(Battlefield3D& fight) {
  LogicPlayer& logic = GetLogic<LogicPlayer>();
  const bool wanted = btnAuto->selected();
  // A refused switch is turned back without an event, which would otherwise call this handler
  // again.
  if (!logic.CheckAutoBtnEnable(true)) return btnAuto->SetSelectedWithoutEvent(!wanted);
  logic.SetAutoMode(wanted);
  fight.attackController->SetAuto(wanted);
}

}  // namespace game

/*
 * Runs a screen's battle, remembers whether it was won, and takes it off the screen again. Start
 * leads to the report; then either LeaveTo hands the closing to the result, or ClosePlayer does it
 * when the screen goes. A line-up edited on either path is reported through SetFormatFinish.
 */
#include "features/state_war/WarFight.h"

#include "app/log/Debugger.h"
#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "features/state_war/city/WarResults.h"
#include "net/messages/StateWar.pb.h"

namespace game {

void WarFight::Start(PlayerType type, int place, int city, const std::string& defender,
                     std::function<void()> report) {
  // While a battle is on the screen a new one is ignored, and its report is never called.
  if (LogicPlayer::player()) return;
  PlayerData battle(type, place);
  battle.bestKingAtkUid = defender;
  battle.cityId = city;
  const auto end = [this, report = std::move(report)](bool won) {
    // Set before the report runs, so that the report can already read IsWon.
    isWin = won;
    report();
  };
  isOn = true;
  run.Start(std::move(battle), {.over = end,
                                .broken = [end] { end(false); },
                                .edited = [this] { SetFormatFinish(); },
                                .closed = [this] { isOn = false; }});
}

void WarFight::EditLineUp() {
  constexpr int kCampGround = 2;
  run.Start({PlayerType::PveNormalSettingInStateWar, kCampGround},
            {.edited = [this] { SetFormatFinish(); }});
}

void WarFight::SetFormatFinish() {
  war.Ask(WarMsg::Requpusercorps, [](const PBCountry::Rescommon_Pb& reply) {
    if (reply.is_ok() == 1) Debugger::Log("设置完成");
  });
}

void WarFight::LeaveTo(WarResult& result) {
  // With isOn cleared, ClosePlayer no longer touches the battle. The callback is static, so it
  // works even after this object is gone.
  isOn = false;
  result.clickCallback = CloseBattle;
}

void WarFight::ClosePlayer() {
  if (isOn) CloseBattle();
}

void WarFight::CloseBattle() {
  if (LogicPlayer::player()) GetLogic<LogicPlayer>().Stop();
}

}  // namespace game

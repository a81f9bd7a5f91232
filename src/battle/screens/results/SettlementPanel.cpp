/*
 * Holds what the dialogs at the end of a battle share. OnSetArgs hands the running battle to the
 * subclass's Settle, which may send the outcome with ReportEnd; EndPlayer later closes the dialog
 * and stops the battle or starts the next. Subclasses set awaitsReply to shut the buttons made
 * with OnSettled.
 */
#include "battle/screens/results/SettlementPanel.h"

#include "battle/LogicPlayer.h"
#include "battle/model/kinds/BattleKind.h"
#include "battle/model/units/PersonModel.h"
#include "battle/screens/Player.h"
#include "engine/motion/Clips.h"
#include "net/messages/Battle.pb.h"
#include "ui/generals/GeneralFigure.h"

namespace game {

void SettlementPanel::OnInitSkinDone() {
  settings.holdsTouches = true;
  OnSettled("BtnStatistics", [] { Open(PanelName::PanelStatistics); });
}

void SettlementPanel::OnSetArgs(const Args& args) {
  const Ref<Player> battle = LogicPlayer::player();
  // The flag is set only once there is a battle, so a call without one leaves the dialog ready for
  // a later call.
  if (!battle || std::exchange(isSettled, true)) return;
  ShowVictors(battle->playerData);
  Settle(*battle, args);
}

void SettlementPanel::OnSettled(const char* button, std::function<void()> run) {
  OnButton(button, [this, run = std::move(run)] {
    if (!awaitsReply) run();
  });
}

void SettlementPanel::ReportEnd(int stageId, std::function<void(const BattleEnd*)> answered) {
  const Player& battle = *LogicPlayer::player();
  const auto report = battle.playerData.kind().end;
  // For a kind without an end hook nothing is sent, and `answered` is then not called.
  if (!report) return;
  const Endwar_Pb result = battle.GetEndwar_pb();
  EndRequest request{*this,
                     stageId,
                     result,
                     battle.GetCorpsCardStatus(),
                     battle.GetDefendStatus(),
                     std::move(answered)};
  report(request);
}

void SettlementPanel::EndPlayer(std::optional<PlayerData> again) {
  CloseImmediate();
  if (!LogicPlayer::player()) return;
  LogicPlayer& logic = GetLogic<LogicPlayer>();
  again ? logic.FightAgain(std::move(*again)) : logic.Stop();
}

void SettlementPanel::ShowFigureOver(Object& figure, ItemStrip& strip, const Items& spoils) {
  constexpr float kMiddleOfPaper = 25;
  if (spoils.empty()) return figure.SetPosition({figure.Position().x, kMiddleOfPaper, 0});
  strip.Show(spoils);
}

/// The leader and one more cheer beside the dialog, where its skin has drums for them.
void SettlementPanel::ShowVictors(const PlayerData& battle) {
  PersonModels ours = battle.attackers;
  // Stable, so the others keep their order: of A, B and leader L, a skin with two drums shows L
  // and A.
  std::ranges::stable_partition(ours, &PersonModel::isLeader);
  for (int i = 0; i < victors.Count(); ++i) {
    if (!victors[i]) continue;
    // A drum without a general is hidden, as when a lone attacker meets two drums.
    victors[i]->SetActive(i < int(ours.size()));
    if (i >= int(ours.size())) continue;
    const PersonModel& general = *ours[size_t(i)];
    const Ref<Object> figure = CreateGeneral(*general.gModelInfo, general.skin);
    if (!figure) continue;
    figure->PutUnder(*victors[i]->Find("Figure"));
    figure->Get<Clips>()->SetWrap(ActionName::Cheer, ClipWrap::Loop);
    figure->Get<Clips>()->Play(ActionName::Cheer);
  }
}

}  // namespace game

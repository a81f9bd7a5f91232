/*
 * Takes a tap on an enemy through a battle to its report and back to the field. ClickPerson notes
 * the enemy in the lane model and starts the battle. A decided battle opens PanelCountryWarResult,
 * which sends the report, shows the gains and hands them back on leaving, while a broken one is
 * reported from onBreak directly. Both ways end in onFought, and the closing of the battle raises
 * onBack.
 */
#include "features/country_war/live/LaneFight.h"

#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "engine/motion/Tween.h"
#include "features/country_war/model/WarResults.h"

namespace game {
namespace {

constexpr TextId kWaitingToRevive{3219};

constexpr int kLanePlace = 1;

// Reads the running battle, so it may be called only while LogicPlayer still has a player.
Reqcwendwar_Pb EndOfLaneFight(const std::string& soldier, int redinfo, const std::string& meminfo) {
  Reqcwendwar_Pb end;
  end.set_id(soldier);
  *end.mutable_endwar_pb() = LogicPlayer::player()->GetEndwar_pb();
  end.set_redinfo(redinfo);
  end.set_meminfo(meminfo);
  return end;
}

}  // namespace

LaneFight::LaneFight(CampWarSceneEffect& field) : field(field) {
  On(field.onPersonClicked, [this](const CWNpcData& enemy) { ClickPerson(enemy); });
}

void LaneFight::ClickPerson(const CWNpcData& enemy) {
  // One battle at a time: further taps do nothing while one exists.
  if (LogicPlayer::player()) return;
  PlayerData fight(PlayerType::Country, kLanePlace);
  fight.countryUID = enemy.record_id;
  fight.countryIsCalled = enemy.isBoss;
  // onPlayOver and onBreak read the enemy's id back from the model.
  field.model.SetCurrentNpc(fight.countryUID);
  if (isWaitingToRevive()) return Warn(kWaitingToRevive);

  // The counterpart is in resume. Returning earlier than this line, as the check for reviving
  // does, leaves the field untouched.
  field.SetSoldierFight(false);
  const auto resume = [this] {
    field.SetSoldierFight(true);
    onBack.Raise();
  };
  battle.Start(std::move(fight), {.over = [this](bool win) { onPlayOver(win); },
                                  .broken = [this] { onBreak(); },
                                  .closed = resume});
}

void LaneFight::onPlayOver(bool win) {
  // Copied now, because the handler below runs only when the dialog is closed, and the model's
  // current enemy may have changed by then.
  const std::string soldier = field.model.currentNpc();
  On(Open<PanelCountryWarResult>(win, soldier).clickCallBack,
     [=, this](int red, const Rescwendwar_Pb* gains) {
       onFought.Raise(win, gains);
       // The dialog hands over the soldier's remaining health, and below 1 he is taken off the
       // lanes.
       if (red < 1) field.model.DeadNpc(soldier, 0);
     });
}

void LaneFight::onBreak() {
  server.Send(Msg::Reqcwendwar_Pb,
              EndOfLaneFight(field.model.currentNpc(), LaneFightReport::kBrokenOff, ""));
  // An empty message and not null: listeners see a fight with zero gains, so the scene still
  // starts the wait for reviving.
  onFought.Raise(false, &Rescwendwar_Pb::default_instance());
}

// --- The result

void PanelCountryWarResult::OnInitDone() {
  OnButton("Btn", [this] { Leave(); });
  server.OnAny(Msg::Rescwendwar_Pb, [this](const Rescwendwar_Pb* gains) { ShowGains(gains); });
}

void PanelCountryWarResult::OnSetArgs(const Args& args) {
  winT->SetActive(args.Bool(0));
  lose->SetActive(!args.Bool(0));
  const Ref<Player> battle = LogicPlayer::player();
  if (!battle) return;
  const LaneFightReport report(battle->GetEndRound(), battle->GetDefendStatus());
  red = report.redinfo;
  server.Send(Msg::Reqcwendwar_Pb, EndOfLaneFight(args.Text(1), red, report.meminfo));
}

void PanelCountryWarResult::ShowGains(const Rescwendwar_Pb* gains) {
  Items gained;
  // A copy, since Leave passes the gains on long after this handler has returned.
  curResult = gains ? std::optional(*gains) : std::nullopt;
  if (gains) {
    Debugger::Log(
        Format("本次获得：金币:{0}|战魂:{1}|功勋:{2}", gains->coin(), gains->num(), gains->feat()));
    gained = {{ItemType::Coin, 1, gains->coin()},
              {ItemType::Feats, 1, gains->feat()},
              {ItemType::CountryWarSoul, 1, gains->num()}};
    // Gains of zero get no icon. If none are left, the middle is hidden and the title and button
    // move into their places for an empty dialog.
    std::erase_if(gained, [](const ItemData& item) { return item.num < 1; });
  }
  center->SetActive(!gained.empty());
  if (!gained.empty()) return items.Show(std::move(gained));
  const auto slide = [](Object& part, float y) {
    Tween::Move(part, {part.Position().x, y, part.Position().z}, {.seconds = 0.5f});
  };
  slide(*top, 30);
  slide(*btn, -100);
}

/// The battle takes its dialogs with it, so the field is told before that ends.
void PanelCountryWarResult::Leave() {
  // The pointer leads into this dialog, so it has to be raised before closing, and handlers must
  // not keep it.
  clickCallBack.Raise(red, curResult ? &*curResult : nullptr);
  CloseImmediate();
  if (LogicPlayer::player()) GetLogic<LogicPlayer>().Stop();
}

}  // namespace game

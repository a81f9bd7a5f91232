#pragma once
#include "battle/model/kinds/BattleRequests.h"
#include "battle/model/kinds/PlayerData.h"

namespace game {

/// Starts a battle for a feature and follows it, through every "fight again", until it is closed.
///
///     BattleRun fight{this};
///     PlayerData battle(PlayerType::PveNormal, stage.sceneId);
///     battle.pveStageInfo = &stage;
///     fight.Start(battle, {.over = [&stage](bool won) { BattleRun::ShowResult(won, stage.id); }});
class BattleRun {
 public:
  struct Hooks {
    /// The fight is decided. Open a result dialog here, which stops the battle when it closes.
    /// Without this hook, or once the owner is gone, the battle just closes.
    std::function<void(bool won)> over = {};
    std::function<void()> broken = {};   // given up in the pause
    std::function<void()> left = {};     // left from the line-up, without a fight
    std::function<void()> edited = {};   // the line-up was saved, or has another leader
    std::function<void()> refused = {};  // the start failed; the line-up shows again
    std::function<void()> started = {};  // the fight begins
    std::function<void()> closed = {};   // the battle has left the screen, in whatever way
  };

  explicit BattleRun(engine::Owner* owner) : following(owner) {}

  /// Does nothing while another battle is on.
  void Start(PlayerData battle, Hooks hooks);
  /// Only lets the player edit the campaign's line-up, in front of a place.
  void EditLineUp(int sceneId) { Start({PlayerType::PveNormalSetting, sceneId}, {}); }

  /// Opens the victory or the defeat dialog of a stage. `onWin` runs when the first is closed.
  static void ShowResult(bool won, int stageId,
                         std::function<void(const BattleEnd&, bool again)> onWin = {});

 private:
  engine::Listeners following;
};

}  // namespace game

#pragma once
#include "battle/model/kinds/BattleRequests.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/screens/BattleDialog.h"
#include "ui/items/ItemStrip.h"

namespace game {

class Player;

/// Base of the dialogs that end a battle. All but one have a way to the statistics, and each stops
/// the battle when it closes.
class SettlementPanel : public PanelBase {
 protected:
  static constexpr DialogSpec SpecOf(PanelName name, const char* skin) {
    return OverBattle(name, skin, Nomal, false);
  }

  /// Called once, with the battle that has ended.
  virtual void Settle(Player& battle, const Args& args) = 0;

  /// A button that takes no clicks while `awaitsReply` is set.
  void OnSettled(const char* button, std::function<void()> run);
  /// Sends the end request of the battle's kind, if it has one.
  void ReportEnd(int stageId, std::function<void(const BattleEnd*)> answered);
  /// Closes the dialog and stops the battle; `again` is fought next.
  void EndPlayer(std::optional<PlayerData> again = {});
  /// Shows the spoils below a rank or a damage, which moves to the middle when there are none.
  static void ShowFigureOver(Object& figure, ItemStrip& strip, const Items& spoils);

  bool awaitsReply = false;

 private:
  void OnInitSkinDone() override;
  void OnSetArgs(const Args& args) final;
  void ShowVictors(const PlayerData& battle);

  bool isSettled = false;
  Parts<Object> victors{this, "PanelContent/Victors/Victor{0}", 1, 2, Optional};
};

}  // namespace game

#pragma once
#include "battle/BattleRun.h"
#include "battle/screens/BattleDialog.h"
#include "features/country_war/live/CampWarSceneEffect.h"
#include "net/messages/CountryWar.pb.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The player's fights against soldiers of the lanes: from the tap until the field goes on.
class LaneFight final : public Owner {
 public:
  explicit LaneFight(CampWarSceneEffect& field);

  std::function<bool()> isWaitingToRevive;
  /// A fight was decided or broken off. The gains are null if the server has not told them.
  Event<bool, const Rescwendwar_Pb*> onFought;
  /// The battle has left the screen, in whatever way.
  Event<> onBack;

 private:
  void ClickPerson(const CWNpcData& enemy);
  void onPlayOver(bool win);
  void onBreak();

  CampWarSceneEffect& field;
  BattleRun battle{this};
  ServerLink server{this};
};

/// Reports a lane fight and shows what it has brought. Arguments: whether it was won, and the
/// soldier's record id.
class PanelCountryWarResult final : public PanelBase {
 public:
  static constexpr DialogSpec spec =
      OverBattle(PanelName::PanelCountryWarResult, "Game/CampWar/PanelCountryWarResult",
                 CenterScaleBigNomal, false);

  /// Raised when the dialog is closed: the soldier's health, and the gains or null.
  Event<int, const Rescwendwar_Pb*> clickCallBack;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowGains(const Rescwendwar_Pb* gains);
  void Leave();

  int red = 0;
  std::optional<Rescwendwar_Pb> curResult;

  Part<Object> top{this, "Top"};
  Part<Object> winT{this, "Top/Win"};
  Part<Object> lose{this, "Top/Lose"};
  Part<Object> center{this, "Center"};
  Part<Object> btn{this, "Btn"};
  ItemStrip items{this, "Center/Items", {.perLine = 5, .pivot = Pivot::Center}};
};

}  // namespace game

#pragma once
#include "player/callboard/ActivityPage.h"
#include "player/callboard/SystemNoticePage.h"
#include "player/callboard/UpdateNoticePage.h"

namespace game {

/// The board beside the gate: what the last update brought, what is going on, and what the server
/// has to say.
class PanelCallBoard final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCallBoard,
                                   .skin = "Game/User/PanelCallBoard",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  enum Tab { Update, Activity, System };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowPage(int tab);

  Tabs tabs{this, "PanelCallBoard", {"BtnUpdateNotice", "BtnActivity", "BtnSystemNotice"}};
  Part<Object> pageUpdateNotice{this, "PageUpdateNotice"};
  Part<Object> pageActivity{this, "PageActivity"};
  Part<Object> pageSystemNotice{this, "PageSystemNotice"};
  UpdateNoticePage updateNotice{this};
  ActivityPage activity{this};
  SystemNoticePage systemNotice{this};
};

}  // namespace game

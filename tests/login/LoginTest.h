#pragma once
#include "login/Screens.h"
#include "net/ServerTest.h"
#include "ui/Components.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/common/Screens.h"

namespace game {

/// The screens of the login road against a server whose answers the test lays out.
class LoginTest : public ServerTest {
 protected:
  LoginTest() {
    PutWorldTables();
    AddUiTypes(game.Types());
    AddCommonScreens(Screens::All());
    AddLoginScreens(Screens::All());
  }

  /// Lets time pass, and all answers come.
  void Pass(double seconds) {
    const double end = Time().GameTime() + seconds;
    StepUntil([&] { return Time().GameTime() >= end && WebRequest::InFlight() == 0; });
  }
};

}  // namespace game

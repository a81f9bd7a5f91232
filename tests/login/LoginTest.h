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

  /// What the server was asked under a number so far.
  template <class Body>
  std::vector<Body> Asked(int id) {
    std::vector<Body> bodies;
    for (const auto& question : web.Asked()) {
      if (HeadOf(question).id() != id) continue;
      const size_t head = std::stoul(question.Header("HEAD_LENGTH"));
      EXPECT_TRUE(Decode(std::string_view(question.body).substr(head), bodies.emplace_back()));
    }
    return bodies;
  }
};

}  // namespace game

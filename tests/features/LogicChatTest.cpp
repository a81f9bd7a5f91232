/*
 * Sends the game to the background for a chosen time and checks that a long absence ends in an
 * alert, and that confirming it logs the player out.
 */
#include "app/session/Session.h"
#include "engine/widgets/text/Label.h"
#include "features/social/LogicChat.h"
#include "support/UiTest.h"
#include "ui/common/CommonScreens.h"
#include "ui/common/WayOut.h"

namespace game {
namespace {

class LogicChatTest : public UiTest {
 protected:
  LogicChatTest() {
    // The limit is 60 seconds, and text 4220 is the one the alert has to show.
    PutBundle("ClientDB",
              {{"localization.txt", "50=确定\n4220=太久\n"},
               {"config.xml", "<r><row><name>appPauseReLogin</name><value>60</value></row></r>"}});
    PutBundle("DB", {{"lang.xml", "<lang/>"}});
    AddCommonScreens(Screens::All());
    Service<WayOut>().logOut = [this](bool autoLogin) { logOuts += autoLogin; };
    GetLogic<LogicChat>();
  }
  // The whole absence passes in one step while paused; the short steps after it give the alert
  // time to open.
  void LeaveFor(double seconds) {
    game.TellPaused(true);
    game.Step(seconds);
    game.TellPaused(false);
    game.Step(0.025, 12);
  }
  int logOuts = 0;
};

TEST_F(LogicChatTest, WhoWasAwayForLongHasToLogInAgain) {
  game.TellPaused(false);  // it was in the background already when the chat began
  // Exactly the limit is still allowed, one second more is not.
  LeaveFor(60);
  EXPECT_FALSE(PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelAlert));
  LeaveFor(61);
  const auto alert = PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelAlert);
  ASSERT_TRUE(alert);
  EXPECT_EQ(alert->skin()->Find("LabelText")->Get<Label>()->Text(), "太久");
  // The alert alone changes nothing; the logout waits for the button.
  EXPECT_EQ(logOuts, 0);
  hand.Click("PanelAlert/BtnOK");
  EXPECT_EQ(logOuts, 1);
}

}  // namespace
}  // namespace game

/*
 * Plays scripted sessions from the first screen on, logs out after each and compares what is left,
 * so that a leak shows as a growing count. A test hands its steps to Play(), which runs them as a
 * file, and then LogOut() returns the counts as one map that is compared whole. The first logout
 * sets the measure, so what one session leaves for good does not count as a leak.
 */
#include "app/session/Session.h"
#include "client/Components.h"
#include "client/Prepare.h"
#include "client/play/GameSteps.h"
#include "engine/play/Play.h"
#include "support/AppTest.h"
#include "world/Commands.h"

namespace game {
namespace {

// Linux keeps one entry in this folder for each thread of the process.
size_t Threads() {
  return size_t(std::ranges::distance(std::filesystem::directory_iterator("/proc/self/task")));
}

/// The steps that look into every feature, and end in the midst of a fight.
std::string RoundOfVisits() {
  std::ifstream doors(InSources("tests/doors.txt"));
  std::string steps;
  for (std::string door; std::getline(doors, door);) {
    // Each door is entered from SceneHome, so that a visit does not depend on where the one before
    // it ended.
    if (!door.starts_with('#')) steps += "open SceneHome\npass 0.3\n" + door + "\npass 0.5\n";
  }
  return steps + "wait UIFormation\npass 1\nclick BtnFight\nwait UIFighting\npass 5\n";
}

/// The game as it ships, played from its first screen on.
class ResetTest : public AppTest {
 protected:
  ResetTest() {
    AddComponents(game.Types());
    // This must come before the two lines below, which dereference the optional world.
    USceneMain::Begin(PrepareGame(world));
    AddWorldSteps(play, *world);
    AddGameSteps(play, *world);
  }
  void Play(const std::string& steps) {
    const std::string file = data.Path() + "/steps.play";
    // The unnamed stream closes at the end of this statement, so the steps are on disk before
    // Run() reads them.
    std::ofstream(file) << steps;
    ASSERT_TRUE(play.Run(file));
  }
  using Counts = std::map<std::string, size_t>;
  /// Logs out, which leads to that dialog, and counts what is left.
  Counts LogOut(const std::string& dialog) {
    USceneMain::Instance()->ResetLogin(true);
    Play("wait " + dialog + "\npass 2");
    return {{"objects", game.ObjectCount()},
            {"components", game.ComponentCount()},
            {"calls", game.AllCalls().Count()},
            {"subscriptions", engine::Subscription::HeldCount()},
            {"threads", Threads()}};
  }

  std::optional<LocalWorld> world;
  engine::Play play;
};

TEST_F(ResetTest, EachLogoutLeavesAsMuchAsTheOneBefore) {
  Play(R"(wait PanelAlert
          pass 0.5
          click PanelAlert/BtnOK
          wait PanelUpdateNotice
          click PanelUpdateNotice/BtnOK
          wait PanelPassportPortal
          click BtnGuestLogin
          wait PanelPassportSelect
          click PanelPassportSelect/BtnLogin
          wait PanelServerLogin
          click PanelServerLogin/BtnLogin
          wait SceneRegister
          click BtnRandomName
          pass 0.2
          click BtnCreate
          wait CountryAdd
          pass 0.5
          click BtnRandom
          wait PanelCallBoard)");
  std::vector<Counts> left;
  for (int session = 0; session < 3; ++session) {
    left.push_back(LogOut("PanelPassportSelect"));
    Play(R"(click PanelPassportSelect/BtnLogin
            wait PanelServerLogin
            click PanelServerLogin/BtnLogin
            wait PanelCallBoard
            pass 0.5)");
  }
  EXPECT_EQ(left[0], left[1]);
  EXPECT_EQ(left[1], left[2]);
}

// To run it by hand: LOGINS=20 ./test client -R ManyLogins
TEST_F(ResetTest, ManyLoginsThatVisitEveryFeatureLeaveAsMuchAsOne) {
  const char* wanted = std::getenv("LOGINS");
  const int logins = wanted ? std::stoi(wanted) : 3;
  Counts first;
  for (int login = 1; login <= logins; ++login) {
    // A failed ASSERT inside Play() leaves only Play() itself. The wrapper ends the test as well,
    // instead of counting after a broken session.
    ASSERT_NO_FATAL_FAILURE(Play("enter veteran\n" + RoundOfVisits()));
    const Counts left = LogOut("PanelPassportPortal");
    if (login == 1) first = left;
    EXPECT_EQ(left, first) << "after login " << login;
  }
}

}  // namespace
}  // namespace game

#include "app/session/Session.h"
#include "client/Components.h"
#include "client/Prepare.h"
#include "engine/play/Play.h"
#include "login/enter/Entrance.h"
#include "support/AppTest.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "world/Commands.h"

namespace game {
namespace {

/// The game as it ships, played from its first screen on.
class ResetTest : public AppTest {
 protected:
  ResetTest() {
    AddComponents(game.Types());
    USceneMain::Begin(PrepareGame(world));
    AddWorldSteps(play, *world);
    Entrance::Get().startGuide = [](bool) {};  // the steps below take the way without a tutorial
  }
  void Play(const std::string& steps) {
    const std::string file = data.Path() + "/steps.play";
    std::ofstream(file) << steps;
    ASSERT_TRUE(play.Run(file));
  }
  std::array<size_t, 3> Living() {
    return {game.ObjectCount(), game.ComponentCount(), game.AllCalls().Count()};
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
  std::vector<std::array<size_t, 3>> left;
  for (int session = 0; session < 3; ++session) {
    USceneMain::Instance()->ResetLogin(true);
    Play("wait PanelPassportSelect\npass 2");
    left.push_back(Living());
    Play(R"(click PanelPassportSelect/BtnLogin
            wait PanelServerLogin
            click PanelServerLogin/BtnLogin
            wait PanelCallBoard
            pass 0.5)");
  }
  EXPECT_EQ(left[0], left[1]);
  EXPECT_EQ(left[1], left[2]);
}

}  // namespace
}  // namespace game

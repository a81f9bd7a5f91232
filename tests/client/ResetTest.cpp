#include "app/session/Session.h"
#include "app/start/USceneMain.h"
#include "client/Components.h"
#include "client/SessionSteps.h"
#include "net/LogicBase.h"
#include "net/messages/Common.pb.h"
#include "support/AppTest.h"
#include "ui/LayerMgr.h"

namespace game {
namespace {

struct LogicFeature : LogicBase {
  LogicFeature() {
    server.On<ProtocolBuf::Rescommon_Pb>(157, [](auto&) {});
    Every(1, 1, [] {});
  }
};

class ResetTest : public AppTest {
 protected:
  ResetTest() {
    AddComponents(game.Types());
    PutWorldTables();
  }
};

TEST_F(ResetTest, EachLogoutLeavesAsMuchAsTheOneBefore) {
  AddSessionSteps();
  USceneMain& main = USceneMain::Begin({});
  std::vector<std::array<size_t, 3>> left;
  for (int session = 0; session < 3; ++session) {
    GetLogic<LogicFeature>();
    Object::Make("screen", LayerMgr::GetInstance().GetLayer(LayerType::Panel).GetObject());
    game.Step();
    main.ResetLogin(false);
    game.Step(0.025, 4);
    EXPECT_EQ(Alive<LogicFeature>(), nullptr);
    left.push_back({game.ObjectCount(), game.ComponentCount(), game.AllCalls().Count()});
  }
  EXPECT_EQ(left[0], left[1]);
  EXPECT_EQ(left[1], left[2]);
}

}  // namespace
}  // namespace game

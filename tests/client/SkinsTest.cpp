#include "client/AllScreens.h"
#include "client/Components.h"
#include "engine/skins/Skin.h"
#include "support/AppTest.h"

namespace game {
namespace {

/// All classes that skins may use are known here.
class SkinsTest : public AppTest {
 protected:
  SkinsTest() {
    AddComponents(game.Types());
    PutWorldTables();
    Debugger::Configure(false, "");  // the gallery shows unknown items on purpose
    AddScreens(Screens::All());
  }
};

TEST_F(SkinsTest, EverySkinThatShipsCanBeMade) {
  const auto paths = Skin::AllPaths();
  EXPECT_FALSE(paths.empty());
  for (const std::string& path : paths) {
    SCOPED_TRACE(path);
    const Ref<Object> made = Skin::Make(path, game.UiRoot());
    ASSERT_TRUE(made);
    game.Step();
    made->DestroyNow();
    EXPECT_EQ(TakeErrors(), std::vector<std::string>());
    EXPECT_EQ(std::exchange(warnings, {}), std::vector<std::string>()) << "resources are missing";
  }
}

}  // namespace
}  // namespace game

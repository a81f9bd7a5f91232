#pragma once
#include "engine/play/TestInput.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "net/ServerTest.h"
#include "ui/Components.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/common/CommonScreens.h"

namespace game {

/// Screens with their real skins and the world's tables, against a server whose answers the test
/// lays out. A test adds the screens of its own folder.
class ScreenTest : public ServerTest {
 protected:
  ScreenTest() {
    AddUiTypes(game.Types());
    AddCommonScreens(Screens::All());
    PutWorldTables();
  }

  /// Opens a dialog, waits for its answers and its tween, and returns its skin.
  Object& OpenScreen(PanelName name, const Args& args = {}) {
    const Ref<PanelBase> panel = PanelMgr::GetInstance().ShowPanel(name, args);
    StepUntilQuiet();
    RunUntil([&] { return panel->State() == PanelBase::STATE::Opened; }, 1);
    return *panel->skin();
  }
  /// Switches to a scene, waits for its answers, and returns its skin.
  Object& OpenScreen(SceneType type, const Args& args = {}) {
    SceneMgr::GetInstance().SwitchingScene(type, args);
    Pass(0.05);
    return *SceneMgr::GetInstance().Current()->skin();
  }
  static bool IsOpen(PanelName name) { return PanelMgr::GetInstance().GetPanelExist(name); }

  /// Lets time pass. The answers of the server take none of it.
  void Pass(double seconds) {
    for (const double end = Time().RealTime() + seconds; Time().RealTime() < end;) {
      game.Step();
      StepUntilQuiet();
      ASSERT_TRUE(Service<WebClient>().IsIdle());
    }
  }
  /// Clicks an object, or the shown one whose path ends so, and waits for what follows.
  void Click(const TestInput::Target& target) {
    hand.Click(target);
    Pass(0.4);
  }

  static std::string WordsOf(const Object& root, const std::string& path) {
    return root.Find(path)->Get<Label>()->Text();
  }
  static std::string SpriteOf(const Object& root, const std::string& path) {
    return root.Find(path)->Get<Sprite>()->SpriteName();
  }

  TestInput hand;
};

}  // namespace game

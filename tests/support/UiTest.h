#pragma once
#include "engine/play/TestInput.h"
#include "engine/widgets/PictureWidget.h"
#include "support/AppTest.h"
#include "ui/Components.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"

namespace game {

/// Screens on a fresh engine, and a hand that clicks them.
class UiTest : public AppTest {
 protected:
  UiTest() {
    AddUiTypes(game.Types());
    PanelMgr::GetInstance();
  }

  /// Gives a screen a button of its own, as a skin would.
  static Object& AddButton(Object& parent, const std::string& name, Vector3 at, int width = 100) {
    Object& button = Object::Make(name, parent);
    button.SetPosition(at);
    button.Attach<PictureWidget>().SetSize(width, 60);
    button.Attach<TapBox>();
    return button;
  }

  TestInput hand;
};

}  // namespace game

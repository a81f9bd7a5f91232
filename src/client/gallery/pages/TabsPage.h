#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Tabs, buttons that stay pressed, a button that cools down, a pane that slides.
class TabsPage final : public Row {
 protected:
  void FirstFrame() override;

 private:
  void Send();

  Tabs tabs{this, "TabsPage.rBtn", {"BtnTab1", "BtnTab2", "BtnTab3"}};
  Parts<Object> pages{this, "Page{0}", 1, 3};
  Part<Object> btnSend{this, "BtnSend"}, gain{this, "Gains/Gain"};
  Part<Label> sendWords{this, "BtnSend/Label"};
  SlidePane pane{this, "Side/Pane", {.hidden = {0, 290, 0}, .shown = {0, 0, 0}}};
  Countdown cooling{this};
};

}  // namespace game

#pragma once
#include "engine/widgets/scrolling/ScrollView.h"
#include "player/LogicNotice.h"
#include "ui/Toolkit.h"

namespace game {

/// The page of the call board with what the server tells everybody.
class SystemNoticePage {
 public:
  explicit SystemNoticePage(PanelBase* screen) : screen(screen) {}

  void Show();

 private:
  void Choose(int index);

  PanelBase* screen;
  std::vector<SystemNotice> notices;  // as listed; newer ones may come in the meantime
  List<SideItem> list{screen, "PageSystemNotice/PanelMove/Items"};
  Part<Label> title{screen, "PageSystemNotice/ContentView/Title"};
  Part<Label> content{screen, "PageSystemNotice/ContentView/Content"};
  Part<Object> link{screen, "PageSystemNotice/ContentView/Link"};
  Part<Label> linkText{screen, "PageSystemNotice/ContentView/Link/Content"};
  Part<ScrollView> view{screen, "PageSystemNotice/ContentView"};
};

}  // namespace game

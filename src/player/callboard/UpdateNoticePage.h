#pragma once
#include "engine/widgets/scrolling/ScrollView.h"
#include "ui/Toolkit.h"
#include "ui/tips/PromptDialog.h"

namespace game {

/// The page of the call board that tells what an update has brought.
class UpdateNoticePage {
 public:
  explicit UpdateNoticePage(PanelBase* screen) : screen(*screen) {}

  /// Returns whether there is nothing to show, or only what this machine has shown before.
  static bool IsSeen();

  void Show();

 private:
  Routine Load();

  PanelBase& screen;
  bool isAsked = false;  // one that failed is asked for again
  Part<Label> content{&screen, "PageUpdateNotice/ContentView/Label"};
  Part<ScrollView> view{&screen, "PageUpdateNotice/ContentView"};
  EmptyNote nothing{&screen, "PageUpdateNotice"};
};

}  // namespace game

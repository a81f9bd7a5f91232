#pragma once
#include "engine/widgets/scrolling/ScrollView.h"
#include "engine/widgets/text/Label.h"
#include "ui/PanelBase.h"

namespace game {

/// What is new in this version, shown once. Whichever way it is closed, the login follows.
class PanelUpdateNotice final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelUpdateNotice,
                                   .skin = "Game/Entry/PanelUpdateNotice",
                                   .layerType = LayerType::Tips,
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnHideDone() override;
  Routine LoadXML();

  Part<Label> label{this, "ContentView/Label"};
  Part<ScrollView> view{this, "ContentView"};
};

}  // namespace game

#pragma once
#include "app/text/GMString.h"
#include "engine/widgets/text/Label.h"
#include "ui/PanelBase.h"

namespace game {

/// Shows one text, as an event's rules.
class PanelHelpDescription final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelHelpDescription,
                                   .skin = "Game/Help/PanelHelpDescription",
                                   .layerType = LayerType::PanelUpperPlayer,
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha,
                                   .endsWithScene = true};

 private:
  void OnSetArgs(const Args& args) override { label->SetText(GMString(args.Text(0))); }

  Part<Label> label{this, "ContentView/Label"};
};

}  // namespace game

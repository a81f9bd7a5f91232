#pragma once
#include "engine/widgets/text/Label.h"
#include "ui/PanelBase.h"

namespace game {

/// Shows testers what the error log holds.
class PanelLog final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelLog,
                                   .skin = "Game/Tips/PanelLog",
                                   .layerType = LayerType::Busyness,
                                   .showStyle = Nomal,
                                   .maskStyle = None};

 private:
  void OnInitDone() override {
    labelContent->SetPlain(true);
    OnButton("BtnOK", [this] { Close(); });
  }
  void OnSetArgs(const Args& args) override { labelContent->SetText(args.Text(0)); }

  Part<Label> labelContent{this, "ContentView/Label"};
};

}  // namespace game

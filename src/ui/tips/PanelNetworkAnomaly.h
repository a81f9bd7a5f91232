#pragma once
#include "engine/widgets/Label.h"
#include "ui/PanelBase.h"

namespace game {

/// Says that the connection is lost. Its button logs out and in again; there is no other way on.
class PanelNetworkAnomaly final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelNetworkAnomaly,
                                   .skin = "Game/Tips/PanelNetworkAnomaly",
                                   .layerType = LayerType::Busyness,
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCache = true};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;  // what failed, for the error report

  Part<Object> anomaly{this, "Anomaly"};
  Part<Label> anomalyLabel{this, "Anomaly/Label"};
};

}  // namespace game

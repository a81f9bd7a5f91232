#pragma once
#include <functional>
#include <string>

#include "engine/widgets/text/Label.h"
#include "ui/PanelBase.h"

namespace game {

/// Says that the connection is lost. Its button logs out and in again. Arguments: what failed, for
/// the error report, and a `Retreat` if the session can go on without the server that is lost.
class PanelNetworkAnomaly final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelNetworkAnomaly,
                                   .skin = "Game/Tips/PanelNetworkAnomaly",
                                   .layerType = LayerType::Busyness,
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCache = true};

  struct Retreat {
    std::string words;
    std::function<void()> go;
  };

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Retreat retreat;
  bool isSessionLost = false;  // no later failure takes that back
  Part<Object> anomaly{this, "Anomaly"};
  Part<Label> anomalyLabel{this, "Anomaly/Label"};
  Part<Object> btnLogin{this, "Anomaly/BtnLogin"};
  Part<Object> btnRetreat{this, "Anomaly/BtnRetreat"};
};

}  // namespace game

#pragma once
#include "engine/widgets/scrolling/ScrollView.h"
#include "engine/widgets/text/Label.h"
#include "ui/PanelBase.h"

namespace game {

/// Asks whether there is a newer client, which the player may take or must take.
class PanelAppUpdate final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelAppUpdate,
                                   .skin = "Game/Entry/PanelAppUpdate",
                                   .layerType = LayerType::Tips,
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCloseWhenClick = false};

 private:
  void OnInitDone() override;
  void OnShowDone() override;

  Routine Ask();
  void ShowNotice(const std::string& content, bool forced);
  void NoUpdate();

  std::string url;  // where the new client is
  Part<Object> notice{this, "Notice"}, btnYes{this, "Notice/BtnYes"}, btnNo{this, "Notice/BtnNo"};
  Part<ScrollView> view{this, "Notice/ContentView"};
  Part<Label> content{this, "Notice/ContentView/Label"};
};

}  // namespace game

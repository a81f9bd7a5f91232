#pragma once
#include "engine/widgets/text/Label.h"
#include "ui/dialogs/QuestionDialog.h"

namespace game {

/// The standard message, with OK alone or with OK and Cancel. There is one: a second alert takes
/// the place of the first. Open it with `PanelMgr::Alert` or `Confirm`. A question ends with the
/// scene that it was asked over; a message stays until it has been read.
class PanelAlert final : public QuestionDialog {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelAlert,
                                   .skin = "Game/Tips/PanelAlert",
                                   .layerType = LayerType::Alert,
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false,
                                   .isCache = true};

 private:
  void OnInitDone() override;
  /// Message, caption of OK, whether OK stands alone, what OK does, what Cancel does, and whether
  /// the question stays when its scene goes.
  void OnSetArgs(const Args& args) override;

  Part<Label> label{this, "LabelText"}, labelOK{this, "BtnOK/Label"};
  Part<Object> btnOK{this, "BtnOK"}, btnCancel{this, "BtnCancel"};
};

}  // namespace game

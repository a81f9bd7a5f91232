/*
 * Declares a dialog with a single text field, whose content is read only when the player submits
 * it.
 */
#pragma once
#include "engine/widgets/text/TextInput.h"
#include "ui/Toolkit.h"

namespace game {

/// Takes the code of a gift.
class PanelGiftConvert final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelGiftConvert,
                                   .skin = "Game/User/PanelGiftConvert",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void Submit();

  // Found by its path in the skin, so the two names must agree.
  Part<TextInput> input{this, "Input"};
};

}  // namespace game

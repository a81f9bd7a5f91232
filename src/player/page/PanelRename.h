#pragma once
#include "engine/widgets/text/TextInput.h"
#include "ui/Toolkit.h"

namespace game {

/// Asks for a new name. It stays until the server has accepted one.
class PanelRename final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelRename,
                                   .skin = "Game/User/PanelRename",
                                   .maskStyle = BlackAlpha};

  /// Argument 0: the reason for the rename.
  enum Type { SameAsAnother = 1, ByChoice = 2 };

 private:
  void OnInitDone() override;
  void OnShowDone() override;
  void Submit();

  Part<TextInput> input{this, "input"};
  Part<Object> labelTtile{this, "labelTtile"};
  Part<Label> labelDesc{this, "labelDesc"}, labelDesc2{this, "labelDesc2"};
};

}  // namespace game

#pragma once
#include "ui/PanelBase.h"

namespace game {

/// Puts the caret into the first empty field of a dialog that has opened. Enter goes on to the next
/// empty one, and then presses the dialog's main button.
void BeginWriting(const PanelBase& dialog);

}  // namespace game

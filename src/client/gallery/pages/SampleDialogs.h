#pragma once

namespace game {

/// Opens the first of a row of dialogs that come in every way there is, over every kind of mask.
/// Each has a button that opens the next one above it.
void OpenSampleDialogs();

}  // namespace game

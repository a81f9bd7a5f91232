#pragma once

namespace game {

struct Options;

/// Opens the window, or a hidden one for plays. Fails when there is no display to show it on.
void OpenWindow(const Options& options);

/// Shows the player why the game cannot start, in place of its window.
void TellFailure(const char* reason);

}  // namespace game

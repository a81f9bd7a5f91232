#pragma once
#include "app/start/USceneMain.h"
#include "ui/Screens.h"

namespace game {

/// The road into the game, from the first picture to the home scene.
void AddLoginScreens(Screens& screens);

/// Sets up the channel's adapter, and the ways out of a session that lead through it. Called once,
/// at start-up.
void BeginLogin();

/// Returns what opens the first screen and the login, and what hears of the device.
USceneMain::Hooks LoginHooks();

}  // namespace game

#pragma once
#include "app/start/USceneMain.h"
#include "ui/Screens.h"

namespace game {

/// The road into the game, from the first picture to the home scene.
void AddLoginScreens(Screens& screens);

/// Once, at start-up: the channel's adapter, and the ways out of a session that lead through it.
void BeginLogin();

/// Where the client begins and a logout leads, and whom it tells of what the device does.
USceneMain::Hooks LoginHooks();

}  // namespace game

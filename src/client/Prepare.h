#pragma once
#include <optional>

#include "app/start/USceneMain.h"
#include "world/LocalWorld.h"

namespace game {

/// Registers all of the game, and answers how it begins. The servers that the client brings along
/// are started in `world` when the start-up file names them.
USceneMain::Hooks PrepareGame(std::optional<LocalWorld>& world);

}  // namespace game

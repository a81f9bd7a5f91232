#pragma once
#include "engine/objects/Object.h"

namespace game {
using namespace engine;

/// Shows on a widget how often its general was reborn; 0 shows no badge.
void SetCardRebirthIcon(Object& parent, int rebirth, Vector3 position,
                        bool noRebirthIsDestroy = false);

}  // namespace game

#pragma once
#include <string>

#include "engine/objects/Object.h"

namespace game {

using namespace engine;

struct GModelInfo;

/// The figure of a general, in the dress of a skin, with his movements and his weapons.
Ref<Object> CreateGeneral(const GModelInfo& model, int skin = 0);

/// Gives a figure other movements and weapons; a weapon without a name stays as it is.
Object& CreateGeneral(Object& figure, const std::string& movements, const std::string& weapon1,
                      const std::string& weapon2);

}  // namespace game

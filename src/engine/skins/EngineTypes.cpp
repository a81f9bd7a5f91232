#include "engine/skins/EngineTypes.h"

namespace engine {

void AddEngineTypes(ComponentTypes& types) {}

}  // namespace engine

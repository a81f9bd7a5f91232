#pragma once
#include <string>

#include "engine/objects/Object.h"

namespace engine {

/// Finds what a play calls by name: an object's name or the end of its path. Of several it returns
/// the one that is drawn in front. Empty if no such object is shown.
Ref<Object> SeekShown(const std::string& name);

/// What to say of a name that nothing shown has: that it is hidden, or is not there at all.
std::string WhyNotShown(const std::string& name);

}  // namespace engine

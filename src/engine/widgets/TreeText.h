#pragma once
#include <string>

#include "engine/objects/Object.h"

namespace engine {

/// An object and all below it as text, one a line, for whoever looks for a fault: names, places,
/// sizes, and what labels and sprites show. Hidden ones stand in brackets.
std::string TreeText(const Object& object);

/// The same for everything that there is.
std::string TreeText();

}  // namespace engine

#pragma once
#include <string>

namespace game {

/// A text that was written for a web page, with its line breaks and blanks as labels know them.
std::string GMString(std::string text);

}  // namespace game

#pragma once
#include <string>
#include <string_view>

namespace game::world {

/// What the client has scrambled for the web platform; "" when it is no such text. The key travels
/// along: 32 characters strewn into the text.
std::string Unscrambled(std::string_view text);

}  // namespace game::world

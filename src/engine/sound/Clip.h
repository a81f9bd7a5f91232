#pragma once
#include <string_view>

namespace engine {

/// Returns the seconds that an Ogg Vorbis file plays, read from its first and last page. Returns 0
/// for any other file.
double OggLength(std::string_view bytes);

}  // namespace engine

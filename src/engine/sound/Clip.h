#pragma once
#include <string_view>

namespace engine {

/// Seconds that an Ogg Vorbis file plays, read from its first and last page; 0 when it is none.
double OggLength(std::string_view bytes);

}  // namespace engine

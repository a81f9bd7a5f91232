/*
 * Divides the sample count of an Ogg Vorbis file's last page by the rate in its first header.
 */
#include "engine/sound/Clip.h"

#include <cstring>

namespace engine {
namespace {

// The format and this client's machines both put the lowest byte first.
template <class T>
T NumberAt(std::string_view bytes, size_t at) {
  T number = 0;
  if (at + sizeof number <= bytes.size()) std::memcpy(&number, bytes.data() + at, sizeof number);
  return number;
}

}  // namespace

double OggLength(std::string_view bytes) {
  constexpr std::string_view kPage = "OggS", kVorbis = "\1vorbis";
  const size_t head = bytes.find(kVorbis);
  const size_t last = bytes.rfind(kPage);
  // A header that is not found gives npos, which also exceeds 100.
  if (!bytes.starts_with(kPage) || head > 100 || last == bytes.npos) return 0;
  const auto rate = NumberAt<uint32_t>(bytes, head + kVorbis.size() + 5);
  const auto samples = NumberAt<int64_t>(bytes, last + 6);
  // 441000 samples at a rate of 44100 make 10 seconds.
  return rate > 0 && samples > 0 ? double(samples) / rate : 0;
}

}  // namespace engine

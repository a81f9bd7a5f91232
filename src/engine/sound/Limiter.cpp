#include "engine/sound/Limiter.h"

namespace engine {
namespace {

constexpr float kRecovers = 1.0f / 8820;  // a sample; most of it in a fifth of a second
constexpr float kFades = 1.0f / 11025;    // a sample; a quarter of a second

}  // namespace

void Limiter::Run(std::span<float> samples) {
  const float target = audible ? 1 : 0;
  for (size_t i = 0; i + 1 < samples.size(); i += 2) {
    float &left = samples[i], &right = samples[i + 1];
    const float peak = std::max(std::abs(left), std::abs(right));
    held += (1 - held) * kRecovers;
    if (peak * held > kLoudest) held = kLoudest / peak;
    faded = std::clamp(target, faded - kFades, faded + kFades);
    left *= held * faded;
    right *= held * faded;
  }
}

}  // namespace engine

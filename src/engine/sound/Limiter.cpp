#include "engine/sound/Limiter.h"

namespace engine {
namespace {

constexpr float kRecovers = 1.0f / 8820;  // a sample; most of it in a fifth of a second
constexpr float kFades = 1.0f / 11025;    // a sample; a quarter of a second
constexpr size_t kSmoothed = 882;         // samples after a cut; a fiftieth of a second

}  // namespace

/// Lets the sound go on from where the wave would have been, and from there come back to what is
/// played now.
void Limiter::Smooth(std::span<float> samples) {
  if (samples.size() < 4) return;
  const bool mayBeCut = blocksToCut > 0;
  if (mayBeCut) {
    --blocksToCut;
    sinceCut = 0;
  }
  for (size_t i = 0; i < sides.size(); ++i) {
    Side& side = sides[i];
    if (mayBeCut) side.jump = 2 * side.last - side.before - samples[i];
    for (size_t k = sinceCut, at = i; k < kSmoothed && at < samples.size(); ++k, at += 2)
      samples[at] += side.jump * (1 + std::cos(float(M_PI) * float(k) / kSmoothed)) / 2;
    side.before = samples[samples.size() - 4 + i];
    side.last = samples[samples.size() - 2 + i];
  }
  if (sinceCut < kSmoothed) sinceCut += samples.size() / 2;
}

void Limiter::Run(std::span<float> samples) {
  Smooth(samples);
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

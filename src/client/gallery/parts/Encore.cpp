#include "client/gallery/parts/Encore.h"

#include "engine/motion/Clips.h"

namespace game {

using namespace engine;

void Encore::Created() {
  constexpr double kPause = 0.8;
  Start([this]() -> Routine {
    const Ref<Clips> clips = Get<Clips>();
    while (clips->Wrap(clip) != ClipWrap::Loop) {
      co_await Until([clips] { return !clips->IsPlaying(); });
      co_await Seconds(kPause);
      clips->Play(clip, 0);
    }
  });
}

}  // namespace game

/*
 * Advances the listed glides once a frame; `Go` lists a glide at most once, and it leaves the list
 * when its `Advance` returns false or its owner is gone.
 */
#include "engine/widgets/scrolling/Glide.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"

namespace engine {

void Glide::Go(Component& self) {
  auto& runs = Service<Glides>().runs;
  // A glide that calls this from its own `Advance` is still listed, so only returning true keeps
  // it going.
  const bool runsAlready =
      std::ranges::any_of(runs, [&](const auto& run) { return run.glide == this; });
  if (!runsAlready) runs.push_back({self, this});
}

Glides::Glides() {
  Engine::Get().At(Phase::Motion, [this] { Advance(); });
}

bool Glides::AreSomeMoving() const {
  return std::ranges::any_of(runs, [](const Run& run) {
    return run.glide && run.owner && run.owner->IsEnabledAndActive();
  });
}

void Glides::Advance() {
  const double seconds = Time().UnscaledFrameTime();
  const size_t count = runs.size();  // what starts meanwhile waits for the next frame
  for (size_t i = 0; i < count; ++i) {
    // A copy, since `Advance` may add runs and so move the vector's storage.
    const Run run = runs[i];
    if (!run.owner || !run.owner->IsEnabledAndActive()) continue;
    bool goesOn = false;
    Guarded([&] { goesOn = run.glide->Advance(seconds); }, [&] { return run.owner->Describe(); });
    if (!goesOn) runs[i].glide = nullptr;
  }
  std::erase_if(runs, [](const Run& run) { return !run.glide || !run.owner; });
}

}  // namespace engine

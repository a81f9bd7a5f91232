#pragma once
#include <vector>

#include "engine/motion/Tweens.h"
#include "engine/objects/Engine.h"

namespace engine {

/// Moves on all components of a type that are on and active, once a frame by the game's time, after
/// the tweens.
template <class T>
class Advancing {
 public:
  Advancing() {
    Service<Tweens>();
    Engine::Get().At(Phase::Motion, [this] {
      const float passed = Time().FrameTime();
      for (T* one : all) one->Advance(passed);
    });
  }
  static void Add(T& one) { Service<Advancing>().all.push_back(&one); }
  static void Remove(T& one) { std::erase(Service<Advancing>().all, &one); }

 private:
  std::vector<T*> all;
};

}  // namespace engine

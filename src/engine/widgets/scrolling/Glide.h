#pragma once
#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

class Component;

/// The length of a frame as springs and momentum count it.
inline float WholeMilliseconds(double seconds) {
  return float(std::round(std::clamp(seconds, 0.0, 1.0) * 1000));
}

/// Something that moves by itself until it comes to rest: a panel on its spring, a coasting list.
class Glide {
 public:
  virtual ~Glide() = default;

 protected:
  /// Calls `Advance` each frame from the next one on, until it returns false. It stands still while
  /// its object is hidden.
  void Go(Component& self);

 private:
  friend class Glides;
  virtual bool Advance(double seconds) = 0;  // real time
};

/// Moves all glides once a frame, after the tweens.
class Glides {
 public:
  Glides();
  /// Returns whether a visible one is on its way.
  bool AreSomeMoving() const;

 private:
  friend class Glide;
  struct Run {
    Ref<Component> owner;
    Glide* glide = nullptr;
  };
  void Advance();
  std::vector<Run> runs;
};

}  // namespace engine

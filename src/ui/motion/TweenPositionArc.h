#pragma once
#include "engine/objects/Component.h"

namespace game {
using namespace engine;

/// Throws its object along an arc from one thing to another within a second, where it vanishes.
/// Whoever adds it says from where and to what.
class TweenPositionArc final : public Component {
 public:
  Ref<Object> from, to;

 protected:
  void FirstFrame() override;
  void Frame() override;

 private:
  void Fly();
  void Vanish();

  float bulge = 0, lean = 0;  // no two arcs are the same
  float flown = 0;            // seconds
  bool isFlying = false;
};

}  // namespace game

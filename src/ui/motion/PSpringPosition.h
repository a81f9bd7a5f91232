#pragma once
#include <functional>

#include "engine/objects/Component.h"

namespace game {
using namespace engine;

/// Draws an object to a place as if on a spring, and tells when it has arrived.
class PSpringPosition final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

  /// Sends an object to a local position. A spring that is under way takes over the new goal.
  static PSpringPosition& Begin(Object& object, Vector3 goal, float strength = 10);
  /// Puts an object in its place at once, where no spring draws it away again.
  static void PutDown(Object& object, Vector3 place);

  Vector3 target{0};
  float strength = 10;
  bool worldSpace = false;       // the goal is a place in the world
  bool ignoreTimeScale = false;  // goes on while a battle is paused
  std::function<void(PSpringPosition&)> onFinished;

 protected:
  void Frame() override;

 private:
  float nearEnough = 0;  // squared distance at which it has arrived; 0 = not yet known
};

}  // namespace game

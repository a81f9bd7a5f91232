#pragma once
#include "battle/model/Alarm.h"
#include "engine/objects/Component.h"

namespace game {

/// Ends a plain effect after so many seconds of game time.
class AniOnce final : public Component {
 public:
  /// Without `returnGO` the object is destroyed instead of going back to the pool.
  explicit AniOnce(float length, bool returnGO = true);

  void DestroyGameObject();
  void DestroyComponent() { Destroy(); }
  void Pause();
  void Unpause();

 private:
  bool returnGO;
  Alarm endTimer;
};

}  // namespace game

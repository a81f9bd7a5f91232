/*
 * Gives an effect's object back to the pool or destroys it once its time is up; pausing stops that
 * countdown along with what lies below the object.
 */
#include "battle/field/AniOnce.h"

#include "battle/field/BattlePool.h"
#include "engine/motion/Particles.h"

namespace game {

AniOnce::AniOnce(float length, bool returnGO) : returnGO(returnGO) {
  endTimer.Set(length, [this] { DestroyGameObject(); });
}

void AniOnce::DestroyGameObject() {
  if (!IsAlive()) return;
  returnGO ? BattlePool::Return(GetObject()) : GetObject().Destroy();
}

void AniOnce::Pause() {
  endTimer.Pause();
  PauseBelow(GetObject());
}

void AniOnce::Unpause() {
  endTimer.Unpause();
  GoOnBelow(GetObject());
}

}  // namespace game

/*
 * Flies a borrowed effect object to the target and applies the shooter's attack when the flight
 * ends. While in the air it is registered with the shooter's `actionAttack`, and `Remove` takes it
 * off that list before the object returns to the pool.
 */
#include "battle/unit/Missile.h"

#include "battle/field/Battlefield3D.h"
#include "battle/motions/Tracking.h"

namespace game {

void Missile::Shoot(Person& actor, Person& target, const MissileInfo& row) {
  Object& object = actor.battle.pool.BorrowEffect(actor.personModel.SkinEffect(row.path),
                                                  actor.personAttachments.GetProjectilePoint());
  object.SetRenderLayer(actor.GetObject().RenderLayer());
  object.Attach<Missile>(actor, target, row.speed);
  actor.battle.PlaySound(row.snd);
}

Missile::Missile(Person& actor, Person& target, float speed)
    : actor(actor), target(target), speed(speed) {}

void Missile::Created() {
  ani = GetObject().Attach<AniStraightTrackPerson>(
      AniStraightTrackPerson::Settings{GetObject().Position(), &target, speed});
  On(ani->AniEvent.End, [this] {
    // Lands the attack before `Remove` gives the object back.
    actor.actionAttack.CreateAffect(target);
    Remove();
  });
  actor.actionAttack.AddMissile(*this);
}

void Missile::Pause() {
  if (ani) ani->Pause();
}

void Missile::Unpause() {
  if (ani) ani->Unpause();
}

void Missile::Remove() {
  // A second call does nothing, so the object is not returned twice.
  if (!IsAlive()) return;
  actor.actionAttack.RemoveMissile(*this);
  BattlePool::Return(GetObject());
}

}  // namespace game

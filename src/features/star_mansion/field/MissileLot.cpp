/*
 * Flies a pooled effect from the shooter's projectile point towards the middle of the target's
 * height, until it passes the target's x.
 */
#include "features/star_mansion/field/MissileLot.h"

#include "battle/field/BattlePool.h"
#include "features/star_mansion/field/BattlefieldLot3D.h"

namespace game {

MissileLot& MissileLot::Shoot(PersonLot& actor, PersonLot& target, const MissileInfo& row) {
  Object& object = actor.battle.pool.BorrowEffect(actor.personLotModel->SkinEffect(row.path),
                                                  actor.personLotAttachments.GetProjectilePoint());
  // A shot fired in a close-up is thus drawn in it.
  object.SetRenderLayer(actor.GetObject().RenderLayer());
  return object.Attach<MissileLot>(target, row.speed);
}

MissileLot::MissileLot(PersonLot& target, float speed) : target(target), speed(speed) {}

void MissileLot::Place() {
  // Once the target is gone, the last course and x still hold.
  if (!target) return;
  targetX = target->x();
  speedV3 = Aim(target->position() + Vector3(0, target->figure().height / 2, 0)) * speed;
}

void MissileLot::Start() {
  if (!target || target->destroyed()) return OnEnd();
  Place();
  On(target->PersonEvent.Move, [this] { Place(); });
  AniBase::Start();
}

void MissileLot::Step(float seconds) {
  if (ended()) return;
  const float prevX = x();
  GetObject().SetPosition(GetObject().Position() + speedV3 * seconds);
  // Compares x before and after the step, so a fast missile cannot skip its goal. One without
  // speed would never arrive, and ends at once.
  if (Reached(prevX, targetX, x()) || speed <= 0) OnEnd();
}

}  // namespace game

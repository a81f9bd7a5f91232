/*
 * Runs one fighter of the star boss battle: every frame it may pick a target, walk to it and, on
 * the attacking side, strike when its cooldown is full. Frame calls Decide, which reads the
 * model's state and hands the work to the idle, move and attack actions. Distances are measured
 * along x alone. Init brings up the idle motion and the shadow, and Destroy ends everything once.
 * Effects are borrowed from the battle's pool, hung at attachment points and found again by name.
 */
#include "features/star_mansion/field/PersonLot.h"

#include "app/tools/RandomTool.h"
#include "battle/field/AniOnce.h"
#include "battle/field/BattlePool.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Tween.h"
#include "features/star_mansion/field/BattlefieldLot3D.h"

namespace game {

// The attack speed is read from the member because `model` has been moved from by then. Members
// are set in the order of their declaration, so personLotModel must stay declared above attackCD
// and actionAttack, which read it.
PersonLot::PersonLot(BattlefieldLot3D& battle, std::shared_ptr<PersonLotModel> model,
                     Object& object)
    : battle(battle),
      personLotModel(std::move(model)),
      personLotAttachments(object.GetOrAttach<PersonAttachments>()),
      clips(object.GetOrAttach<Clips>()),
      attackCD(personLotModel->attackSpeed()) {}

void PersonLot::Init() {
  actionIdle.Idle();
  personLotAttachments.Init();
  personLotAttachments.CreateShadow(radius());
}

void PersonLot::Destroy() {
  // The flag goes up first, so a second call, even from a listener of the event raised below, does
  // nothing, and dead() is already true while the actions end.
  if (std::exchange(isRemoved, true)) return;
  SetEnabled(false);
  actionAttack.Destroy();
  actionDie.Destroy();
  actionIdle.ClearNext();
  actionMove.MoveComplete();
  personLotAttachments.SetEnabled(false);
  clips.Stop();
  target = nullptr;
  PersonEvent.Destroy.Raise();
}

// --- What it does

void PersonLot::Frame() {
  if (isPaused) return;
  attackCD.Update();
  // Attackers decide from the start. Defenders wait until the battle marks them active, which
  // Decide asks for once an attacker has its target in reach.
  if (team() == Team::Attack || battle.defenderActive()) Decide();
  actionMove.Update();
}

void PersonLot::Decide() {
  if (state() == PersonState::Move) {
    // On the move the target is chosen anew each frame, so it turns to whoever has become the
    // nearest.
    SetAttackTarget(FindNearestEnemy());
    return actionMove.Move(target);
  }
  if (state() != PersonState::Idle) return;
  // This only takes the new target; walking or striking waits for a later frame.
  if (!target || target->dead()) return SetAttackTarget(FindNearestEnemy());
  if (!Reaches(*target)) return actionMove.Move(target);
  if (team() != Team::Attack) return;
  battle.ActiveDefender();
  if (attackCD.full()) actionAttack.Attack();
}

void PersonLot::SetPaused(bool value) {
  if (std::exchange(isPaused, value) == value) return;
  value ? actionIdle.nextActionTimer.Pause() : actionIdle.nextActionTimer.Unpause();
  value ? personLotAttachments.Pause() : personLotAttachments.Unpause();
  actionAttack.SetPaused(value);
  clips.SetPaused(value);
}

// --- Where it stands

bool PersonLot::faceRight() const {
  const float forward = (GetObject().Rotation() * Vector3(0, 0, 1)).x;
  return forward == 0 ? team() == Team::Attack : forward > 0;
}

void PersonLot::Face(Vector3 point) {
  // Levelling the height keeps the figure upright, and its own position is left out because it
  // gives no direction to look in.
  point.y = position().y;
  if (!SamePoint(point, position())) GetObject().LookAt(battle.GetObject().ToWorld(point), true);
}

float PersonLot::DistanceToPersonLot(const PersonLot& other, bool itsRadiusCounts) const {
  // The other unit is asked, so the radius that counts is its own. From x 0 to a unit at x 10 with
  // radius 2 this gives 8, or 10 without the radius; an attackDistance of 8 is then enough for
  // Reaches.
  return other.DistanceToPt(x(), itsRadiusCounts);
}

float PersonLot::DistanceToPt(float pointX, bool ownRadiusCounts) const {
  return std::max(std::abs(x() - pointX) - (ownRadiusCounts ? radius() : 0), 0.f);
}

bool PersonLot::Reaches(const PersonLot& other) const {
  return DistanceToPersonLot(other, true) <= personLotModel->attackDistance;
}

// --- Other units

void PersonLot::SetAttackTarget(Ref<PersonLot> value) {
  if (std::exchange(target, value) != value && value) Face(value->position());
}

Ref<PersonLot> PersonLot::FindNearestEnemy() const {
  Ref<PersonLot> nearest;
  for (const Ref<PersonLot>& enemy : battle.TeamOf(OtherTeam(team()))) {
    if (enemy->dead()) continue;
    // The strict comparison keeps the earlier unit on a tie. If all enemies are dead, the result
    // is null.
    if (!nearest || DistanceToPersonLot(*enemy, true) < DistanceToPersonLot(*nearest, true)) {
      nearest = enemy;
    }
  }
  return nearest;
}

PersonLots PersonLot::GetPersonLotsBySide(Side side, bool excludeDied) const {
  if (side == Side::All) return battle.GetPersonLotsAll(excludeDied);
  return battle.GetPersonLotsByTeam(side == Side::Self ? team() : OtherTeam(team()), excludeDied);
}

PersonLots PersonLot::GetPersonLotsAround(Side side, bool excludeDied, float range) const {
  PersonLots units = GetPersonLotsBySide(side, excludeDied);
  std::erase_if(units, [&](const Ref<PersonLot>& unit) {
    // Measured to the centre of the other unit, unlike Reaches, and a unit exactly at `range` is
    // kept.
    return unit.Get() == this || DistanceToPersonLot(*unit, false) > range;
  });
  return units;
}

Ref<PersonLot> PersonLot::GetRandomPersonLotAround(Side side, bool excludeDied, float range,
                                                   const PersonLots& excluded) const {
  PersonLots units = GetPersonLotsAround(side, excludeDied, range);
  for (const Ref<PersonLot>& unit : excluded) std::erase(units, unit);
  return RandomTool::GetRandom(units);
}

// --- What is seen of it

Ref<Object> PersonLot::PointOf(const EffectInfo& effect) const {
  // The cast turns a negative number into a huge one, so this one test refuses both ends of the
  // range.
  if (size_t(effect.attachment) >= PersonAttachments::kPoints) return nullptr;
  return personLotAttachments.At(AttachmentDef(effect.attachment));
}

Ref<Object> PersonLot::BorrowFor(const EffectInfo& effect) {
  const std::string path = personLotModel->SkinEffect(effect.path);
  const Ref<Object> point = PointOf(effect);
  if (!point) {
    Debugger::LogError(Format("添加特效时，特效不存在，path={0}", path));
    return nullptr;
  }
  Object& object = battle.pool.BorrowGameObject(EffectInfo::GetEffectName(path), *point);
  // The borrowed object may come from a skin's path but is named after the plain one, which is the
  // name RemoveEffectFromBody looks for.
  object.SetName(EffectInfo::GetEffectName(effect.path));
  object.SetRenderLayer(GetObject().RenderLayer());
  if (effect.length != -1) object.Attach<AniOnce>(effect.length);
  return object;
}

void PersonLot::AddEffectToBattle(const EffectInfo& effect, bool inFront) {
  const Ref<Object> object = BorrowFor(effect);
  if (!object) return;
  const Vector3 point = personLotAttachments.GetBattlePoint(AttachmentDef(effect.attachment));
  // Moved from the attachment point to the battlefield, so it no longer follows the figure.
  object->PutUnder(battle.GetObject(), point - Vector3(0, 0, inFront ? radius() : 0));
  object->SetRenderLayer(GetObject().RenderLayer());
}

void PersonLot::AddEffectToBody(const EffectInfo& effect) { BorrowFor(effect); }

void PersonLot::RemoveEffectFromBody(const EffectInfo& effect) {
  const Ref<Object> point = PointOf(effect);
  if (!point) {
    return Debugger::LogError(Format("删除特效时，挂点不存在，gModel={0},attachment={1},path={2}",
                                     figure().id, effect.attachment, effect.path));
  }
  for (const Ref<Object>& hung : point->Children()) {
    // Stops at the first match, so an effect added twice needs two calls, and the loop does not go
    // on over children after one was given back.
    if (hung->Name() == EffectInfo::GetEffectName(effect.path)) return BattlePool::Return(hung);
  }
}

void PersonLot::FadeOut(bool destroy) {
  constexpr float kAlphaPerSecond = 0.5f;
  Object& object = GetObject();
  const auto end = [&object, destroy] { destroy ? object.Destroy() : object.SetActive(false); };
  if (!object.IsActive()) return end();
  // The time follows from the present alpha to keep the pace even: 1 takes 2 seconds, 0.4 takes
  // 0.8.
  Tween::FadeTo(object, 0,
                {.seconds = object.Alpha() / kAlphaPerSecond, .finished = end, .onGameTime = true});
}

void PersonLot::StopFadeOut() {
  // The tween must go first, or it would keep lowering the alpha that is restored below.
  if (const Ref<Tween> fade = Tween::Find(GetObject(), TweenKind::Alpha)) fade->Destroy();
  GetObject().SetAlpha(1);
}

void PersonLot::SetLayer(int layer) {
  GetObject().SetRenderLayer(layer);
  if (const Ref<Object> ground = personLotAttachments.At(AttachmentDef::UnderFeet)) {
    ground->SetRenderLayer(layer);
  }
}

}  // namespace game

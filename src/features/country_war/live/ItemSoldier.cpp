/*
 * Drives one figure along its road as a small state machine. InitParam must come before InitState,
 * which works out the starting point from the route and times stored there. ActionMgr reads mState
 * and starts either a walk, which comes back to it through Run and RunFinish, or an attack, where
 * Atk places him and Anim keeps booking its own next blow. TargetDisActive and FightBack change
 * the state from outside and hand over to ActionMgr. LateFrame moves the label along during walks.
 */
#include "features/country_war/live/ItemSoldier.h"

#include <numbers>

#include "engine/motion/Tween.h"
#include "engine/objects/Engine.h"

namespace game {
namespace {

// The way from the field to the labels, in pixels: a unit along the road, one across it, and how
// far above the feet a label hangs.
constexpr float kPixelsAlong = 100, Interval = 70, Delay = 122, bossAdd = 54;
constexpr float kTowerFront = 1, kHomeFront = 1.5f;
constexpr float kFlattening = 0.55f;  // of a tower's half circle: attackers keep to their road
/// The arc before a home, from the middle of the building. Its gate and the faces stay free.
constexpr Vector2 kArc[ItemSoldier::kSiegePlaces] = {
    {1.15f, -1.5f}, {1.45f, 0.45f}, {1.9f, -1.35f}, {2, 0}, {2.5f, -0.7f}};

}  // namespace

void ItemSoldier::InitParam(const Route& way, const LaneRules& rules, int64_t elapsed,
                            int64_t secondsLeft) {
  route = way;
  timeToTarget = rules.move_to_small_time;
  // Never negative, so the second walk gets no time below zero even if the table's two times are
  // in the wrong order.
  timeToEnd = std::max(rules.move_to_big_time - rules.move_to_small_time, 0);
  timeStart = int(std::clamp<int64_t>(elapsed, 0, rules.move_to_big_time));
  // The share of the first walk that is done when he can be attacked, as an x. With begin 0,
  // target 10 and times of 3 out of 30 seconds this is 1. The difference carries its sign, so it
  // also holds for walks toward smaller x.
  showTopX = route.begin.x +
             float(rules.npc_can_atk_time) / float(timeToTarget) * (route.target.x - route.begin.x);
  mIsBoss = secondsLeft > 0;
  if (!mIsBoss) return;
  // The state changes first, because delBack may destroy him and nothing of his may be touched
  // afterwards.
  const auto leave = [this] {
    mState = Gone;
    if (delBack) delBack();
  };
  After(double(secondsLeft), leave, CallClock::Real);
}

void ItemSoldier::InitState(bool hasTarget) {
  // Past this check some walking time is left, so ActionMgr gets a positive duration. Whoever is
  // later than that starts before a building, even if his time would put him between the two.
  if (timeStart >= timeToTarget) return FightBack(hasTarget);
  targetIsHave = hasTarget;
  const float walked =
      std::abs((route.target.x - route.begin.x) * float(timeStart) / float(timeToTarget));
  GetObject().SetPosition({route.begin.x + Heading() * (0.5f + walked), 0,
                           route.begin.z + Random().Float(-0.7f, 0.7f)});
  mState = ToTower;
  ActionMgr();
}

void ItemSoldier::TargetDisActive() {
  targetIsHave = false;
  if (mState == AtTower) ActionMgr();
}

void ItemSoldier::FightBack(bool hasTarget) {
  // The old walk has to go first: it would pull him away from the place that Atk gives him.
  if (const auto walk = Tween::Find(GetObject(), TweenKind::Position)) walk->Destroy();
  isMoving = false;
  targetIsHave = hasTarget;
  mState = hasTarget ? AtTower : AtHome;
  ActionMgr();
}

void ItemSoldier::ActionMgr() {
  // A fallen tower sends him on from here. This is why TargetDisActive needs to do no more than
  // clear the flag and call.
  if (mState == AtTower && !targetIsHave) mState = ToHome;
  if (mState == ToTower) {
    Run({route.target.x - Heading() * kTowerFront, 0, GetObject().Position().z},
        timeToTarget - timeStart);
  } else if (mState == ToHome) {
    Run({route.end.x - Heading() * kHomeFront, 0, route.end.z + Random().Float(-1, 1)}, timeToEnd);
  } else if (mState == AtTower || mState == AtHome) {
    Atk();
  }
}

// --- Walking

void ItemSoldier::Run(Vector3 to, int seconds) {
  isMoving = true;
  ShowFigure(true);
  // Anim books itself again and again. Without this the next blow would break into the running
  // clip.
  nextBlow.Cancel();
  DoAnim("run");
  GetObject().SetEuler({0, Heading() * 90, 0});
  Tween::Move(GetObject(), to, {.seconds = float(seconds), .finished = [this] { RunFinish(); }});
}

void ItemSoldier::RunFinish() {
  isMoving = false;
  if (mState != ToTower && mState != ToHome) return;
  // After the first walk he attacks if the tower still stands and otherwise walks on at once,
  // without a call to runBack.
  mState = mState == ToHome ? AtHome : targetIsHave ? AtTower : ToHome;
  if (mState != ToHome && runBack) runBack();
  // runBack may have destroyed him.
  if (IsAlive()) ActionMgr();
}

// --- Attacking

void ItemSoldier::Atk() {
  // Before a home he is hidden at place 0 for now, until TakeSiegePlace gives him a real one and
  // shows him.
  siegePlace.reset();
  GetObject().SetPosition(mState == AtTower ? PlaceAtTower() : PlaceInArc(0));
  ShowFigure(mState == AtTower);
  GetObject().SetEuler({0, Heading() * 90, 0});
  ResetTopPosition();
  nextBlow = After(Random().Float(0.1f, 0.8f), [this] { Anim(); });
}

void ItemSoldier::Anim() {
  DoAnim("attack");
  nextBlow = After(Random().Float(0.1f, 0.8f), [this] { Anim(); });
}

/// Attackers stand on a half circle on their own side of the tower.
Vector3 ItemSoldier::PlaceAtTower() const {
  // The absolute cosine folds the full circle onto his own side. At distance 1.2, angle pi puts
  // him 1.2 before the tower, and half pi puts him level with it, 0.66 to the side.
  const float distance = Random().Float(1, 1.4f);
  const float angle = Random().Float(0, 2 * std::numbers::pi_v<float>);
  return {route.target.x - Heading() * std::abs(std::cos(angle) * distance), 0,
          route.target.z + std::sin(angle) * distance * kFlattening};
}

Vector3 ItemSoldier::PlaceInArc(int place) const {
  const Vector2 away = kArc[place];
  return {route.end.x - Heading() * away.x, 0, route.end.z + away.y};
}

void ItemSoldier::TakeSiegePlace(int place) {
  siegePlace = place;
  GetObject().SetPosition(PlaceInArc(place));
  ShowFigure(true);
  ResetTopPosition();
}

void ItemSoldier::ShowFigure(bool shown) {
  for (const Ref<Object>& part : GetObject().Children()) part->SetActive(shown);
}

void ItemSoldier::DoAnim(const char* clip) {
  if (const Ref<Clips> mAnim = Get<Clips>()) mAnim->CrossFade(clip);
}

// --- The label

void ItemSoldier::LateFrame() {
  if (isMoving) ResetTopPosition();
}

void ItemSoldier::ResetTopPosition() {
  const Vector3 at = GetObject().Position();
  // Multiplying by the heading makes one test serve both directions. Walking left with showTopX 5,
  // he is past it at x 3, as (3 - 5) * -1 is 2.
  if (!topTran || (at.x - showTopX) * Heading() < 0) return;
  topTran->SetActive(true);
  // Depth on the field becomes height on the screen. A soldier at x 2, z 0.5 has his label at 200,
  // 157, and a boss at 200, 211.
  topTran->SetPosition({at.x * kPixelsAlong, at.z * Interval + Delay + (mIsBoss ? bossAdd : 0), 0});
}

void ItemSoldier::SetFightEffect(int seconds) {
  const Ref<Object> fightEff = topTran ? topTran->Find("fight") : nullptr;
  if (!fightEff) return;
  fightEff->SetActive(seconds >= 1);
  if (seconds < 1) return markEnd.Cancel();
  if (!markEnd.IsPending())
    markEnd = After(
        seconds, [this] { SetFightEffect(0); }, CallClock::Real);
}

}  // namespace game

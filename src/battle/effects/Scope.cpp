/*
 * Keeps track of what a cast or buff starts, so that it can be paused and undone as a whole. Timed
 * calls go to `timers`, motions are registered by `Own`, and whatever else must be undone becomes
 * a `Holding` through `AtEnd`. At the end `Silence` comes first and `ReleaseAll` after it, as in
 * `BuffExecuter::Destroy`.
 */
#include "battle/effects/Scope.h"

namespace game {

void Scope::Pause() {
  timers.SetPaused(true);
  for (const Ref<AniBase>& motion : motions) {
    if (motion) motion->Pause();
  }
}

void Scope::Unpause() {
  timers.SetPaused(false);
  for (const Ref<AniBase>& motion : motions) {
    if (motion) motion->Unpause();
  }
}

// --- Time

Wait Scope::After(float seconds, std::function<void()> run) {
  return timers.After(seconds, std::move(run));
}

Wait Scope::NowOrAfter(float seconds, std::function<void()> run) {
  // Only exactly 0 runs at once; `After` with 0 would wait a frame.
  if (seconds != 0) return After(seconds, std::move(run));
  if (IsAlive()) run();
  return {};
}

Wait Scope::Every(float interval, std::function<void()> run) {
  return timers.Every(interval, std::move(run));
}

Wait Scope::EachFrame(std::function<void(float)> step) {
  return Every(0, [step = std::move(step)] { step(Time().FrameTime()); });
}

Wait Scope::Repeat(int count, float interval, std::function<void(int)> tick,
                   std::function<void()> done) {
  return timers.Repeat(count, interval, std::move(tick), std::move(done));
}

Wait Scope::Series(int count, float interval, std::function<void(int)> tick,
                   std::function<void()> done) {
  // A count of 3 ticks 0 here, then `Repeat` ticks twice and its 0 and 1 are passed on as 1 and 2.
  // With 1 or less only this tick comes, and `done` follows at once.
  if (IsAlive()) tick(0);
  const auto later = [tick = std::move(tick)](int number) { tick(number + 1); };
  return Repeat(std::max(count, 1) - 1, interval, later, std::move(done));
}

// --- What is given back

Holding Scope::AtEnd(std::function<void()> undo) {
  Holding holding(std::move(undo));
  // Copies of a holding share one undo, so those that callers have released are recognised and
  // dropped here.
  std::erase_if(holdings, [](const Holding& one) { return !one.IsHeld(); });
  // After the end the undo runs immediately, so the thing to be undone must be done before this
  // call.
  IsAlive() ? holdings.push_back(holding) : holding.Release();
  return holding;
}

Holding Scope::HoldOn(Person& unit, std::vector<Condition> conditions) {
  if (!IsAlive()) return {};
  // Raising one may end this very scope, so they are registered only when all are raised.
  for (const Condition condition : conditions) unit.personModel.AddCount(condition, 1);
  // If raising a condition ended the scope, this lowers them all again at once. The unit is held
  // by reference and must outlive the holding.
  return AtEnd([&unit, conditions = std::move(conditions)] {
    for (const Condition condition : conditions) unit.personModel.AddCount(condition, -1);
  });
}

Holding Scope::Keep(Ref<Object> effect) {
  if (!effect) return {};
  const Ref<Loan> loan = effect->Get<Loan>();
  // An effect without a loan is destroyed instead of returned. Both undos check their reference,
  // since the effect may be gone by then.
  if (!loan) return AtEnd([effect] { effect ? effect->Destroy() : void(); });
  return AtEnd([loan] { loan ? loan->Return() : void(); });
}

void Scope::ReleaseAll() {
  // Both lists are emptied before anything in them is released, so a nested call finds nothing to
  // release twice.
  for (const Ref<AniBase>& motion : std::exchange(motions, {})) {
    if (motion) motion->Remove();
  }
  std::vector<Holding> held = std::exchange(holdings, {});
  std::for_each(held.rbegin(), held.rend(), [](Holding& one) { one.Release(); });
}

// --- Effects and motions

Ref<Object> Scope::ShowOn(Person& unit, const EffectInfo& effect) {
  return effect.path.empty() || unit.destroyed() ? nullptr : unit.AddEffectToBody(effect);
}

Ref<Object> Scope::ShowAt(Person& unit, const EffectInfo& effect, bool inFront) {
  return effect.path.empty() || unit.destroyed() ? nullptr
                                                 : unit.AddEffectToBattle(effect, inFront);
}

Object& Scope::Unseen() const { return Object::Make("Unseen", bf3D.pool.stage); }

AniOnceFixedTime& Scope::PlayOnBody(Person& unit, EffectInfo effect, float affectTime) {
  // The motion takes over the length, and the effect gets -1 in its place.
  const float length = std::exchange(effect.length, -1);
  const Ref<Object> shown = ShowOn(unit, effect);
  // With nothing to show, an unseen object carries the motion, so its callbacks still come.
  auto& motion = PlayOn<AniOnceFixedTime>(shown ? *shown : Unseen(), {&unit, length, affectTime});
  // The effect goes with the figure, and whoever waits for its end would wait for ever.
  motion.On(unit.PersonEvent.Destroy, [&motion] { motion.OnEnd(); });
  return motion;
}

AniBase& Scope::Own(AniBase& motion) {
  motion.holder = this;
  std::erase(motions, nullptr);
  motions.emplace_back(motion);
  if (paused()) motion.Pause();
  // Registered first and removed here, so a motion started after the end does not stay.
  if (!IsAlive()) motion.Remove();
  return motion;
}

void Scope::LetMotionsRunOut() {
  // Emptying the list keeps `ReleaseAll` from removing them. Paused ones are set going, as this
  // scope no longer reaches them.
  for (const Ref<AniBase>& motion : std::exchange(motions, {})) {
    if (motion) motion->Unpause();
  }
}

int Scope::MotionsUnderWay() const {
  return int(std::ranges::count_if(motions, [](const auto& one) { return one && !one->ended(); }));
}

}  // namespace game

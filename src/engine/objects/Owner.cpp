#include "engine/objects/Owner.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"

namespace engine {

Call Owner::After(double seconds, std::function<void()> run, CallClock clock) {
  return Engine::Get().AllCalls().Add(*this, seconds, 0, false, clock, std::move(run));
}

Call Owner::Every(double first, double period, std::function<void()> run, CallClock clock) {
  return Engine::Get().AllCalls().Add(*this, first, period, true, clock, std::move(run));
}

RoutineHandle Owner::Start(std::function<Routine()> make) {
  if (MayRunRoutines()) return Engine::Get().AllRoutines().Start(*this, std::move(make));
  Log::Warn("no routine starts on " + Describe() + ", which is not active");
  return {};
}

void Owner::StopRoutines() {
  if (hasRoutines) Engine::Get().AllRoutines().StopAll(*this);
}

void Owner::Retire() {
  if (!IsAlive()) return;
  if (Engine::Exists()) StopRoutines();
  EndReferences();
}

}  // namespace engine

/*
 * Moves a panel towards a goal by a share of the remaining way each frame and calls `finished` on
 * arrival. `Begin` starts or retargets the object's spring and lists it as a glide. Stopping only
 * clears `running`; the next step then drops the spring without calling the handler.
 */
#include "engine/widgets/scrolling/PanelSpring.h"

#include "engine/base/Log.h"
#include "engine/widgets/scrolling/ScrollView.h"

namespace engine {

PanelSpring& PanelSpring::Begin(Object& panel, Vector3 goal, float strength,
                                std::function<void()> finished) {
  auto& spring = panel.GetOrAttach<PanelSpring>();
  spring.goal = goal;
  spring.strength = strength;
  spring.finished = std::move(finished);
  spring.running = true;
  spring.Go(spring);
  return spring;
}

void PanelSpring::Stop(Object& panel) {
  if (const Ref<PanelSpring> spring = panel.Get<PanelSpring>()) spring->Stop();
}

bool PanelSpring::IsRunning(const Object& panel) {
  const Ref<PanelSpring> spring = panel.Get<PanelSpring>();
  return spring && spring->IsRunning();
}

Vector3 PanelSpring::RestingPlace(const Object& panel) {
  return IsRunning(panel) ? panel.Get<PanelSpring>()->goal : panel.Position();
}

// Each millisecond leaves 1 - strength / 1000 of the way: at strength 10, 100 ms leave 0.99^100 =
// 0.37, so 0.63 is done.
float PanelSpring::PartOfWay(float strength, double seconds) {
  return 1 - std::pow(1 - 0.001f * strength, WholeMilliseconds(seconds));
}

bool PanelSpring::Advance(double seconds) {
  if (!running) return false;
  constexpr float kArrived = 0.01f;  // squared distance
  const Vector3 before = GetObject().Position();
  Vector3 now = before + (goal - before) * PartOfWay(strength, seconds);
  const Vector3 left = goal - now;
  // Shares of a remainder might not reach the goal exactly, so from less than 0.1 away it jumps
  // there.
  if (glm::dot(left, left) < kArrived) now = goal;
  MovePanel(GetObject(), now);
  if (now != goal) return true;
  running = false;
  // Taken out first, so that a handler which calls `Begin` can store a new one.
  if (const auto handler = std::exchange(finished, {})) handler();
  return running;  // the handler may have started it again
}

void MovePanel(Object& object, Vector3 to) {
  const Vector2 way(to - object.Position());
  object.SetPosition(to);
  if (const Ref<Panel> panel = object.Get<Panel>()) panel->SetClipOffset(panel->ClipOffset() - way);
  if (const Ref<ScrollView> view = object.Get<ScrollView>()) view->WasMoved();
}

}  // namespace engine

#include "ui/motion/PSpringPosition.h"

#include "engine/objects/Engine.h"
#include "engine/widgets/scrolling/PanelSpring.h"

namespace game {
namespace {

// Parts of the squared distance to go at which the object has arrived.
constexpr float kNearInWorld = 0.001f;
constexpr float kNear = 0.00001f;

}  // namespace

void PSpringPosition::DescribeFields(engine::Fields& fields) {
  fields.Add("target", &PSpringPosition::target)
      .Add("strength", &PSpringPosition::strength)
      .Add("worldSpace", &PSpringPosition::worldSpace)
      .Add("ignoreTimeScale", &PSpringPosition::ignoreTimeScale);
}

PSpringPosition& PSpringPosition::Begin(Object& object, Vector3 goal, float strength) {
  auto& spring = object.GetOrAttach<PSpringPosition>();
  spring.target = goal;
  spring.strength = strength;
  spring.onFinished = nullptr;
  if (!spring.IsEnabled()) {
    spring.nearEnough = 0;
    spring.SetEnabled(true);
  }
  return spring;
}

void PSpringPosition::PutDown(Object& object, Vector3 place) {
  if (const auto spring = object.Get<PSpringPosition>()) spring->SetEnabled(false);
  object.SetPosition(place);
}

void PSpringPosition::Frame() {
  Object& object = GetObject();
  const Vector3 before = worldSpace ? object.WorldPosition() : object.Position();
  const Vector3 way = target - before;
  if (nearEnough == 0) nearEnough = glm::dot(way, way) * (worldSpace ? kNearInWorld : kNear);

  const float seconds = ignoreTimeScale ? Time().UnscaledFrameTime() : Time().FrameTime();
  Vector3 now = before + way * PanelSpring::PartOfWay(strength, seconds);
  const Vector3 left = target - now;
  const bool arrived = glm::dot(left, left) <= nearEnough;
  if (arrived) now = target;
  worldSpace ? object.SetWorldPosition(now) : object.SetPosition(now);
  if (!arrived) return;
  SetEnabled(false);  // first, since the handler may send it on its way again
  if (const auto handler = std::exchange(onFinished, nullptr)) handler(*this);
}

}  // namespace game

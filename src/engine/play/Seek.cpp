#include "engine/play/Seek.h"

#include "engine/draw/Drawing.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Panel.h"

namespace engine {
namespace {

bool IsCalled(const Object& object, const std::string& name) {
  if (!name.ends_with(object.Name())) return false;  // quick, since whole trees are searched
  const std::string path = object.Path();
  return path.ends_with(name) &&
         (path.size() == name.size() || path[path.size() - name.size() - 1] == '/');
}

std::vector<Ref<Object>> AllCalled(const std::string& name) {
  std::vector<Ref<Object>> all;
  for (const Ref<Object>& top : Engine::Get().Tops()) {
    if (IsCalled(*top, name)) all.push_back(top);
    for (const Ref<Object>& object : top->Descendants()) {
      if (IsCalled(*object, name)) all.push_back(object);
    }
  }
  return all;
}

/// Returns whether its middle lies in the window and in the region that its panel shows.
bool IsInSight(const Widget& widget) {
  const Ref<Panel> panel = widget.GetPanel();
  if (!panel) return true;
  const Rect rect = widget.LocalRect();
  const Vector3 middle =
      widget.GetObject().ToWorld({rect.x + rect.width / 2, rect.y + rect.height / 2, 0});
  const auto corners = panel->WorldCorners();
  const Vector3 low = glm::min(corners[0], corners[2]), high = glm::max(corners[0], corners[2]);
  return middle.x >= low.x && middle.x <= high.x && middle.y >= low.y && middle.y <= high.y;
}

/// Returns whether a player would rather mean the first: what is in sight goes before what lies in
/// front.
bool IsMeantBefore(const Object& a, const Object& b) {
  const Ref<Widget> here = a.FirstBelow<Widget>(), there = b.FirstBelow<Widget>();
  if (!here || !there) return !there;
  const bool seen = IsInSight(*here);
  return seen == IsInSight(*there) ? Service<Drawing>().IsOver(*here, *there) : seen;
}

}  // namespace

Ref<Object> SeekShown(const std::string& name) {
  std::vector<Ref<Object>> shown;
  for (const Ref<Object>& top : Engine::Get().Tops()) {
    top->VisitActive([&](Object& object) {
      if (IsCalled(object, name)) shown.emplace_back(&object);
      return true;
    });
  }
  Ref<Object> meant;
  for (const Ref<Object>& object : shown) {
    if (!meant || IsMeantBefore(*object, *meant)) meant = object;
  }
  return meant;
}

std::string WhyNotShown(const std::string& name) {
  const auto all = AllCalled(name);
  if (all.empty()) return "there is no " + name;
  const Object* at = all.front().Get();
  while (at->Parent() && at->IsActive()) at = at->Parent().Get();
  return name + " is hidden with " + at->Path();
}

}  // namespace engine

#include "engine/play/Seek.h"

#include "engine/draw/Drawing.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Widget.h"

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

}  // namespace

Ref<Object> SeekShown(const std::string& name) {
  Ref<Object> front;
  for (const Ref<Object>& object : AllCalled(name)) {
    if (!object->IsActiveInTree()) continue;
    const Ref<Widget> here = object->FirstBelow<Widget>();
    const Ref<Widget> best = front ? front->FirstBelow<Widget>() : nullptr;
    if (!best || (here && Service<Drawing>().IsOver(*here, *best))) front = object;
  }
  return front;
}

std::string WhyNotShown(const std::string& name) {
  const auto all = AllCalled(name);
  if (all.empty()) return "there is no " + name;
  const Object* at = all.front().Get();
  while (at->Parent() && at->IsActive()) at = at->Parent().Get();
  return name + " is hidden with " + at->Path();
}

}  // namespace engine

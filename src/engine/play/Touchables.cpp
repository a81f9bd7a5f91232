#include "engine/play/Touchables.h"

#include "engine/input/Pointer.h"
#include "engine/play/TestInput.h"

namespace engine {
namespace {

void CollectTouchables(const Object& parent, const std::string& above,
                       std::vector<Touchable>& all) {
  std::map<std::string, int> namesakes;
  for (const Ref<Object>& child : parent.Children()) {
    const int number = ++namesakes[child->Name()];
    if (!child->IsActiveInTree()) continue;
    std::string path = above + child->Name();
    if (number > 1) path += "#" + std::to_string(number);
    const Ref<TapBox> box = child->Get<TapBox>();
    if (box && box->IsEnabled()) all.push_back({path, child});
    CollectTouchables(*child, path + "/", all);
  }
}

}  // namespace

std::optional<Vector2> Touchable::Spot() const {
  try {
    return TestInput::SpotOf(object);
  } catch (const CannotTouch&) {
    return {};
  }
}

std::vector<Touchable> TouchablesBelow(const Object& root) {
  std::vector<Touchable> all;
  CollectTouchables(root, "", all);
  return all;
}

}  // namespace engine

#include "ui/lists/Row.h"

#include "engine/widgets/Arrangement.h"

namespace game {

std::string Row::PartOwnerName() const {
  const Ref<Object> parent = GetObject().Parent();
  return "a row of " + (parent ? parent->Path() : "no list");
}

std::vector<Ref<Object>> FillUp(Object& parent, int count) {
  const Ref<Object> model = parent.Child(0);
  if (!model || parent.ChildCount() >= count) return parent.Children();
  while (parent.ChildCount() < count) model->Copy();
  return parent.Children();
}

void LayOutAgain(Object& parent) {
  if (const Ref<Arrangement> layout = parent.Get<Arrangement>()) layout->LayOut();
}

}  // namespace game

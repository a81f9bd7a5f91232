/*
 * Stacks by what is really visible below each child, so it waits while its own object is hidden.
 */
#include "engine/widgets/layout/Table.h"

namespace engine {

void Table::DescribeFields(Fields& fields) {
  Arrangement::DescribeFields(fields);
  fields.Add("gap", &Table::gap);
}

void Table::Place(const std::vector<Ref<Object>>& cells) {
  if (!GetObject().IsActiveInTree()) return LayOutLater();
  float top = 0;
  for (const Ref<Object>& one : cells) {
    const auto bounds = Widget::BoundsBelow(*one, GetObject());
    if (!bounds) continue;  // nothing to be seen takes no room
    const Vector3 at = one->Position();
    // Brings the upper edge to `top`: at -50, a child at 10 reaching up to 30 goes to -70.
    one->SetPosition({0, top + at.y - bounds->high.y, at.z});
    top -= bounds->Size().y + gap;
  }
  ShiftToPivot(cells, {0, std::max(-top - gap, 0.0f)});
}

}  // namespace engine

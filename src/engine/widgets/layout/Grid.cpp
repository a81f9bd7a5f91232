/*
 * Numbers the cells along lines, turns that into columns and rows by the order, and finally shifts
 * the whole block to the pivot.
 */
#include "engine/widgets/layout/Grid.h"

namespace engine {

void Grid::DescribeFields(Fields& fields) {
  Arrangement::DescribeFields(fields);
  fields.Add("cellSize", &Grid::cellSize).Add("perLine", &Grid::perLine).Add("order", &Grid::order);
}

void Grid::Place(const std::vector<Ref<Object>>& cells) {
  const int count = int(cells.size());
  // At least 1, as it is a divisor.
  const int length = perLine > 0 ? perLine : std::max(count, 1);
  const bool rows = order == GridOrder::RowsFirst;
  for (int i = 0; i < count; ++i) {
    const int inLine = i % length, line = i / length;
    const Vector2 cell = rows ? Vector2(inLine, line) : Vector2(line, inLine);
    const float depth = cells[size_t(i)]->Position().z;
    cells[size_t(i)]->SetPosition({cell.x * cellSize.x, -cell.y * cellSize.y, depth});
  }
  // Measured between the middles of the outer cells, where the children stand.
  const int last = std::max(count - 1, 0);
  // Five cells at three per line reach 2 steps along and 1 across: 200x100 with cells of 100.
  const Vector2 reach(std::min(last, length - 1), last / length);
  ShiftToPivot(cells, (rows ? reach : Vector2(reach.y, reach.x)) * cellSize);
}

}  // namespace engine

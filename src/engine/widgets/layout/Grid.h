#pragma once
#include "engine/widgets/layout/Arrangement.h"

namespace engine {

enum class GridOrder { RowsFirst, ColumnsFirst };
template <>
struct EnumNames<GridOrder> {
  static constexpr std::string_view names[] = {"RowsFirst", "ColumnsFirst"};
};

/// Puts children into equal cells, line by line.
class Grid : public Arrangement {
 public:
  static void DescribeFields(Fields& fields);

  Vector2 cellSize{100, 100};
  int perLine = 0;                         // cells in a line; 0 = all in one
  GridOrder order = GridOrder::RowsFirst;  // lines run to the right, or down

 protected:
  void Place(const std::vector<Ref<Object>>& cells) override;
};

}  // namespace engine

#pragma once
#include "player/model/PropWarehouseModel.h"

namespace game {

/// The pages of the warehouse, in the order of its tabs.
enum class BagTab { All, Props, Treasure, Equipment, Stone };

/// What a click on a record does: show it, or choose it for something that is done to many at once.
enum class BagMode { Browse = 0, Sell = 1, Open = 2, Decompose = 3, Reset = 5 };

/// The records on a page of the warehouse as they are shown: of its kinds, and only such as the
/// mode can do something with; the best of each kind first, stones by what they raise.
PropRecords BagView(const PropRecords& all, BagTab tab, BagMode mode);

/// What one unit of a record is sold for on a page; 0 when nobody buys it.
int UnitPrice(const PropModel& record, BagTab tab);

/// The records that are chosen for a batch, by the lines in which they were picked.
class BagChoices {
 public:
  bool Has(int record) const;
  bool HasLine(int line) const;  // whether something in the line is chosen
  void Add(int line, int record);
  void Remove(int record);
  void Clear() { lines.clear(); }

  /// Line by line, as the lines were first picked in, each in the order of its picks.
  std::vector<int> All() const;
  /// The first pick of each line that has any.
  std::vector<int> FirstOfLines() const;

 private:
  struct Line {
    int index;
    std::vector<int> records;
  };
  std::vector<Line> lines;
};

}  // namespace game

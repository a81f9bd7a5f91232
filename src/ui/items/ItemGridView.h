#pragma once
#include "app/text/ItemData.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "ui/items/LogicItem.h"
#include "ui/lists/Copies.h"

namespace game {

/// A grid of items that makes its own cells. `LogicItem::CreateItemGridView` makes one.
class ItemGridView final : public Row {
 public:
  void Init(Items items, ItemGridOptions options);

  void ResetData(Items items);
  const Items& Shown() const { return items; }
  std::vector<Ref<Object>> GetItemList() const;

  /// An extra mark on some cells; the others lose theirs.
  void SetExIcon(const std::vector<int>& cells, const std::string& sprite, Vector2 size,
                 Vector2 position);

 private:
  struct Cell : Row {
    Part<Sprite> icon{this, "icon"}, bg{this, "bg"};
    Part<Label> num{this, "num"}, name{this, "name"};
    Part<Sprite> numPlate{this, "numPlate", Optional};
  };
  void SizeCells();
  void PutBlock();  // with its pivot at the view's place
  void Fill(Cell& cell, const ItemData& item) const;
  void FillNumber(Label& label, const ItemData& item) const;
  void KeepNumberLegible(Cell& cell) const;

  ItemGridOptions options;
  Vector2 cellSize{0};
  Items items;
  Copies<Cell> cells{this, "grid"};
};

}  // namespace game

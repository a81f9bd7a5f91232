#pragma once
#include "app/text/ItemData.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/items/LogicItem.h"
#include "ui/lists/Copies.h"

namespace game {

/// How the cells of a grid show their items.
struct ItemGridOptions {
  enum Style {
    IconList = 1,           // the number on the picture
    IconAddNumber = 2,      // a small picture with "x5" beside it
    IconAddUnderNumber = 3  // what is needed and what the bag holds, below the picture
  };

  float scale = 1;
  int perLine = 6;
  bool showBg = true, showNum = true;
  Style style = IconList;
  bool showName = false;
  bool showTips = true;
  bool clickSkip = false;             // a click shows where the item can be had
  Pivot pivot = Pivot::Left;          // the point of the block that lies at the grid's place
  int cellWidth = 0, cellHeight = 0;  // 0 = as large as a cell needs
};

/// A grid of items that makes its own cells.
class ItemGridView final : public Row {
 public:
  /// None when there is no skin for the style.
  static Ref<ItemGridView> Create(Object& parent, Vector3 position, Items items,
                                  ItemGridOptions options = {});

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
  };
  void Init(ItemGridOptions options);
  void PutBlock();  // with its pivot at the view's place
  void Fill(Cell& cell, const ItemData& item) const;
  void FillNumber(Label& label, const ItemData& item) const;

  ItemGridOptions options;
  Vector2 cellSize{0};
  Items items;
  Copies<Cell> cells{this, "grid"};
};

}  // namespace game

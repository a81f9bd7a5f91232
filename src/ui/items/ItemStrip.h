#pragma once
#include "ui/items/ItemGridView.h"

namespace game {

/// Items in a place of a screen. The grid is made once and then filled again.
///
///     ItemStrip rewards{this, "RewardItem", {.scale = 0.85f, .perLine = 99, .pivot = Center}};
///     rewards.Show(row.reward);
class ItemStrip {
 public:
  ItemStrip(PartOwner* owner, std::string path, ItemGridOptions options = {}, Vector3 position = {})
      : place(owner, std::move(path)), options(options), position(position) {}

  void Show(Items items) {
    if (view) {
      view->ResetData(std::move(items));
    } else {
      view = LogicItem::CreateItemGridView(*place, position, std::move(items), options);
    }
  }
  /// Shows "8:301:5|1:0:500"; a text with a broken entry shows nothing.
  void Show(std::string_view items) { Show(ParseItems(items)); }

  Ref<ItemGridView> View() const { return view; }

 private:
  Part<Object> place;
  const ItemGridOptions options;
  const Vector3 position;
  Ref<ItemGridView> view;
};

}  // namespace game

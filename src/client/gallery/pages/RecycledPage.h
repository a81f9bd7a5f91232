/*
 * Declares a page with two lists and the kinds of row they show. Each part of a row is bound to a
 * child by its path, so these strings must match the skin.
 */
#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Lists of ten thousand entries, which few rows show.
class RecycledPage final : public Row {
 protected:
  void FirstFrame() override;

 private:
  struct NameRow : Row {
    Part<Label> name{this, "Name"}, note{this, "Note"}, value{this, "Value"};
    Part<Object> button{this, "BtnGo"};
    Part<Sprite> head{this, "Head/Icon"};
  };
  struct ItemCell : Row {
    Part<Label> name{this, "Name"};
    Part<Sprite> icon{this, "Icon"};
  };
  void ShowNames();

  List<NameRow> names{this, "Rows/Items", {.marker = "Marker"}};
  List<ItemCell> items{this, "Cells/Items", {.perLine = 3}};
  // What `names` shows; it must stay in place while the list points to it.
  std::vector<int> scores;
};

}  // namespace game

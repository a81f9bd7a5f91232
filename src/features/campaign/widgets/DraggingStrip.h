#pragma once
#include "engine/widgets/scrolling/DragScroll.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Items inside a scroll view: dragging one of them scrolls it.
class DraggingStrip : public ItemStrip {
 public:
  using ItemStrip::ItemStrip;

  void Show(Items items) {
    ItemStrip::Show(std::move(items));
    if (!View()) return;
    for (const Ref<Object>& cell : View()->GetItemList()) cell->GetOrAttach<DragScroll>();
  }
};

}  // namespace game

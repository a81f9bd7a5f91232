#pragma once
#include <algorithm>
#include <ranges>

#include "ui/lists/Row.h"

namespace game {

/// A few things of one kind side by side, one for each entry: child k shows entry k. The first
/// child of the skin is copied when there are too few, the rest is hidden, and a grid or table lays
/// out again.
///
///     Copies<CostCell> costs{this, "PanelContent/Costs"};
///     costs.Show(needs, [](CostCell& cell, const ItemData& need) { cell.Show(need); });
template <class RowType>
class Copies final {
 public:
  explicit Copies(PartOwner* owner, std::string path = "", PartNeed need = PartNeed::Required)
      : parent(owner, std::move(path), need),
        check(owner, RowCheck::Attach<RowType>, [this] { return parent->Child(0); }) {}

  template <class Data, class Fill>
  void Show(const Data& entries, Fill fill) {
    if constexpr (std::integral<Data>) {
      Show(std::views::iota(0, std::max(int(entries), 0)), std::move(fill));
    } else {
      shown = int(entries.size());
      if (const Ref<Object> model = parent->Child(0)) {
        stencil.Keep(*model);
        while (parent->ChildCount() < shown) stencil.CopyInto(*parent);
      }
      const auto children = parent->Children();
      for (int i = 0; i < int(children.size()); ++i) {
        Object& child = *children[size_t(i)];
        child.SetActive(i < shown);
        if (i < shown) fill(Row::For<RowType>(child, i), entries.begin()[i]);
      }
      LayOutAgain(*parent);
    }
  }

  int Count() const { return shown; }
  RowType& operator[](int index) { return parent->Child(index)->GetOrAttach<RowType>(); }

 private:
  Part<Object> parent;
  RowCheck check;
  Stencil stencil;
  int shown = 0;
};

}  // namespace game

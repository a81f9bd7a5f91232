#pragma once
#include "engine/input/Pointer.h"
#include "ui/Part.h"

namespace game {

/// Base of the typed rows and cells that `List` and `Copies` fill: what is named in the skin is a
/// `Part`. A row is used for one entry after another, so a fill sets everything.
///
///     struct NameRow : Row { Part<Label> name{this, "lblName"}, level{this, "lblLv"}; };
class Row : public Component, public PartOwner {
 public:
  int index = -1;  // of the entry that it shows

  Ref<Object> PartRoot() const override { return GetObject(); }
  std::string PartOwnerName() const override;

  /// What a click on a part of the row does; it takes the place of the list's own click handler.
  template <class Target>
  void OnTap(Target&& target, std::function<void()> run) {
    PointerEvents::Of(ObjectOf(*target)).onClick = std::move(run);
  }

 private:
  static Object& ObjectOf(Object& object) { return object; }
  static Object& ObjectOf(const Component& component) { return component.GetObject(); }
};

/// Copies the first child until there are so many, and answers all children.
std::vector<Ref<Object>> FillUp(Object& parent, int count);

/// A grid or table on the object takes up what was shown and hidden.
void LayOutAgain(Object& parent);

}  // namespace game

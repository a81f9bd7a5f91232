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

  /// The row on an object, about to be filled with an entry.
  template <class RowType>
  static RowType& For(Object& object, int entry) {
    auto& row = object.GetOrAttach<RowType>();
    row.index = entry;
    static_cast<Row&>(row).TellEntry(entry);
    return row;
  }

  Ref<Object> PartRoot() const override { return GetObject(); }
  std::string PartOwnerName() const override;

  /// What a click on a part of the row does; it takes the place of the list's own click handler.
  template <class Target>
  void OnTap(Target&& target, std::function<void()> run) {
    PointerEvents::Of(ObjectOf(*target)).onClick = std::move(run);
  }

 protected:
  void FirstFrame() override;

 private:
  static Object& ObjectOf(Object& object) { return object; }
  static Object& ObjectOf(const Component& component) { return component.GetObject(); }
};

/// Lets `PartOwner::CheckRows` try a type of row on the template that `find` returns.
class RowCheck final : public PartBase {
 public:
  template <class RowType>
  static PartOwner& Attach(Object& object) {
    return object.GetOrAttach<RowType>();
  }
  RowCheck(PartOwner* owner, PartOwner& (*attach)(Object&), std::function<Ref<Object>()> find)
      : PartBase(owner, "", Optional), attach(attach), find(std::move(find)) {}

 private:
  bool Bind() override { return true; }
  int CheckRows() override;

  PartOwner& (*attach)(Object&);
  std::function<Ref<Object>()> find;
};

/// Keeps a template as its skin made it, so that later copies carry nothing of an entry.
class Stencil {
 public:
  Stencil() = default;
  Stencil(const Stencil&) = delete;
  ~Stencil();

  /// Takes a copy the first time, which has to be before the template is filled.
  void Keep(const Object& model);
  Object& CopyInto(Object& parent) const;

 private:
  Ref<Object> kept;
};

/// Copies the first child until there are so many, and answers all children.
std::vector<Ref<Object>> FillUp(Object& parent, int count);

/// A grid or table on the object takes up what was shown and hidden.
void LayOutAgain(Object& parent);

}  // namespace game

#pragma once
#include "engine/widgets/Widget.h"

namespace engine {

/// Base of the layouts: they place the children of their object when asked, and once before they
/// are first drawn. At no other time do they move anything.
class Arrangement : public Component {
 public:
  static void DescribeFields(Fields& fields);

  Pivot pivot = Pivot::TopLeft;  // the point of the whole block that lies at the object
  bool byName = false;           // in the order of texts ("10" before "2") instead of the tree's

  void LayOut();
  /// Lays out before the next drawing: once, however often it was asked for.
  void LayOutLater();

  /// The children that take a cell, in their order: all but the hidden ones.
  std::vector<Ref<Object>> Cells() const;

 protected:
  void Enabled() override;
  virtual void Place(const std::vector<Ref<Object>>& cells) = 0;
  /// Moves cells, placed from the object to the right and down, so that the pivot lies at it.
  void ShiftToPivot(const std::vector<Ref<Object>>& cells, Vector2 block) const;

 private:
  friend class Arrangements;
  bool isWaiting = true;  // for its first layout, or for one asked for later
};

}  // namespace engine

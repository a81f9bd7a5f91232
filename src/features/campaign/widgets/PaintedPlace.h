#pragma once
#include "ui/Toolkit.h"

namespace game {

/// A node of a skin that shows a picture named by a table. Such a picture is a skin of set pieces.
class PaintedPlace {
 public:
  PaintedPlace(PartOwner* owner, std::string path) : place(owner, std::move(path)) {}

  /// Returns false, and shows nothing, if there is no such picture.
  bool Show(const std::string& picture);

 private:
  Part<Object> place;
  Ref<Object> painted;
  std::string shown;
};

/// Puts the set pieces below it into another light: "moon" turns the sprite "peaks" into
/// "peaks-moon" where the atlas has that.
class PlaceLight final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

 private:
  void Created() override;

  std::string light;
};

}  // namespace game

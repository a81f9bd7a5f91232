#pragma once
#include "engine/objects/Component.h"

namespace engine {

/// Keeps its child "Figure" flat toward the viewer however its object turns, and mirrored while the
/// object faces left.
class Upright final : public Component {
 public:
  static void DescribeFields(Fields& fields);

  /// Turns one figure so. Returns whether it is mirrored.
  static bool FaceViewer(const Object& holder, Object& figure);

 protected:
  void Created() override;
  void Moved() override;

 private:
  Ref<Object> figure;
  bool legible = false;  // never mirrored, not even on a mirrored parent
};

}  // namespace engine

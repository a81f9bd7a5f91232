#pragma once
#include "engine/widgets/PressEffect.h"

namespace engine {

/// Moves an object a little while it is touched.
class PressOffset : public PressEffect {
 public:
  static void DescribeFields(Fields& fields);
  Vector3 hover{0}, pressed{2, -2, 0};

 protected:
  void Apply(float hovered, float pressedPart) override;

 private:
  Vector3 added{0};
};

}  // namespace engine

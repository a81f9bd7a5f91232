#pragma once
#include "engine/widgets/press/PressEffect.h"

namespace engine {

/// Moves an object a little while it is touched.
class PressOffset : public PressEffect {
 public:
  static void DescribeFields(Fields& fields);
  Vector3 hover{0}, press{2, -2, 0};

 protected:
  void Apply(float hovered, float pressed) override;

 private:
  Vector3 offset{0};  // that the object has now
};

}  // namespace engine

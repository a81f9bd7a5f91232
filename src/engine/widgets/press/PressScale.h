#pragma once
#include "engine/widgets/press/PressEffect.h"

namespace engine {

/// Shrinks (or grows) an object while it is touched.
class PressScale : public PressEffect {
 public:
  static void DescribeFields(Fields& fields);
  Vector3 hover{1}, press{0.95f, 0.95f, 1};  // times the object's own scale

 protected:
  void Apply(float hovered, float pressed) override;

 private:
  Vector3 rest{1}, written{1};  // the object's scale without and with the effect
};

}  // namespace engine

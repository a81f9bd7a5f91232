/*
 * Multiplies an object's scale by a factor blended from 1 towards `hover` and then `press`; a
 * scale that it did not write itself becomes the new one at rest.
 */
#include "engine/widgets/press/PressScale.h"

namespace engine {

void PressScale::DescribeFields(Fields& fields) {
  PressEffect::DescribeFields(fields);
  fields.Add("hover", &PressScale::hover).Add("press", &PressScale::press);
}

void PressScale::Apply(float hovered, float pressed) {
  const Vector3 factor = glm::mix(glm::mix(Vector3(1), hover, hovered), press, pressed);
  if (GetObject().Scale() != written) rest = GetObject().Scale();  // somebody else has set it
  written = rest * factor;
  GetObject().SetScale(written);
  if (const Ref<TapBox> box = Get<TapBox>()) box->effectScale = Vector2(factor);
}

}  // namespace engine

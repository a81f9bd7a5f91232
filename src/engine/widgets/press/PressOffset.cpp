/*
 * Blends from the hover offset to the press offset; fully pressed, hovering no longer counts.
 */
#include "engine/widgets/press/PressOffset.h"

namespace engine {

void PressOffset::DescribeFields(Fields& fields) {
  PressEffect::DescribeFields(fields);
  fields.Add("hover", &PressOffset::hover).Add("press", &PressOffset::press);
}

void PressOffset::Apply(float hovered, float pressed) {
  const Vector3 now = glm::mix(hover * hovered, press, pressed);
  if (now == offset) return;
  // Adds only the difference, so moves made by others in the meantime are kept.
  GetObject().SetPosition(GetObject().Position() + now - offset);
  offset = now;
  if (const Ref<TapBox> box = Get<TapBox>()) box->effectOffset = offset;
}

}  // namespace engine

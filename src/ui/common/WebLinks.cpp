#include "ui/common/WebLinks.h"

#include "engine/host/Host.h"
#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/text/Label.h"

namespace game {

void WebLinks::Clicked() {
  const Vector3 at = GetObject().ToLocal(Service<Input>().CurrentTouch().hit);
  if (const auto address = Get<Label>()->LinkAt(Vector2(at))) Host::Get().OpenAddress(*address);
}

}  // namespace game

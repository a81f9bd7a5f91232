#include "client/gallery/parts/LinkFollower.h"

#include "client/gallery/Gallery.h"
#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/text/Label.h"

namespace game {

using namespace engine;

void LinkFollower::Clicked() {
  const Vector3 at = GetObject().ToLocal(Service<Input>().CurrentTouch().hit);
  if (const auto page = Get<Label>()->LinkAt(Vector2(at))) Gallery::Open(*page);
}

}  // namespace game

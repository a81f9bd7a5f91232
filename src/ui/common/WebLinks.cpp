#include "ui/common/WebLinks.h"

#include "engine/host/Host.h"
#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/text/Label.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kNoBrowser{4470};

}  // namespace

void OpenWebPage(const std::string& address) {
  if (!Host::Get().OpenAddress(address)) Warn(kNoBrowser);
}

void WebLinks::Clicked() {
  const Vector3 at = GetObject().ToLocal(Service<Input>().CurrentTouch().hit);
  if (const auto address = Get<Label>()->LinkAt(Vector2(at))) OpenWebPage(*address);
}

}  // namespace game

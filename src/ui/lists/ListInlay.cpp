#include "ui/lists/ListInlay.h"

#include <numeric>

#include "engine/skins/Skin.h"

namespace game {
namespace {

constexpr float kLeastRoom = 160;

/// Of two pictures that fill the room alike, half of the lists show the first. It is always the
/// same for a list.
bool TakesFirst(const Object& list) {
  const std::string path = list.Path();
  return std::accumulate(path.begin(), path.end(), 0) % 2 == 0;
}

}  // namespace

void ListInlay::Fill(Panel& view, float room) {
  const Ref<Object> parent = view.GetObject().Parent();
  hasRoom = room >= kLeastRoom && parent && !skin.empty();
  // The pictures lie beside the view, since all that lies below the view is moved and clipped.
  if (hasRoom && !pictures) pictures = Skin::Make(skin, parent);
  Show(hasRoom && IsEnabledAndActive());
  if (!hasRoom || !pictures) return;

  const Rect region = view.FinalRegion();
  const Vector3 foot(region.x, region.y - region.height / 2, 0);
  pictures->SetPosition(glm::round(view.GetObject().Position() + foot));

  Ref<Object> best;
  float largest = 0;
  const bool takesFirst = TakesFirst(GetObject());
  for (const Ref<Object>& picture : pictures->Children()) {
    const Vector2 size = picture->Get<Widget>()->Size();
    const float scale = std::min({region.width / size.x, room / size.y, 1.0f});
    const float area = size.x * size.y * scale * scale;
    picture->SetScale(scale);
    if (area < largest || (area == largest && takesFirst)) continue;
    largest = area;
    best = picture;
  }
  for (const Ref<Object>& picture : pictures->Children()) picture->SetActive(picture == best);
}

void ListInlay::Show(bool shown) {
  if (pictures) pictures->SetActive(shown);
}

void ListInlay::Destroyed() {
  if (pictures) pictures->Destroy();
}

}  // namespace game

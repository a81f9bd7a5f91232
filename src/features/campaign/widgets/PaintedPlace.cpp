/*
 * Swaps the picture under a skin node, and fits set pieces to a light by changing their sprite
 * names.
 */
#include "features/campaign/widgets/PaintedPlace.h"

#include "engine/objects/Fields.h"
#include "engine/skins/Skin.h"

namespace game {

bool PaintedPlace::Show(const std::string& picture) {
  if (painted && picture == shown) return true;
  // The old picture goes first, even if the new one turns out not to exist; the result relies on
  // `painted` then reading as empty.
  if (painted) painted->Destroy();
  shown = picture;
  if (Skin::Exists(picture)) painted = Skin::Make(picture, place);
  return bool(painted);
}

void PlaceLight::DescribeFields(engine::Fields& fields) { fields.Add("light", &PlaceLight::light); }

void PlaceLight::Created() {
  for (const Ref<Sprite>& piece : GetObject().Below<Sprite>(Sweep::All)) {
    const std::string lit = piece->SpriteName() + "-" + light;
    // A piece without an atlas, or whose atlas lacks the lit sprite, keeps the sprite it has.
    if (piece->GetAtlas() && piece->GetAtlas()->Has(lit)) piece->SetSpriteName(lit);
  }
}

}  // namespace game

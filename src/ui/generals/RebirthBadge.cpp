/*
 * Keeps at most one child named "rebirth" on the parent, reusing it for each new number and hiding
 * or destroying it at 0 or below.
 */
#include "ui/generals/RebirthBadge.h"

#include "app/assets/ResourceMgr.h"

namespace game {

void SetCardRebirthIcon(Object& parent, int rebirth, Vector3 position, bool noRebirthIsDestroy) {
  Ref<Object> badge = parent.Find("rebirth");
  if (rebirth <= 0) {
    if (!badge) return;
    badge->SetActive(false);
    if (noRebirthIsDestroy) badge->Destroy();
    return;
  }
  if (!badge) {
    badge = Object::Make("rebirth", parent);
    badge->PutUnder(parent);
    const Ref<Widget> below = parent.Get<Widget>();
    // Over a parent at depth 5 the badge lies at 15. The depth is set at creation only and does
    // not follow later changes.
    badge->Attach<Sprite>().SetDepth(below ? below->Depth() + 10 : 30);
  }
  const Ref<Sprite> sprite = badge->Get<Sprite>();
  ResourceMgr::SetUISprite(sprite, "Public/Atlases/Public2",
                           "rebirth_num_" + std::to_string(rebirth));
  sprite->MakeNativeSize();
  badge->SetPosition(position);
  badge->SetActive(true);
}

}  // namespace game

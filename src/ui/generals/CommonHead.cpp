/*
 * Dresses a head widget from an id, a quality and a special flag, and spreads a span of heads over
 * the places that a group's object already has. Places beyond the last head are switched off, and
 * heads beyond the last place are not shown.
 */
#include "ui/generals/CommonHead.h"

#include "app/assets/ResourceMgr.h"
#include "engine/text/Format.h"

namespace game {

void CommonHead::InitData(int id, int quality, bool isSpecial) {
  // The usual atlas is kept before a special frame can replace it, so the same widget can return
  // to it later.
  if (!frames) frames = headBg->GetAtlas();
  headId = id;
  // Quality 0 takes the frame "g_q_1".
  headQuality = quality == 0 ? 1 : quality;
  special = isSpecial;
  GetObject().SetName(Format("{0}|{1}", id, isSpecial ? 2 : 1));

  if (id != 0) {
    ResourceMgr::SetUISprite(*userHead, ResourceType::IconGHead, std::to_string(id));
  } else {
    ResourceMgr::SetUISprite(*userHead, "Public/Atlases/Public", "label_24_3");
  }
  userHead->MakeNativeSize();

  if (isSpecial) {
    ResourceMgr::SetUISprite(*headBg, ResourceType::IconGHead, "s_" + std::to_string(id));
  } else {
    headBg->SetAtlas(frames);
    headBg->SetSpriteName("g_q_" + std::to_string(headQuality));
  }
}

void CommonHeadGroup::InitData(std::span<const HeadInfo> infos) {
  size_t index = 0;
  for (const Ref<Object>& place : GetObject().Children()) {
    const bool isTaken = index < infos.size();
    place->SetActive(isTaken);
    if (!isTaken) continue;
    const HeadInfo& head = infos[index++];
    place->GetOrAttach<CommonHead>().InitData(head.id, head.quality,
                                              head.quality == HeadInfo::kSpecialFrame);
  }
}

}  // namespace game

/*
 * Presents a gained skin 1.2 seconds after the arguments arrive; for an unknown skin number
 * nothing is scheduled.
 */
#include "cards/shops/PanelGainSkin.h"

namespace game {

void PanelGainSkin::OnSetArgs(const Args& args) {
  constexpr double kEntranceDelay = 1.2;
  const auto gained = SkinInfoList::GetSkinInfo(args.Int(0));
  if (!gained) return;
  entrance = After(kEntranceDelay, [this, gained] {
    stage.Show(gained->g_id, gained->id);
    effect->SetActive(true);
  });
}

}  // namespace game

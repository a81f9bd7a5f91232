#include "features/shared/StageFoes.h"

#include "battle/model/units/NpcInfo.h"
#include "ui/common/LogicCommon.h"
#include "ui/tips/PressTips.h"

namespace game {

void StageFoes::Show(const std::vector<int>& npcIds, const std::function<void(CommonCard&)>& mark) {
  std::vector<const NpcInfo*> foes;
  for (const int id : npcIds) {
    if (const NpcInfo* foe = NpcInfoList::GetNpcInfo(id)) foes.push_back(foe);
  }
  cards.Show(foes, [&](CommonCard& card, const NpcInfo* foe) {
    card.InitData(*foe);
    AttachTip<PressTip_NPC>(card.GetObject(), foe);
    if (mark) mark(card);
  });

  leaderPlace->SetActive(!foes.empty());
  if (foes.empty()) return;
  if (!leader) {
    leader = LogicCommon::CreateGPreview(true, false);
    leader->GetObject().PutUnder(*leaderPlace);
  }
  leader->SetGeneralByGId(foes.back()->g_id, true);
}

}  // namespace game

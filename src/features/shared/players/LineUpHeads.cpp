#include "features/shared/players/LineUpHeads.h"

#include "battle/model/units/NpcInfo.h"
#include "cards/LogicRebirth.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"

namespace game {

void LineUpHeads::Show(const std::vector<int>& cardIds, Badges badges) {
  for (int i = 0; i < kPlaces; ++i) {
    frames[i]->GetObject().SetActive(false);
    if (i >= std::ssize(cardIds)) continue;
    const CardInfo* card = CardInfoList::GetCardInfoById(cardIds[size_t(i)]);
    if (!card) {
      Log::Warn(Format("{0} cardInfo is null!", cardIds[size_t(i)]));
    } else if (ShowHead(i, card->g_id, card->quality) && badges == WithBadges) {
      LogicRebirth::SetIconInCardBG(*frames[i], card->id);
    }
  }
}

void LineUpHeads::ShowNpcs(const std::vector<int>& npcIds) {
  for (int i = 0; i < kPlaces; ++i) {
    frames[i]->GetObject().SetActive(false);
    const NpcInfo* npc =
        i < std::ssize(npcIds) ? NpcInfoList::GetNpcInfo(npcIds[size_t(i)]) : nullptr;
    if (npc) ShowHead(i, npc->g_id, npc->quality);
  }
}

bool LineUpHeads::ShowHead(int place, int generalId, int quality) {
  const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(generalId);
  if (!general) {
    Log::Warn(Format("{0} genInfo is null!", generalId));
    return false;
  }
  frames[place]->GetObject().SetActive(true);
  frames[place]->SetSpriteName(Format("g_q_{0}", std::max(quality, 1)));
  portraits[place]->SetSpriteName(std::to_string(general->pic));
  portraits[place]->MakeNativeSize();
  return true;
}

std::vector<int> CardIds(std::string_view lineUp) {
  std::vector<int> cards;
  for (const std::string& entry : SplitText(lineUp)) {
    if (entry.empty() || entry == "0") break;
    cards.push_back(TextParts(entry, ':').Int(0));
  }
  return cards;
}

}  // namespace game

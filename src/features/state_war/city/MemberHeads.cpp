/*
 * Turns a text of generals into at most five heads. Unknown cards are dropped first, then the list
 * is cut, and only then is the leader sought among those who remain.
 */
#include "features/state_war/city/MemberHeads.h"

#include "cards/LogicRebirth.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"

namespace game {

void MemberHeads::Show(std::string_view mem) {
  constexpr size_t kPlaces = 5;
  std::vector<TextParts> members = TextParts::Entries(mem);
  std::erase_if(members, [](const TextParts& member) {
    return !CardInfoList::GetCardInfoById(member.Int(0));
  });
  // Comes after the unknown cards are gone, so they take up no place: of seven entries with one
  // unknown, six remain and five are shown.
  if (members.size() > kPlaces) members.erase(members.begin() + kPlaces, members.end());

  // Points into `members`, so the vector must not be changed from here on. A leader who was cut
  // off leaves no one marked.
  const TextParts* leader = nullptr;  // the last one who is called so
  for (const TextParts& member : members) {
    if (member.Text(2) == "1") leader = &member;
  }
  heads.Show(members, [leader](Head& head, const TextParts& member) {
    // Can be used unchecked below, because entries without a card were removed above.
    const auto card = CardInfoList::GetCardInfoById(member.Int(0));
    const auto general = GeneralInfoList::GetGeneralInfoById(card->g_id);
    if (general && general->pic != 0) {
      ResourceMgr::SetUISprite(*head.icon, ResourceType::IconGHead, std::to_string(general->pic));
    } else {
      ResourceMgr::SetUISprite(*head.icon, "Public/Atlases/Public", "label_24_3");
    }
    head.frame->SetSpriteName(Format("g_q_{0}", card->quality));
    LogicRebirth::SetIconInCardBG(*head.frame, card->id, true);
    head.level->SetText(member.Text(1));
    head.leadIcon->SetActive(&member == leader);
  });
}

}  // namespace game

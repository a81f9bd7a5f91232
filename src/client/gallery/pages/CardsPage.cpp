/*
 * Fills one page with samples from the tables: a row of cards, a group of heads, two strips of
 * items, and places that show a tip when pressed.
 */
#include "client/gallery/pages/CardsPage.h"

#include "app/session/Session.h"
#include "ui/common/LogicCommon.h"
#include "ui/tips/PressTips.h"

namespace game {

void CardsPage::Created() {
  constexpr int kCards[] = {44012, 42011, 45010, 43007, 18006, 49005, 61012, 63003};
  for (int i = 0; i < 8; ++i) {
    const CardInfo* card = CardInfoList::GetCardInfoById(kCards[i]);
    // A card that the tables lack leaves a gap, as places go by `i`: they are 118 apart, the last
    // at 826.
    if (!card) continue;
    Object& place = Object::Make("Card" + std::to_string(i), Find("Cards"));
    place.PutUnder(*Find("Cards"), {float(i) * 118, 0, 0});
    const auto made = LogicCommon::CreateCommonCard(place, {}, *card, 40 - i, i + 1);
    made->SetHelpIcon(i == 7);
    AttachTip<PressTip_Card>(*made->GetObject().Find("SpriteHead"), card);
  }

  const std::vector<HeadInfo> heads{{16, 1}, {17, 4}, {18, HeadInfo::kSpecialFrame}, {0, 7}};
  group->InitData(heads);
  LogicCommon::CreateCommonHead(*Find("Head"), {}, 62, 12);

  costs.Show("1:0:12000|8:301:5|11:1001:1|28:1001:1");
  needs.Show("1:0:12000|8:301:5|8:304:1|11:1001:2|27:701:30");
  AttachTip<PressTip_Skill>(*Find("Skill"), SkillInfoList::GetSkillInfoById(1601));
  // The skill's tip is also told which card the skill belongs to, once it is attached.
  if (const auto tip = Find("Skill")->Get<PressTip_Skill>()) {
    tip->card = CardInfoList::GetCardInfoById(16010);
  }
  AttachTip<PressTip_NPC>(*Find("Enemy"), NpcInfoList::GetNpcInfo(1));
}

}  // namespace game

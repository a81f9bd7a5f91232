#include "features/guild/war/ItemAGWarBattle.h"

#include "app/assets/ResourceMgr.h"
#include "cards/LogicRebirth.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "features/guild/GuildScene.h"

namespace game {

void ItemAGWarBattle::SetData(const Uwmeminfo& member, std::function<void()> attack) {
  constexpr size_t kPlaces = 5;
  name->SetText(PlainName(member.name()));
  power->SetText(member.corps_score());
  worth->SetText(member.score());
  gained->SetText(member.add_score());
  ShowFirst(attacks, member.can_atk_num());
  ShowFirst(defences, member.can_dfd_num());
  btnAtt->SetActive(attack != nullptr);
  SetUsable(*btnAtt, "btn_3", member.can_dfd_num() > 0);
  OnTap(btnAtt, std::move(attack));
  std::vector<TextParts> cards = TextParts::Entries(member.corps_mem());
  if (cards.size() > kPlaces) cards.erase(cards.begin() + kPlaces, cards.end());
  heads.Show(cards, [](Head& head, const TextParts& card) { head.Show(card); });
}

void ItemAGWarBattle::Head::Show(const TextParts& told) {
  const auto card = CardInfoList::GetCardInfoById(told.Int(0));
  if (!card) return Log::Warn(told.Text(0) + " cardInfo is null!");
  const auto general = GeneralInfoList::GetGeneralInfoById(card->g_id);
  if (!general) return Log::Warn(Format("{0} genInfo is null!", card->g_id));
  ResourceMgr::SetUISprite(*portrait, ResourceType::IconGHead, Format("{0}", general->pic));
  frame->SetSpriteName(Format("g_q_{0}", std::max(card->quality, 1)));
  ShowFirst(stars, told.Int(1));
  level->SetText(told.Text(2));
  captain->SetActive(told.Int(3) == 1);
  LogicRebirth::SetIconInCardBG(*portrait, told.Int(0));
}

}  // namespace game

#include "features/draws/bags/PanelDetailLuckyCard.h"

#include "app/assets/ResourceMgr.h"
#include "cards/model/CardAtlasSetDef.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/QualityInfo.h"
#include "features/draws/model/DetailLuckyCardInfo.h"

namespace game {
namespace {

/// Returns one card of each general in a bag, the rarest general first.
std::vector<const CardInfo*> PoolOf(int bag) {
  std::vector<const CardInfo*> cards;
  std::set<int> generals;
  for (const DetailLuckyCardInfo& row : DetailLuckyCardInfoList::GetLuckyCardListByBid(bag)) {
    const CardInfo* card = CardInfoList::GetCardInfoById(row.c_id);
    const GeneralInfo* general = card ? card->generalInfo() : nullptr;
    if (general && generals.insert(general->id).second) cards.push_back(card);
  }
  std::ranges::stable_sort(cards, std::greater(),
                           [](const CardInfo* card) { return card->generalInfo()->rare; });
  return cards;
}

}  // namespace

void PanelDetailLuckyCard::OnSetArgs(const Args& args) {
  title->SetText(args.Text(0));
  des->SetText(ClientConfig::GetString(Format("cardbag_{0}", args.Int(1))));
  wrap.Show(PoolOf(args.Int(1)),
            [](ItemDetailLuckyCard& cell, const CardInfo* card) { cell.SetData(*card); });
}

void PanelDetailLuckyCard::ItemDetailLuckyCard::SetData(const CardInfo& card) {
  const GeneralInfo& general = *card.generalInfo();
  GetObject().SetName(Format("Item_{0}", card.id));
  name->SetText(general.name);
  camp->SetSpriteName(Format("bg_33_{0}", general.country));
  profession->SetSpriteName(CardAtlasSetDef::GetProfessionSpByType(general.profession));
  ResourceMgr::SetUISprite(icon, ResourceType::IconGHead, std::to_string(general.pic));
  const RareInfo* rare = RareInfoList::GetRareInfoById(general.rare);
  const int color = rare ? rare->color : 1;
  frame->SetSpriteName(Format("bg_tx_m_{0}", color));
  rarity->SetText(
      Format("[{0}]{1}[-]", QualityInfoList::GetColorStrByColorId(color), rare ? rare->name : ""));
}

}  // namespace game

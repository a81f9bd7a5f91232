/*
 * Offers the cards that can inherit from the giver and hands the one picked to the caller's
 * callback. A tile carries only a record id, so clickItem looks the card up again before passing
 * it on.
 */
#include "cards/inherit/PanelCardSwitchSelector.h"

#include "cards/model/CardLibraryModel.h"
#include "cards/model/choosing/CardBagRules.h"

namespace game {

void PanelCardSwitchSelector::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  wrap.OnClick([this](CardItem& tile) { clickItem(tile); });
}

void PanelCardSwitchSelector::OnSetArgs(const Args& args) {
  const CardRecord giver = args.Get<CardModel>(0);
  selectBack = args.Value<SelectCard>(1);
  CardRecords heirs = GetModel<CardLibraryModel>().GetCardList();
  // Without a giver every card is removed, and the note for an empty list appears.
  std::erase_if(heirs,
                [&](const CardRecord& heir) { return !giver || !CanInherit(*giver, *heir); });
  noTip->SetActive(heirs.empty());
  wrap.Show(std::move(heirs), [](CardItem& tile, const CardRecord& heir) { tile.InitData(*heir); });
}

void PanelCardSwitchSelector::clickItem(const CardItem& tile) {
  const CardRecord heir = GetModel<CardLibraryModel>().GetCard(tile.recordId);
  if (heir && selectBack) {
    // Returning here keeps the list open for another pick.
    if (const auto why = WhyNotBare(*heir)) return Warn(*why);
    selectBack(heir);
  }
  Close();
}

}  // namespace game

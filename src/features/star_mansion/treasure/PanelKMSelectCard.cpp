/*
 * Fits the general card picker to a run of the treasure hunt. Order, defeat mark and life bar are
 * all worked out from the run's attack number, read from KingRichesModel at each call, so they
 * agree with each other.
 */
#include "features/star_mansion/treasure/PanelKMSelectCard.h"

#include "engine/widgets/ProgressBar.h"
#include "features/star_mansion/model/KingRichesModel.h"
#include "features/star_mansion/model/TreasureRules.h"

namespace game {

void PanelKMSelectCard::Pick(const std::vector<int>& members,
                             std::function<void(const std::vector<int>&)> chosen) {
  // The present members come in as already selected, and no general may stand in the line-up
  // twice.
  CardChoice choice{.selectLimit = CorpsDef::CORPS_SLEF_GENERAL_NUM,
                    .hadSelectRecords = members,
                    .isCanSelectSameGeneral = false,
                    .OnClickBack = std::move(chosen)};
  // The choice is moved into the arguments and must not be used after this call.
  PanelMgr::GetInstance().ShowPanelInLayer(spec.panelSign, LayerType::PanelUpperPlayer,
                                           Args(std::move(choice)));
}

int PanelKMSelectCard::atk_num() { return GetModel<KingRichesModel>().AtkNum(); }

void PanelKMSelectCard::Sort(CardRecords& cards, GROUP_TYPE grouping) const {
  SortByWounds(cards, grouping, atk_num());
}

bool PanelKMSelectCard::IsOut(const CardModel& card) const {
  return IsDefeatedInRun(card, atk_num());
}

void PanelKMSelectCard::Dress(CardItem& tile, const CardModel& card) const {
  tile.SetIsHadUp(IsOut(card));
  tile.Find("processRed")->Get<ProgressBar>()->SetValue(LifeInRun(card, atk_num()));
}

}  // namespace game

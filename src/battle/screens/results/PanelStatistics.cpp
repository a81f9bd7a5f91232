/*
 * Lists our generals by the damage they dealt, each with a card and a bar. OnSetArgs takes the
 * statistics from the current battle, sorts them and gives each item the highest damage as the
 * common scale for its bar. Without a battle the list is empty.
 */
#include "battle/screens/results/PanelStatistics.h"

#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "ui/common/LogicCommon.h"

namespace game {

void PanelStatisticsItem::InitData(const Statistics::PersonStatistics& general, int max) {
  // A general without a known card is drawn from his generalInfo and quality instead.
  if (const CardInfo* card =
          general.cardId ? CardInfoList::GetCardInfoById(general.cardId) : nullptr) {
    LogicCommon::CreateCommonCard(*cardItem, {}, *card, general.lv, 0);
  } else {
    LogicCommon::CreateCommonCard(*cardItem, {}, *general.generalInfo, 0, general.lv,
                                  general.quality, 0);
  }
  // The name stands over the bar, so that a whole line-up fits on the paper.
  for (const char* piece : {"CommonCard/PlateName", "CommonCard/LabelName"}) {
    cardItem->Find(piece)->SetActive(false);
  }
  name->SetText(general.generalInfo->name);
  GetObject().SetName(Format("General{0}", index));
  // The best general fills the bar: 300 against a maximum of 1200 gives 0.25. If nobody did
  // damage, the divisor is 1 and the bars stay empty.
  progress->SetFillAmount(float(general.damage) / float(std::max(max, 1)));
  label->SetText(general.damage);
}

void PanelStatistics::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelStatistics::OnSetArgs(const Args& args) {
  using General = Statistics::PersonStatistics;
  std::vector<General> generals;
  if (const Ref<Player> battle = LogicPlayer::player())
    generals = battle->GetStatistics(Team::Attack);
  // Equal damage keeps the order of the statistics. The line below relies on the highest value
  // being first.
  std::ranges::stable_sort(generals, std::greater(), &General::damage);
  const int max = generals.empty() ? 0 : generals.front().damage;
  list.Show(generals, [max](PanelStatisticsItem& item, const General& general) {
    item.InitData(general, max);
  });
}

}  // namespace game

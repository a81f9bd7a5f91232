/*
 * Shows the medal ranking of the player's own country or of all countries, loaded page by page.
 * Choose sets the type and restarts the ranking, AskPage requests a page, and TakePage adds what
 * is new in the answer. The rows are drawn from the ranking's own records.
 */
#include "features/state_war/camp/PanelStateWarsRankReward.h"

#include "app/tables/CountryDef.h"
#include "app/text/ListTexts.h"
#include "features/pvp/model/ServerSuffix.h"
#include "player/LogicUser.h"

namespace game {
namespace {

constexpr TextId kAllMedalsColumn{4198}, kOwnMedalsColumn{4199};
constexpr TextId kAllRankingNote{14186}, kOwnRankingNote{14187};
constexpr int kOwnCountry = 1, kAllCountries = 2;

}  // namespace

void PanelStateWarsRankReward::OnInitDone() {
  tabs.OnPress([this](WarTabs::Tab tab) { Choose(tab); });
  war.OnAny(WarMsg::ResgetMedalRank, [this](const auto* reply, const Answer& answer) {
    const auto& asked = answer.Asked<PBCountry::Reqgetmedalrank_Pb>();
    // The answer carries its request, so one that belongs to the tab just left is recognised by
    // its type and ignored.
    if (asked.type() != type) return;
    HasCome(reply, answer) ? TakePage(*reply, asked.page()) : ranking.Miss();
  });
  On(GetLogic<LogicUser>().onNewDay, [this] { ranking.Restart(); });
}

void PanelStateWarsRankReward::Choose(WarTabs::Tab tab) {
  const bool isAll = tab == WarTabs::All;
  // Set before the restart, because AskPage writes it into the request and the answers are checked
  // against it.
  type = isAll ? kAllCountries : kOwnCountry;
  tabs.Mark(tab);
  heading->SetText(Text(isAll ? kAllMedalsColumn : kOwnMedalsColumn));
  footnote->SetText(Text(isAll ? kAllRankingNote : kOwnRankingNote));
  ranking.Restart();
}

void PanelStateWarsRankReward::AskPage(int page) {
  PBCountry::Reqgetmedalrank_Pb asked;
  asked.set_type(type);
  asked.set_page(page);
  asked.set_page_num(PageNum);
  war.Send(WarMsg::ReqgetMedalRank, asked);
}

/// Past its end a server may repeat its last page. From a rank that is listed on, nothing counts.
void PanelStateWarsRankReward::TakePage(const PBCountry::Resgetmedalrank_Pb& reply, int page) {
  // The first page counts from 0, as it begins the list anew. With 20 listed, ranks 21 and 22
  // pass, since 21 > 20 and 22 > 21, but a repeated page that begins at rank 11 stops at once and
  // adds nothing.
  const int listed = page == 1 ? 0 : int(ranking.Records().size());
  std::vector<PBCountry::Mrinfo> more;
  for (const PBCountry::Mrinfo& place : reply.mrinfo()) {
    if (place.rank() <= listed + std::ssize(more)) break;
    more.push_back(place);
  }
  // If the ranking does not take the page, the display stays as it is.
  if (!ranking.Add(more, page)) return;
  nothing.Show(ranking.Records().empty(), kNobodyHasFought);
  // The list was given a pointer to the records with page 1, so for later pages it only has to be
  // drawn again.
  if (page != 1) return list.Refresh();
  list.Show(&ranking.Records(), [this](ItemStateWarsRankReward& row,
                                       const PBCountry::Mrinfo& place) { Fill(row, place); });
}

void PanelStateWarsRankReward::Fill(ItemStateWarsRankReward& row, const PBCountry::Mrinfo& place) {
  row.mark.Show(place.rank());
  row.head.Show(HeadText::Parse(place.head()).id, place.head_quality(),
                place.head_quality() == HeadInfo::kSpecialFrame);
  row.name->SetText(place.name() + GetServerSuffix(place.pname(), place.sname()));
  row.power->SetText(place.score());
  row.country->SetText(CountryDef::GetCountryNameById(place.country()));
  row.value->SetText(place.medal());
  ranking.Drawn(row.index);
}

}  // namespace game

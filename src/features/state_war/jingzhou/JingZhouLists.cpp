/*
 * Shows JingZhou's battle logs and its ranking by exploit. A log is loaded in a chain: each page
 * that arrives asks for the next, and the list is shown once the last is in. Each tab keeps its
 * own lines and loading flag, so a complete log is shown again without a request. The ranking
 * arrives in one answer and is sorted here.
 */
#include "features/state_war/jingzhou/JingZhouLists.h"

#include "app/text/ListTexts.h"
#include "net/messages/StateWar.pb.h"

namespace game {
namespace {

constexpr TextId kRankedByExploit{4276}, kExploitColumn{4279};
// The types of log as requests name them; TakePage reads them back to find the tab that an answer
// belongs to.
constexpr int kOwnBattles = 1, kAllBattles = 2;
constexpr int kMostLogPages = 50;

}  // namespace

void PanelJingZhouLog::OnInitDone() {
  tabs.OnPress([this](WarTabs::Tab tab) { Choose(tab); });
  war.OnAny(WarMsg::Resgetbattlelog_Pb, [this](const auto* reply, const Answer& answer) {
    TakePage(reply, answer.Asked<PBCountry::Reqgetbattlelog_Pb>());
  });
}

void PanelJingZhouLog::Choose(WarTabs::Tab tab) {
  tabs.Mark(tab);
  Pages& log = logs[tab];
  // A chain is already running for this tab. A second one would add the same lines twice.
  if (log.isLoading) return;
  if (!log.lines.empty()) return list.Show(log.lines);
  log.isLoading = true;
  AskPage(tab, 1);
}

void PanelJingZhouLog::AskPage(WarTabs::Tab tab, int page) {
  PBCountry::Reqgetbattlelog_Pb asked;
  asked.set_type(tab == WarTabs::Own ? kOwnBattles : kAllBattles);
  asked.set_page(page);
  war.Send(WarMsg::Reqgetbattlelog_Pb, asked);
}

void PanelJingZhouLog::TakePage(const PBCountry::Resgetbattlelog_Pb* reply,
                                const PBCountry::Reqgetbattlelog_Pb& asked) {
  const WarTabs::Tab tab = asked.type() == kOwnBattles ? WarTabs::Own : WarTabs::All;
  Pages& log = logs[tab];
  if (!reply) {
    // Drops the pages loaded so far along with the loading flag; a flag left set would block the
    // tab for good.
    log = {};  // the next press of its tab begins anew
    return;
  }
  for (const std::string& line : reply->log_info()) {
    log.lines.push_back(WarLogLine::OfJingZhou(line, tab == WarTabs::Own));
  }
  // With 3 pages, the answers to 1 and 2 ask for more and the third ends the chain; with 80 it
  // ends after page 50. The loading flag stays set until then.
  if (asked.page() < std::min(reply->sum_page(), kMostLogPages)) {
    return AskPage(tab, asked.page() + 1);
  }
  log.isLoading = false;
  tabs.Mark(tab);
  list.Show(log.lines);
}

void PanelJingZhouRank::OnSetArgs(const Args&) {
  // There is just one ranking here, so the tabs have no use.
  tabs.Hide();
  heading->SetText(Text(kExploitColumn));
  footnote->SetText(Text(kRankedByExploit));
  war.Ask(WarMsg::Reqgetpersonalrank, [this](const auto& reply) { ShowRanking(reply); });
}

void PanelJingZhouRank::ShowRanking(const PBCountry::Resgetpersonalrank_pb& reply) {
  using Place = PBCountry::User_rank;
  std::vector<Place> places(reply.user_rank().begin(), reply.user_rank().end());
  // Places of equal rank keep the order in which the server sent them.
  std::ranges::stable_sort(places, {}, &Place::rank);
  // Must come before the list is shown, because `places` is moved away there.
  nothing.Show(places.empty(), kNobodyHasFought);
  list.Show(std::move(places), [](ItemStateWarsRankReward& row, const Place& place) {
    row.mark.Show(place.rank());
    row.head.Show(place.head(), place.head_quality());
    row.name->SetText(place.name());
    row.power->SetText(place.score());
    row.country->SetText(WarCountryName(place.country()));
    row.value->SetText(place.feats_num());
  });
}

}  // namespace game

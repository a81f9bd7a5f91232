/*
 * Shows one campaign's star ranking and the rewards for places, by country. One request brings the
 * ranking of the parts; the reply is kept and ShowPart picks the current part from it, so changing
 * a tab asks nothing of the server. ShowPart fills both pages, and ShowPage decides which is
 * visible before calling it.
 */
#include "features/campaign/elite/EliteRanking.h"

#include "app/log/Debugger.h"
#include "app/text/ListTexts.h"
#include "features/campaign/model/EliteInfo.h"
#include "net/Requests.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"

namespace game {

void EliteRanking::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  pages.Select(0);
  countries.Select(0);
  On(pages.selected, [this](int page) { ShowPage(page == 0); });
  On(countries.selected, [this] { ShowPart(); });
  server.OnAny(Msg::resgeteliterank, [this](auto* reply, const Answer& answer) {
    if (!reply) return Debugger::LogError(Format("返回空包！resid={0}", int(Msg::resgeteliterank)));
    // Both campaigns use the same message, so a reply to the other one's request is ignored.
    if (answer.Asked<Reqonlyidint_Pb>().id() != mode.number) return;
    allRankList = answer.Keep(*reply);
    pages.Select(0);
    ShowPart();
  });
}

void EliteRanking::OnSetArgs(const Args&) {
  server.Send(Msg::reqgeteliterank, OnlyId(mode.number));
}

void EliteRanking::ShowPage(bool isRank) {
  scrollView1->SetActive(isRank);
  // The titles are numbered crosswise: title2 belongs to the ranking page, title1 to the rewards.
  title2->SetActive(isRank);
  scrollView2->SetActive(!isRank);
  title1->SetActive(!isRank);
  ShowPart();
}

void EliteRanking::ShowPart() {
  // The third tab has index 2, so hell with firstPart 5 gives part 7.
  const int nowShowPid = mode.firstPart + countries.Selected();
  // Stays empty before the reply or if the part is missing from it, which shows the player as
  // unranked, with 0 stars and the notice for an empty list.
  Rank nowRank;
  for (int i = 0; allRankList && i < allRankList->rank_size(); ++i) {
    if (allRankList->rank(i).part() == nowShowPid) nowRank = allRankList->rank(i);
  }
  rnum->SetText(nowRank.my_num() != 0 ? std::to_string(nowRank.my_rank()) : Text(kIsUnranked));
  snum->SetText(nowRank.my_num());
  noLable->SetActive(nowRank.eliterank().empty());

  wrap1.Show(nowRank.eliterank(), [](ItemElitesRank& row, const Eliterank& entry) {
    row.mark.Show(entry.rank());
    row.name->SetText(entry.name());
    row.stars->SetText(entry.num());
  });
  wrap2.Show(EliteRankRewardInfoList::GetPlist(nowShowPid, mode.number),
             [](ItemElitesRankReward& row, const EliteRankRewardInfo& band) {
               // A band that begins among the medals shows its first.
               row.mark.ShowBand(band.start,
                                 band.start <= RankMark::kMedals ? band.start : band.end);
               row.items.Show(band.reward);
             });
}

}  // namespace game

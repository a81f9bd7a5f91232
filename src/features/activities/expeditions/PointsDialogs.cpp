/*
 * Fills three lists about a chapter of an expedition event: the ranking by points, the rewards for
 * points and the rewards for ranks. The ranking is asked from the server at opening, while the
 * rank rewards come straight from the tables. The rewards for points are drawn at once from the
 * arguments, then again whenever the server tells the points anew. Claiming and a new day both end
 * in that same question, so one handler redraws the steps.
 */
#include "features/activities/expeditions/PointsDialogs.h"

#include "app/text/ListTexts.h"
#include "features/shared/events/UnclaimedMail.h"
#include "net/WithId.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicUser.h"
#include "player/model/CreditPlayer.h"
#include "ui/generals/HeadText.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kNoPointsRewards{2025}, kPointsReach{2026};
constexpr TextId kRankingNow{32008}, kRankingBefore{32009};
constexpr TextId<1> kSoManyPoints{2030};

}  // namespace

void PanelActivityTop::OnSetArgs(const Args& args) {
  title->SetText(Text(args.Int(1) == 1 ? kRankingBefore : kRankingNow));
  auto request = WithId<Reqgetscorerank_Pb>(args.Int(0));
  request.set_old(args.Int(1));
  server.Ask(Msg::Reqgetscorerank_Pb, request, [this](const Resgetscorerank_Pb& reply) {
    std::vector<Srinfo> ranking(reply.srinfo().begin(), reply.srinfo().end());
    // The rows are ordered here by rank, so the list does not depend on the order of the reply;
    // lords of equal rank keep the order they came in.
    std::ranges::stable_sort(ranking, {}, &Srinfo::rank);
    emptyNote.Show(ranking.empty(), kNobodyIsRanked);
    places.Show(ranking, [](Place& place, const Srinfo& lord) {
      if (lord.name().empty()) Log::Write("服务器未下排名Name");
      if (lord.head().empty()) Log::Write("服务器未下发阵容数据");
      place.rank.Show(lord.rank());
      place.name->SetText(lord.name());
      place.points->SetText(Text(kSoManyPoints, lord.num()));
      const HeadText head = HeadText::Parse(lord.head());
      place.head->SetActive(!lord.head().empty());
      // A quality of 0, which is also what an unset field reads as, is raised to 1.
      place.head->GetOrAttach<CommonHead>().InitData(head.id, std::max(lord.head_quality(), 1),
                                                     head.kind != "g");
    });
  });
}

void PanelActivityJiFenReward::OnInitDone() {
  server.On(Msg::Resgetscore_Pb, [this](const Resgetscore_Pb& reply, const Answer& answer) {
    // The reply is matched by the chapter that was asked for, so points of another chapter do not
    // overwrite this list.
    if (answer.Asked<Reqgetscore_Pb>().id() != args().Int(0)) return;
    ShowSteps(reply.use_num(), reply.num());
  });
  On(GetLogic<LogicUser>().onNewDay, [this] {
    // This must come before `event` is replaced, since the end of the old event is read from it.
    if (hasClaim) TellOfUnclaimed(event.End());
    event = ActivityView(ActivityId::Expedition);
    server.Send(Msg::Reqgetscore_Pb, WithId<Reqgetscore_Pb>(args().Int(0)));
  });
}

void PanelActivityJiFenReward::OnSetArgs(const Args& args) {
  if (args.Count() < 2) return Log::Write("未传入章节id");
  ShowSteps(args.Int(1), args.Int(2));
}

void PanelActivityJiFenReward::ShowSteps(int use_num, int points) {
  const auto rows = ScoreRewardInfoList::GetRewardInfoByChapterId(args().Int(0));
  // A step counts as claimed when its points are not above `use_num`: at 200, the step of 200 is
  // claimed and that of 300 is not. `ClaimThreshold` sets how far the other steps are open.
  const auto stateOf =
      [use_num, threshold = ClaimThreshold(rows, use_num, points)](const ScoreRewardInfo& step) {
        return ClaimStateOf(step.num <= threshold, step.num <= use_num);
      };
  const auto fill = [this, stateOf](ClaimRow& row, const ScoreRewardInfo& step) {
    row.Show(Text(kPointsReach) + std::to_string(step.num), step.rewardList, stateOf(step),
             [this] { Claim(); });
  };
  // Kept for the change of day, which tells of unclaimed rewards only if a step was still
  // claimable at the last drawing.
  hasClaim = std::ranges::count(rows, ClaimState::Claimable, stateOf) > 0;
  emptyNote.Show(rows.empty(), kNoPointsRewards);
  steps.Show(rows, fill, FirstClaimable(rows, stateOf));
}

void PanelActivityJiFenReward::Claim() {
  const auto chapter = WithId<Reqgetscore_Pb>(args().Int(0));
  server.Ask(Msg::Requserscore_Pb, chapter, [this, chapter](const Resusescore_Pb& reply) {
    const Items granted = ToItems(reply.usitem());
    CreditPlayer(granted, {ItemType::GeneralSoul});
    ShowRewards(granted);
    // The claim's reply brings the items but is not used for the steps; this question brings the
    // new points to the handler in `OnInitDone`.
    server.Send(Msg::Reqgetscore_Pb, chapter);
  });
}

void PanelActivityRankReward::OnSetArgs(const Args& args) {
  const auto rows = ScoreRankRewardInfoList::GetRewardInfoByChapterId(args.Int(0));
  emptyNote.Show(rows.empty(), kNoRankRewards);
  bands.Show(rows, [](Band& row, const ScoreRankRewardInfo& band) {
    // A band of a single rank passes that rank to the mark, a wider one passes 0: 1 to 1 gives 1,
    // 4 to 10 gives 0.
    row.ranks.Show(band.start == band.end ? band.start : 0, Text(kRank) + band.Band());
    row.rewards.Show(band.rewardList);
  });
}

}  // namespace game

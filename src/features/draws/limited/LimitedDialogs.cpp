#include "features/draws/limited/LimitedDialogs.h"

#include "app/text/GMString.h"
#include "features/draws/model/TimeLimitedEvent.h"
#include "net/messages/Draw.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kNotRanked{4426};

}  // namespace

std::string LimitedRankText(int rank, int points, int leastPoints) {
  return points < leastPoints ? Text(kNotRanked) : std::to_string(rank);
}

Reqsportsrank_Pb LimitedRankingPage(int rows) {
  Reqsportsrank_Pb page;
  page.set_page(1);
  page.set_num(rows);
  return page;
}

void PanelTimeLimitedRankingList::OnSetArgs(const Args& args) {
  const int leastPoints = args.Int(2);
  labelMyRank->SetText(LimitedRankText(args.Int(0), args.Int(1), leastPoints));
  labelMyName->SetText(GetModel<UserModel>().name);
  labelMyNum->SetText(args.Int(1));
  server.Ask(Msg::Reqgetdraw_Pb, LimitedRankingPage(100), [=, this](const Resgetdraw_Pb& reply) {
    std::vector<Rankitem> rankItems(reply.rankitem().begin(), reply.rankitem().end());
    std::erase_if(rankItems, [&](const Rankitem& item) { return item.value() < leastPoints; });
    wrap.Show(rankItems, [](Place& place, const Rankitem& item) {
      place.rank.Show(item.rank());
      place.name->SetText(item.name());
      place.points->SetText(item.value());
    });
  });
}

void PanelTimeLimitedRankingListReward::OnSetArgs(const Args& args) {
  labelTips->SetText(Text(kTakesPoints, args.Int(1)));
  wrap.Show(args.Value<std::vector<RankRewardInfo>>(0),
            [](ItemTimelimitedSpiritReward& row, const RankRewardInfo& band) {
              row.rank.ShowBand(band.first, band.last);
              row.rewards.Show(band.rewards);
            });
}

void PanelDescriptionTime::OnSetArgs(const Args& args) {
  Description->SetText(GMString(args.Text(0)));
}

}  // namespace game

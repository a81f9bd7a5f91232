// Who has delivered the most today and yesterday. The night mails the reward.
#include "world/handlers/pvp/Escorter.h"
#include "world/rules/Mail.h"
#include "world/rules/lords/Person.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

// The reward request is refused with this report, since MailEscortReward hands the reward out by
// itself.
constexpr Report kSentByMail{2717};
constexpr const char* kDeliveredYesterday = "escort/yesterday";

// Ranks the player, who has the null lord, by `delivered` among lords whose goods are computed,
// not stored. The same day and the same lords therefore give the same list again.
Resusercarryrank_Pb EscortRanking(int day, int delivered, const Visit& visit) {
  // A lord of level 20 with score 1000 has on day 3 a remainder of (1000 + 60) % 60 = 40, so 10 *
  // (20 + 40) = 600 goods. The day shifts the remainder, so the order changes from day to day.
  const auto goodsOf = [day](const Lord& lord) {
    return lord.level < kLevelForEscort ? 0
                                        : 10 * (lord.level + (lord.score + day * lord.level) % 60);
  };
  Resusercarryrank_Pb answer;
  answer.set_cur_rank(0);
  answer.set_cur_num(delivered);
  for (const auto& [lord, goods, rank] : visit.realm.cast.Ranking(goodsOf, delivered)) {
    // A player without goods is not listed and keeps rank 0.
    if (goods == 0) break;
    if (!lord) answer.set_cur_rank(rank);
    Carryuserrank& line = *answer.add_carryuserrank();
    WritePerson(lord, visit, line);
    line.set_rank(rank);
    line.set_num(goods);
  }
  return answer;
}

Resusercarryrank_Pb YesterdaysRanking(Visit& visit) {
  return EscortRanking(DayOf(visit.Now()) - 1, visit.role.today.Number(kDeliveredYesterday), visit);
}

/// What he has delivered on his last day, which may have been before yesterday.
void MailEscortReward(Visit& visit) {
  // The count is taken and zeroed in one step, so the new day starts from nothing.
  const int delivered = std::exchange(Escorter(visit).delivered, 0);
  const int day = DayOf(visit.Now()) - visit.daysPassed;
  // After a longer absence his last day was not yesterday, so nothing is noted for yesterday's
  // list.
  if (visit.daysPassed == 1) visit.role.today.Number(kDeliveredYesterday) = delivered;
  const int rank = EscortRanking(day, delivered, visit).cur_rank();
  for (const Row& band : visit.realm.rows.All("DB/carry_rank_reward")) {
    const TextParts ranks(band.Text("rank"), '|');
    // Both ends belong to the band: "4|10" rewards the ranks 4 to 10.
    if (rank < ranks.Int(0) || rank > ranks.Int(1)) continue;
    SendMail(visit, "押镖排名奖励", Format("主公押镖有功，位列第{0}名，特此犒赏。", rank),
             band.ItemsIn("reward"));
  }
}

}  // namespace

void AddEscortRanking(Handlers& handlers) {
  handlers.On(Msg::Reqcarrycurrank_Pb, [](Visit& visit) {
    visit.Answer(Msg::Rescarrycurrank_Pb,
                 EscortRanking(DayOf(visit.Now()), Escorter(visit).delivered, visit));
  });
  handlers.On(Msg::Reqcarryoldrank_Pb, [](Visit& visit) {
    visit.Answer(Msg::Rescarryoldrank_Pb, YesterdaysRanking(visit));
  });
  handlers.On(Msg::Reqgetrankreward_Pb, [](Visit& visit) { visit.Refuse(kSentByMail); });
  handlers.OnNewDay(MailEscortReward);
}

}  // namespace game::world

// The rankings of the opening week, and those by the gold bought and spent in a round. What a rank
// wins comes by mail when its ranking has closed.
#include "app/text/PackedItems.h"
#include "world/handlers/rewards/RewardHandlers.h"
#include "world/rules/Mail.h"
#include "world/rules/Payments.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/lords/Guilds.h"
#include "world/rules/lords/Person.h"

namespace game::world {
namespace {

constexpr int kOnThePodium = 3, kOnTheList = 10, kOnTheLongList = 50;

using Board = std::vector<Ranked>;

/// Returns 0 for a player who has nothing to show.
int OwnRankOn(const Board& board) {
  const Ranked& own = *std::ranges::find(board, nullptr, &Ranked::lord);
  return own.value > 0 ? own.rank : 0;
}

void WriteBoard(const Board& board, int count, auto& records, const Visit& visit) {
  for (const auto& [lord, value, rank] : board) {
    if (rank > count || value <= 0) break;
    auto& record = *records.Add();
    WritePerson(lord, visit, record);
    record.set_rank(rank);
    record.set_value(value);
  }
}

void MailRankReward(const std::string& ranking, int rank, Items reward, Visit& visit,
                    const char* who = "主公") {
  SendMail(visit, ranking + "奖励",
           engine::Format("{0}已经揭榜，{1}名列第{2}，奖励随信奉上。", ranking, who, rank),
           std::move(reward));
}

// --- The opening week

struct OpeningContest {
  const char *name, *table, *daysSetting;
  const char* who = "主公";  // is ranked

  bool IsOpen(const Visit& visit) const {
    return visit.DaysOpen() <= visit.realm.rows.Setting(daysSetting);
  }

  int DaysLeft(const Visit& visit) const {
    return std::max(visit.realm.rows.Setting(daysSetting) - visit.DaysOpen(), 0);
  }

  /// What he can claim: nothing once it has closed.
  Ladder OpenThresholds(int value, const Visit& visit) const {
    return Thresholds(IsOpen(visit) ? value : 0, visit);
  }

  Ladder Thresholds(int value, const Visit& visit) const {
    Ladder ladder{std::string("rewards/") + table, {}};
    for (const Row& row : visit.realm.rows.All(table)) {
      if (row.Int("type") != 1) continue;
      ladder.rungs.push_back({row.Text("need"), value >= row.Int("need"), row.ItemsIn("reward")});
    }
    return ladder;
  }

  void Close(int value, int rank, const char* column, Visit& visit) const {
    MailMissed(std::string(name) + "达标", Thresholds(value, visit).TakeMissed(visit), visit);
    for (const Row& row : visit.realm.rows.All(table)) {
      const TextParts band(row.Text("need"), '|');
      if (row.Int("type") == 2 && rank >= band.Int(0) && rank <= band.Int(1))
        MailRankReward(name, rank, row.ItemsIn(column), visit, who);
    }
  }

  /// Returns true once, on his first day after it has closed.
  bool HasJustClosed(Visit& visit) const {
    return !IsOpen(visit) && visit.role.notes.Once(std::string("rewards/closed/") + table);
  }
};

constexpr OpeningContest kScoreContest{"战力比拼", "DB/activity_corps_score",
                                       "activity_corps_score_day"};
constexpr OpeningContest kStarContest{"星数比拼", "DB/activity_star_num", "activity_star_num_day"};
constexpr OpeningContest kGuildContest{"军团比拼", "DB/activity_union_lv", "activity_union_lv_day",
                                       "主公的军团"};

int LineUpScore(const Visit& visit) { return SideOf(visit).power.score; }

Board ScoreBoard(const Visit& visit) {
  return visit.realm.cast.Ranking([](const Lord& lord) { return lord.score; }, LineUpScore(visit));
}

/// The lords win a star a day until the contest closes.
Board StarBoard(const Visit& visit) {
  const auto starsOf = [daysLeft = kStarContest.DaysLeft(visit)](const Lord& lord) {
    return lord.level * 3 + lord.vipLevel - daysLeft;
  };
  return visit.realm.cast.Ranking(starsOf, CampaignStars(visit));
}

Resascorpsscore_Pb Podium(const OpeningContest& contest, const Board& board, const Visit& visit) {
  Resascorpsscore_Pb state;
  state.set_use_num(contest.Thresholds(0, visit).Claimed(visit));
  state.set_cur_num(std::ranges::find(board, nullptr, &Ranked::lord)->value);
  state.set_user_rank(OwnRankOn(board));
  WriteBoard(board, kOnThePodium, *state.mutable_astop3(), visit);
  return state;
}

Resascorpsscoreten_Pb TopTen(const Board& board, const Visit& visit) {
  Resascorpsscoreten_Pb list;
  list.set_user_rank(OwnRankOn(board));
  list.set_user_score(std::ranges::find(board, nullptr, &Ranked::lord)->value);
  WriteBoard(board, kOnTheList, *list.mutable_astop10(), visit);
  return list;
}

Resasunionscore_Pb GuildStandings(Visit& visit) {
  std::vector<GuildState> guilds = AllGuilds(visit);
  std::ranges::stable_sort(guilds, std::greater(),
                           [](const auto& guild) { return std::pair(guild.level, guild.power); });
  Resasunionscore_Pb state;
  state.set_use_num(kGuildContest.Thresholds(0, visit).Claimed(visit));
  state.set_union_in("");
  state.set_union_rank(0);
  state.set_cur_num(0);
  for (const auto& guild : guilds) {
    Autop3& record = *state.add_autop3();
    record.set_uid(std::to_string(guild.id));
    record.set_name(guild.name);
    record.set_rank(state.autop3_size());
    record.set_value(guild.level);
    record.set_exp(guild.power);
    record.set_country(std::to_string(guild.country));
    if (guild.id != visit.Main().union_id()) continue;
    state.set_union_in(guild.name);
    state.set_union_rank(record.rank());
    state.set_cur_num(guild.level);
  }
  return state;
}

Ladder ScoreLadder(const Visit& visit) {
  return kScoreContest.OpenThresholds(LineUpScore(visit), visit);
}
Ladder StarLadder(const Visit& visit) {
  return kStarContest.OpenThresholds(CampaignStars(visit), visit);
}
Ladder GuildLadder(Visit& visit) {
  return kGuildContest.OpenThresholds(GuildStandings(visit).cur_num(), visit);
}

void CloseOpeningContests(Visit& visit) {
  if (kScoreContest.HasJustClosed(visit))
    kScoreContest.Close(LineUpScore(visit), OwnRankOn(ScoreBoard(visit)), "reward", visit);
  if (kStarContest.HasJustClosed(visit))
    kStarContest.Close(CampaignStars(visit), OwnRankOn(StarBoard(visit)), "reward", visit);
  if (kGuildContest.HasJustClosed(visit)) {
    const Resasunionscore_Pb standings = GuildStandings(visit);
    kGuildContest.Close(standings.cur_num(), standings.union_rank(),
                        OwnPost(visit) == kLeader ? "leader_reward" : "reward", visit);
  }
}

// --- Gold. The lords pay by their VIP level.

Board PayBoard(const Round& round, const Visit& visit) {
  const auto paid = [&](const Lord& lord) {
    return GainedSoFar(lord.vipLevel * (lord.level / 2) * 12, round, visit);
  };
  return visit.realm.cast.Ranking(paid, PaidIn(round, visit));
}

Board SpendBoard(const Round& round, const Visit& visit) {
  const auto spent = [&](const Lord& lord) {
    return GainedSoFar((lord.vipLevel + 1) * lord.level * 15, round, visit);
  };
  return visit.realm.cast.Ranking(spent, SpentIn(round, visit));
}

Resaggetpayrank_Pb GoldPodium(const Board& board, const Visit& visit) {
  Resaggetpayrank_Pb state;
  state.set_pay_num(std::ranges::find(board, nullptr, &Ranked::lord)->value);
  state.set_cur_rank(OwnRankOn(board));
  WriteBoard(board, kOnThePodium, *state.mutable_aprtop3(), visit);
  return state;
}

void CloseGoldRankings(Visit& visit) {
  const auto ended = RoundJustEnded(visit);
  if (!ended || !visit.role.notes.Once(ended->Note("rewards/ranked"))) return;
  const Round& round = *ended;

  const int payRank = OwnRankOn(PayBoard(round, visit));
  const auto places = TextParts::Entries(EventValue(kPayRankEvent, visit).Text(1), 'c');
  if (payRank >= 1 && payRank <= std::ssize(places)) {
    const TextParts& place = places[size_t(payRank - 1)];
    if (PaidIn(round, visit) >= place.Int(0))
      MailRankReward("充值排行", payRank, ParseLetteredItems(place.Text(1)), visit);
  }

  const int spendRank = OwnRankOn(SpendBoard(round, visit));
  for (const TextParts& tier :
       TextParts::Entries(EventValue(kSpendRankEvent, visit).Text(1), 'c')) {
    const TextParts band(tier.Text(0), ',');
    if (spendRank >= band.Int(0) && spendRank <= band.Int(1))
      MailRankReward("消费排行", spendRank, ParseLetteredItems(tier.Text(1)), visit);
  }
}

}  // namespace

int CampaignStars(const Visit& visit) {
  constexpr const char* kStarNotes = "campaign/stars/";
  const auto& numbers = visit.role.notes.numbers;
  int stars = 0;
  for (auto note = numbers.lower_bound(kStarNotes);
       note != numbers.end() && note->first.starts_with(kStarNotes); ++note) {
    stars += note->second;
  }
  return stars;
}

void LightRankingDots(Resgetactivityhints_Pb& dots, Visit& visit) {
  dots.set_corps_score(ScoreLadder(visit).HasClaim(visit));
  dots.set_star_ranking(StarLadder(visit).HasClaim(visit));
  dots.set_union_lv(GuildLadder(visit).HasClaim(visit));
}

void AddRewardRankings(Handlers& handlers) {
  handlers.OnNewDay(CloseOpeningContests);
  handlers.OnNewDay(CloseGoldRankings);

  handlers.On(Msg::Reqascorpsscore_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resascorpsscore_Pb, Podium(kScoreContest, ScoreBoard(visit), visit));
  });
  handlers.On(Msg::Reqascorpsscoreten_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resascorpsscoreten_Pb, TopTen(ScoreBoard(visit), visit));
  });
  handlers.On(Msg::Reqdogetcorpsscore_Pb, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    ScoreLadder(visit).Claim(asked.id(), visit);
  });
  handlers.On(Msg::Reqascorpsscore_star_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resascorpsscore_star_Pb, Podium(kStarContest, StarBoard(visit), visit));
  });
  handlers.On(Msg::Reqascorpsscoreten_star_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resascorpsscoreten_star_Pb, TopTen(StarBoard(visit), visit));
  });
  handlers.On(Msg::Reqdogetstar_Pb, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    StarLadder(visit).Claim(asked.id(), visit);
  });
  handlers.On(Msg::Reqasunionlv_Pb,
              [](Visit& visit) { visit.Answer(Msg::Resasunionlv_Pb, GuildStandings(visit)); });
  handlers.On(Msg::Reqdogetunionlv_Pb, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    GuildLadder(visit).Claim(asked.id(), visit);
  });

  handlers.On(Msg::Reqaggetpayrank_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resaggetpayrank_Pb, GoldPodium(PayBoard(RoundOf(visit), visit), visit));
  });
  handlers.On(Msg::ReqGetConsume_Pb, [](Visit& visit) {
    visit.Answer(Msg::ResGetConsume_Pb, GoldPodium(SpendBoard(RoundOf(visit), visit), visit));
  });
  handlers.On(Msg::ReqGetAllConsume_Pb, [](Visit& visit) {
    Resaggetuserank_Pb list;
    WriteBoard(SpendBoard(RoundOf(visit), visit), kOnTheLongList, *list.mutable_aprtop10(), visit);
    visit.Answer(Msg::ResGetAllConsume_Pb, list);
  });
}

}  // namespace game::world

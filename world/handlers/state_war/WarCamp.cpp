// The state war's camp: rankings, posts, errands, logs, and the rewards of the day and the week.
#include "app/text/Summed.h"
#include "net/messages/Battle.pb.h"
#include "world/handlers/state_war/StateWarHandlers.h"
#include "world/rules/Claims.h"
#include "world/rules/Mail.h"
#include "world/rules/Rounds.h"

namespace game::world {
namespace {

// The ranks whose rewards wait; 0 = no reward waits.
constexpr const char *kDayRankDue = "state/dayRankDue", *kWeekRankDue = "state/weekRankDue";
constexpr const char* kLastRound = "state/round";
// Notes of today.
constexpr const char *kDayRewardHad = "state/dayReward", *kErrandsClaimed = "state/errands";

int OwnRankIn(const std::vector<Ranked>& ranking) {
  return std::ranges::find(ranking, nullptr, &Ranked::lord)->rank;
}

void TellRanking(const PBCountry::Reqgetmedalrank_Pb& asked, Visit& visit) {
  constexpr int kOwnCountry = 1, kLongestPage = 50;
  const auto ranking = MedalRanking(visit, asked.type() == kOwnCountry ? WarCountryOf(visit) : 0);
  const int perPage = std::clamp(asked.page_num(), 1, kLongestPage);
  PBCountry::Resgetmedalrank_Pb answer;
  answer.set_page(asked.page());
  answer.set_count_page((int(ranking.size()) + perPage - 1) / perPage);
  for (const Ranked& one : ranking) {
    if ((one.rank - 1) / perPage + 1 != asked.page()) continue;
    const Fighter fighter(visit, one.lord);
    PBCountry::Mrinfo& place = *answer.add_mrinfo();
    fighter.Sign(place);
    place.set_country(fighter.country);
    place.set_lv(fighter.level);
    place.set_head(fighter.head);
    place.set_head_quality(fighter.quality);
    place.set_medal(one.value);
    place.set_rank(one.rank);
    place.set_score(fighter.side.power.score);
  }
  visit.Answer(WarMsg::ResgetMedalRank, answer);
}

void TellPosts(const PBCountry::Reqonlyidint_Pb& asked, Visit& visit) {
  PBCountry::Resgetpost_Pb answer;
  for (const Ranked& one : MedalRanking(visit, std::max(asked.id(), 1))) {
    const int post = PostOfRank(visit, one.rank);
    if (post == 0) break;
    const Fighter fighter(visit, one.lord);
    PBCountry::Posts& holder = *answer.add_posts();
    fighter.Sign(holder);
    holder.set_head(fighter.head);
    holder.set_post(post);
  }
  visit.Answer(WarMsg::Resgetpost, answer);
}

// --- Rewards

PBCountry::Resgetcountryinfo_Pb CampOf(const Notes& day, Visit& visit) {
  constexpr int kPercentAStep = 10, kMedalsAPercent = 10, kMostPercent = 50;
  Notes& notes = visit.role.notes;
  const int country = WarCountryOf(visit), cities = CitiesHeldBy(visit, country);
  int rank = 1, medals = 0;
  for (int other = 1; other <= kWarCountries; ++other) rank += CitiesHeldBy(visit, other) > cities;
  for (const Ranked& one : MedalRanking(visit, country)) medals += one.value;

  PBCountry::Resgetcountryinfo_Pb camp;
  camp.set_country(country);
  camp.set_start_time(RoundOf(visit).start);
  camp.set_end_time(RoundOf(visit).end - 1);  // of its last day
  camp.set_city_num(cities);
  camp.set_country_medal(std::to_string(medals));
  camp.set_user_medal(notes.Number(kMedals));
  camp.set_day_medal_reward(notes.Number(kDayRankDue));
  camp.set_medal_reward(notes.Number(kWeekRankDue));
  camp.set_day_reward(day.Number(kDayRewardHad) == 0);
  camp.set_city_rank(rank);
  camp.set_city_rank_add((kWarCountries + 1 - rank) * kPercentAStep);
  camp.set_new_city_num(day.Number(kCitiesTaken));
  camp.set_new_city_num_add(camp.new_city_num() * kPercentAStep);
  camp.set_day_medal(notes.Number(kDayMedals));
  camp.set_day_medal_add(std::min(camp.day_medal() / kMedalsAPercent, kMostPercent));
  return camp;
}

/// What a day has earned so far.
Items DayReward(const PBCountry::Resgetcountryinfo_Pb& camp, const Visit& visit) {
  const int percent = camp.city_rank_add() + camp.new_city_num_add() + camp.day_medal_add();
  Items reward = ParseItems(WarSettingText(visit, "day_base_reward"));
  for (ItemData& item : reward) item.num += item.num * percent / 100;
  return reward;
}

void ClaimDayReward(Visit& visit) {
  if (!visit.role.today.Once(kDayRewardHad)) return visit.Refuse(HadAlready);
  const Items reward = DayReward(CampOf(visit.role.today, visit), visit);
  visit.Give(reward);
  PBCountry::Rescommonitem_Pb answer;
  WriteItems(reward, *answer.mutable_getitems_pb()->mutable_iteminfo());
  visit.Answer(WarMsg::Resdogetdayreward, answer);
}

/// Returns what a rank has earned, and marks it as claimed.
Items TakeRankReward(const char* rankDue, Visit& visit) {
  const int rank = std::exchange(visit.role.notes.Number(rankDue), 0);
  const int type = rankDue == kWeekRankDue ? 1 : 2;
  for (const Row& band : visit.realm.rows.All("CountryDB/medal_reward")) {
    if (band.Int("type") == type && band.Int("high") <= rank && rank <= band.Int("low"))
      return band.ItemsIn("info");
  }
  return {};
}

void ClaimRankRewards(Visit& visit) {
  PBCountry::Resdogetmedalrankreward_Pb ranks;
  ranks.set_day_medal_reward(visit.role.notes.Number(kDayRankDue));
  ranks.set_medal_reward(visit.role.notes.Number(kWeekRankDue));
  visit.Answer(WarMsg::Resgetrankreward, ranks);
  visit.Give(TakeRankReward(kWeekRankDue, visit));
  visit.Give(TakeRankReward(kDayRankDue, visit));
}

// --- Errands

PBCountry::Resgeterrandinfo_Pb WarErrandsOf(const Notes& day, const Visit& visit) {
  PBCountry::Resgeterrandinfo_Pb progress;
  progress.set_day_medal(std::as_const(visit.role.notes).Number(kDayMedals));
  progress.set_over_errand_id(day.Text(kErrandsClaimed));
  progress.set_kill_num(day.Number(kDefendersBeaten));
  progress.set_use_action(day.Number(kActionUsed));
  progress.set_atk_city_hp(day.Number(kWallsBroken));
  progress.set_beat_office_num(day.Number(kOfficersBeaten));
  return progress;
}

bool IsDone(const Row& errand, const PBCountry::Resgeterrandinfo_Pb& progress) {
  const auto* count = progress.GetDescriptor()->FindFieldByName(errand.Text("condition"));
  return count &&
         progress.GetReflection()->GetInt32(progress, count) >= errand.Int("condition_value");
}

Items MissedWarErrands(const PBCountry::Resgeterrandinfo_Pb& progress, Visit& visit) {
  Items missed;
  const std::vector<int> claimed = ParseInts(progress.over_errand_id());
  for (const Row& errand : visit.realm.rows.All("CountryDB/errand_list")) {
    if (IsDone(errand, progress) && std::ranges::count(claimed, errand.Int("id")) == 0)
      missed = Summed(missed, errand.ItemsIn("reward"));
  }
  return missed;
}

void ClaimWarErrand(const PBCountry::Reqonlyidint_Pb& asked, Visit& visit) {
  const auto errand = visit.realm.rows.Find("CountryDB/errand_list", asked.id());
  if (!errand) return visit.Refuse();
  const PBCountry::Resgeterrandinfo_Pb progress = WarErrandsOf(visit.role.today, visit);
  if (!IsDone(*errand, progress)) return visit.Refuse(NotEarnedYet);
  if (std::ranges::count(ParseInts(progress.over_errand_id()), asked.id()) > 0) {
    return visit.Refuse(HadAlready);
  }
  Append(visit.role.today.Text(kErrandsClaimed), std::to_string(asked.id()));
  visit.Give(errand->ItemsIn("reward"));
  visit.Answer(WarMsg::Resgeterrandreward, WarSays(1));
}

PBCountry::Resgetcountrylog_Pb LogIn(const char* note, Visit& visit) {
  PBCountry::Resgetcountrylog_Pb log;
  for (const std::string& line : LinesOfLog(visit.role.notes.Text(note))) log.add_log_info(line);
  return log;
}

}  // namespace

/// A day on which he has won medals is ranked when it ends, and so are all his medals at the end of
/// a season. Then the next one begins: without medals, and with each city back in its country.
void CloseWarDay(Visit& visit) {
  Notes& notes = visit.role.notes;
  const auto rank = [&](int won, int days) {
    return OwnRankIn(
        visit.realm.cast.Ranking([=](const Lord& lord) { return MedalsADay(lord) * days; }, won));
  };
  const PBCountry::Resgetcountryinfo_Pb camp = CampOf(visit.lastDay, visit);
  if (camp.country() != 0 && camp.day_reward())
    MailMissed("州战俸禄", DayReward(camp, visit), visit);
  MailMissed("州战差事", MissedWarErrands(WarErrandsOf(visit.lastDay, visit), visit), visit);
  MailMissed("州战每日排名", TakeRankReward(kDayRankDue, visit), visit);
  if (const int won = std::exchange(notes.Number(kDayMedals), 0); won > 0)
    notes.Number(kDayRankDue) = rank(won, 1);
  const int round = RoundOf(visit).number;
  if (std::exchange(notes.Number(kLastRound), round) == round) return;
  MailMissed("州战总排名", TakeRankReward(kWeekRankDue, visit), visit);
  if (const int won = std::exchange(notes.Number(kMedals), 0); won > 0)
    notes.Number(kWeekRankDue) = rank(won, kDaysOfSeason);
  GiveCitiesBack(visit);
}

void AddWarCamp(Handlers& handlers) {
  handlers.On(WarMsg::ReqgetMedalRank, TellRanking);
  handlers.On(WarMsg::Reqgetpost, TellPosts);
  handlers.On(WarMsg::Reqgetcountryinfo, [](Visit& visit) {
    visit.Answer(WarMsg::Resgetcountryinfo, CampOf(visit.role.today, visit));
  });
  handlers.On(WarMsg::Reqdogetdayreward, ClaimDayReward);
  handlers.On(WarMsg::Reqgetrankreward, ClaimRankRewards);
  handlers.On(WarMsg::Reqgeterrandinfo, [](Visit& visit) {
    visit.Answer(WarMsg::Resgeterrandinfo, WarErrandsOf(visit.role.today, visit));
  });
  handlers.On(WarMsg::Reqgeterrandreward, ClaimWarErrand);
  handlers.On(WarMsg::ReqgetCountryLog,
              [](Visit& visit) { visit.Answer(WarMsg::ResgetCountryLog, LogIn(kWarLog, visit)); });
  handlers.On(WarMsg::ReqgetUserLog,
              [](Visit& visit) { visit.Answer(WarMsg::ResgetUserlog, LogIn(kOwnWarLog, visit)); });
}

}  // namespace game::world

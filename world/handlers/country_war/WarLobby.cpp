/*
 * Answers the client's questions about the country war outside the fighting: votes, roster,
 * standings, history, sign-ups and theater results. The handlers keep no state of their own. They
 * read the week, stage and slots through Theater, and count the lords of the cast afresh for each
 * answer. Two things are written here, both into the player's notes: his vote for the week and the
 * slot he joins. The lists of lords do not contain the player, so the handlers add him themselves.
 */
#include "engine/text/Dates.h"
#include "net/messages/CountryWar.pb.h"
#include "world/handlers/country_war/CountryWarHandlers.h"
#include "world/handlers/country_war/Theaters.h"
#include "world/rules/Calendar.h"
#include "world/rules/cards/LineUp.h"

namespace game::world {
namespace {

constexpr Report kVoteIsClosed{2801}, kHasVoted{2802}, kSignUpIsClosed{2803};
constexpr int kKingdoms = 3, kWeeksOfHistory = 8, kVeteransWeeks = 3;

// --- Support

std::string SupportNote(const Visit& visit) {
  // The week is part of the key, so a new week starts without a vote and nothing has to be
  // cleared.
  return Format("country_war/{0}/support", WeekOf(visit.Now(), visit));
}

/// Each lord votes for his own country, and in turn for the strongest of the week.
Rescwgetsupport_Pb Supporters(const Visit& visit) {
  const int own = std::as_const(visit.role.notes).Number(SupportNote(visit));
  // The favourite goes round the countries by week number and does not depend on strength: week
  // 2900 leaves 2 when divided by 3, so country 3 is the favourite.
  const int favourite = WeekOf(visit.Now(), visit) % kKingdoms + 1;
  Rescwgetsupport_Pb answer;
  answer.set_support(own);
  for (int country = 1; country <= kKingdoms; ++country) {
    const auto votes = std::ranges::count_if(visit.realm.cast.Lords(), [&](const Lord& lord) {
      // Lords whose level divides by 7 vote for the favourite, whatever their own country. The
      // rest vote for their own.
      return (lord.level % 7 == 0 ? favourite : lord.country) == country;
    });
    Cwsupport& support = *answer.add_cwsupport();
    support.set_country(country);
    // An own vote of 0 means that he has not voted. It matches no country, since they count from
    // 1.
    support.set_num(int(votes) + (own == country));
  }
  return answer;
}

void Support(const Reqonlyidint_Pb& asked, Visit& visit) {
  // The id is checked before it reaches the note, where 0 has to keep meaning no vote.
  if (asked.id() < 1 || asked.id() > kKingdoms) return visit.Refuse();
  if (StageOf(visit) != kSupportStage) return visit.Refuse(kVoteIsClosed);
  if (std::exchange(visit.role.notes.Number(SupportNote(visit)), asked.id()) != 0) {
    return visit.Refuse(kHasVoted);
  }
  // The note is written by now, so the count sent back includes the new vote.
  visit.Answer(Msg::Resdosupport, Supporters(visit));
}

// --- Roster

void TellRoster(Visit& visit) {
  std::vector<Cwcuser> users;
  const auto add = [&](const std::string& uid, const std::string& name, int country, int level,
                       int score) {
    Cwcuser& user = users.emplace_back();
    user.set_uid(uid);
    user.set_name(name);
    user.set_country(country);
    user.set_lv(level);
    user.set_score(score);
    user.set_is_war(1);
  };
  // The player is listed whatever his level. The least level of the roster applies to the lords
  // alone.
  add(visit.role.uid, visit.Main().name(), visit.Main().country(), visit.Level(),
      WarScoreOf(visit));
  for (const Lord* lord : WarRoster(visit)) {
    add(lord->uid, lord->name, lord->country, lord->level, lord->score);
  }
  // The sort is stable, so at equal scores the player stays ahead of the lords, and they keep the
  // roster's order.
  std::ranges::stable_sort(users, std::greater(), &Cwcuser::score);
  Rescwgetcanuser_Pb answer;
  answer.mutable_cwcuser()->Add(users.begin(), users.end());
  visit.Answer(Msg::Rescwgetcanuser_Pb, answer);
}

// --- Standings and history

struct WeekStanding {
  int country = 0, points = 0, won = 0, lost = 0;
};

/// Counts the wars of a week that have ended. The best country comes first.
std::array<WeekStanding, kKingdoms> StandingsOf(int week, const Visit& visit) {
  // Until the final sort, country n stands at index n - 1, and the loop below finds it by that.
  // The sort breaks this rule, so it has to come last.
  std::array<WeekStanding, kKingdoms> standings{{{1}, {2}, {3}}};
  for (int id = 1; id <= kTheaterCount; ++id) {
    const Theater theater(week, id, visit);
    for (const int slot : WarSlots(visit)) {
      // Wars still to come or still running add nothing, which lets the same count serve the
      // present week and past ones.
      if (!theater.IsOver(slot, visit)) continue;
      for (const int side : {0, 1}) {
        WeekStanding& standing = standings.at(size_t(theater.countries[size_t(side)] - 1));
        standing.points += theater.PointsOf(slot, side, visit);
        // A draw brings points but counts neither as won nor as lost, so the two numbers need not
        // add up to the wars fought.
        standing.won += theater.VerdictOf(slot, side, visit) == WarWon;
        standing.lost += theater.VerdictOf(slot, side, visit) == WarLost;
      }
    }
  }
  // Countries with equal points stay in the order of their numbers.
  std::ranges::stable_sort(standings, std::greater(), &WeekStanding::points);
  return standings;
}

void TellStandings(Visit& visit) {
  Rescwgetrank_Pb answer;
  for (const WeekStanding& standing : StandingsOf(WeekOf(visit.Now(), visit), visit)) {
    Cwrank& rank = *answer.add_cwrank();
    rank.set_country(standing.country);
    rank.set_num(standing.points);
  }
  visit.Answer(Msg::Rescwgetrank_Pb, answer);
}

/// The weeks that have ended since the zone opened, each under the date of its Sunday.
void TellHistory(Visit& visit) {
  const int present = WeekOf(visit.Now(), visit);
  const int opening = WeekOf(visit.Now() - visit.DaysOpen() * kDay, visit);
  // A veteran is shown three weeks from before the opening as well. Their results need no notes,
  // because VerdictOf works out by turns what he has not seen.
  const int first = opening - (visit.role.IsVeteran() ? kVeteransWeeks : 0);
  Rescwgetranklog_Pb answer;
  // The newest week comes first, the present one is left out, and at most eight are told. With
  // present 2900 and opening 2898 these are 2899 and 2898; a veteran gets five, down to 2895.
  for (int week = present - 1; week >= std::max(first, present - kWeeksOfHistory); --week) {
    const auto standings = StandingsOf(week, visit);
    std::string ranks, wars;
    // Equal points share a rank and the next rank is skipped: 9, 9 and 4 points give ranks 1, 1
    // and 3.
    for (const WeekStanding& one : standings) {
      const auto ahead = std::ranges::count_if(
          standings, [&](const WeekStanding& other) { return other.points > one.points; });
      // Taken before ranks grows, because both texts use it and must agree on which entry is the
      // first.
      const char* gap = ranks.empty() ? "" : "|";
      ranks += gap + Format("{0}:{1}:{2}", int(ahead) + 1, one.country, one.points);
      wars += gap + Format("{0}:{1}:{2}", one.country, one.won, one.lost);
    }
    Cwlog& log = *answer.add_cwlog();
    // A week's number times seven days falls on its Thursday, and three more days lead to its
    // Sunday. Week 0 gives 1970-01-04.
    log.set_day(
        engine::WallTime::At(week * kWeek + (Sunday - Thursday) * kDay, 0).Text("yyyy-MM-dd"));
    log.set_rank_info(ranks);
    log.set_war_info(wars);
  }
  visit.Answer(Msg::Rescwgetranklog_Pb, answer);
}

// --- Slots

/// Those of his own army in a slot. The enemy's are seen only when the war has begun.
std::vector<const Lord*> Comrades(const Theater& theater, int slot, const Visit& visit) {
  std::vector<const Lord*> lords = theater.LordsIn(slot, visit);
  const int own = visit.Main().country();
  // LordsIn deals out both sides together, so the enemy has to be removed afterwards. For the
  // country that rests nobody is left, as LordsIn passes over its lords.
  std::erase_if(lords, [=](const Lord* lord) { return lord->country != own; });
  return lords;
}

void TellSignUps(Visit& visit) {
  const auto theater = Theater::Current(visit);
  if (!theater) return visit.Refuse(kSignUpIsClosed);
  Rescwgetaddgames_Pb answer;
  answer.set_add_game(theater->SlotOf(visit));
  for (const int slot : WarSlots(visit)) {
    Cwagnums& joined = *answer.add_cwagnums();
    joined.set_g_id(slot);
    // The player counts in the slot he has joined, and at war in the first slot if he has joined
    // none.
    joined.set_num(int(Comrades(*theater, slot, visit).size()) + (slot == answer.add_game()));
  }
  visit.Answer(Msg::Rescwgetaddgames_Pb, answer);
}

void TellPlayersOfSlot(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto theater = Theater::Current(visit);
  if (!theater) return visit.Refuse(kSignUpIsClosed);
  Rescwgetgamesuser_Pb answer;
  const auto add = [&](const std::string& name, int level, int score) {
    Cwagusers& user = *answer.add_cwagusers();
    user.set_name(name);
    user.set_lv(level);
    user.set_score(score);
  };
  // The player comes first, and the lords follow in the roster's order. Unlike the roster's
  // answer, this one is not sorted by score.
  if (theater->SlotOf(visit) == asked.id())
    add(visit.Main().name(), visit.Level(), WarScoreOf(visit));
  for (const Lord* lord : Comrades(*theater, asked.id(), visit))
    add(lord->name, lord->level, lord->score);
  visit.Answer(Msg::Rescwgetgamesuser_Pb, answer);
}

void JoinSlot(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto theater = Theater::Current(visit);
  // Current also returns a theater while its war runs, so the war has to be ruled out separately.
  if (!theater || theater->IsAtWar(visit)) return visit.Refuse(kSignUpIsClosed);
  if (!theater->SideOf(visit.Main().country())) return visit.Refuse();
  if (!std::ranges::count(WarSlots(visit), asked.id())) return visit.Refuse();
  // Joining again overwrites the earlier choice, so he may change slots until the war begins. The
  // slot has been checked against the table, because SlotOf later returns this number as it
  // stands.
  visit.role.notes.Number(theater->Note("slot")) = asked.id();
  visit.Answer(Msg::Resdoaddgames, GrantedInWar());
}

void TellTheater(Visit& visit) {
  const auto theater = Theater::Current(visit);
  if (!theater) return visit.Refuse(kNoWarNow);
  Rescwgettheater_Pb answer;
  answer.set_t_id(theater->id);
  answer.set_war(theater->SlotOf(visit));
  for (const int slot : WarSlots(visit)) {
    // Each slot gives two entries, the left country before the right.
    for (const int country : theater->countries) {
      // For the country that rests, war is 0 and the player is counted nowhere.
      const bool hasPlayer = slot == answer.war() && country == visit.Main().country();
      const auto lords = std::ranges::count(theater->LordsIn(slot, visit), country, &Lord::country);
      Cwgnums& side = *answer.add_cwgnums();
      side.set_c_id(country);
      side.set_g_id(slot);
      side.set_num(int(lords) + hasPlayer);
      side.set_is_over(theater->IsOver(slot, visit));
    }
  }
  visit.Answer(Msg::Rescwgettheater_Pb, answer);
}

void TellTheaterResult(const Reqonlyidint_Pb& asked, Visit& visit) {
  if (asked.id() < 1 || asked.id() > kTheaterCount) return visit.Refuse();
  // Theaters of this week that are yet to come may be asked for too. None of their slots has
  // ended, so the result is then empty.
  const Theater theater(WeekOf(visit.Now(), visit), asked.id(), visit);
  Rescwgettheaterresult_Pb answer;
  answer.set_cur_country(visit.Main().country());
  for (const int slot : WarSlots(visit)) {
    if (!theater.IsOver(slot, visit)) continue;
    for (const int side : {0, 1}) {
      Cwtresult& result = *answer.add_cwtresult();
      result.set_country(theater.countries[size_t(side)]);
      result.set_t_id(theater.id);
      result.set_g_id(slot);
      result.set_num(theater.PointsOf(slot, side, visit));
      result.set_result(theater.VerdictOf(slot, side, visit));
    }
  }
  visit.Answer(Msg::Rescwgettheaterresult_Pb, answer);
}

}  // namespace

// This SideOf is not the one of Theater: it takes the whole visit and gives the player's line-up
// with its power.
int WarScoreOf(const Visit& visit) { return SideOf(visit).power.score; }

Rescommon_Pb GrantedInWar() {
  Rescommon_Pb yes;
  yes.set_is_ok(1);
  return yes;
}

void AddWarLobby(Handlers& handlers) {
  // Supporters returns its message instead of sending it, because Support answers with the same
  // count under another name.
  handlers.On(Msg::Reqcwgetsupport_Pb,
              [](Visit& visit) { visit.Answer(Msg::Rescwgetsupport_Pb, Supporters(visit)); });
  handlers.On(Msg::Reqdosupport, Support);
  handlers.On(Msg::Reqcwgetcanuser_Pb, TellRoster);
  handlers.On(Msg::Reqcwgetrank_Pb, TellStandings);
  handlers.On(Msg::Reqcwgetranklog_Pb, TellHistory);
  handlers.On(Msg::Reqcwgetaddgames_Pb, TellSignUps);
  handlers.On(Msg::Reqcwgetgamesuser_Pb, TellPlayersOfSlot);
  handlers.On(Msg::Reqdoaddgames, JoinSlot);
  handlers.On(Msg::Reqcwgettheater_Pb, TellTheater);
  handlers.On(Msg::Reqcwgettheaterresult_Pb, TellTheaterResult);
}

}  // namespace game::world

/*
 * Limits the expeditions of the campaign and rewards what is won in them. Daily chapters open on
 * certain weekdays and allow a number of attempts; event chapters yield points, which earn step
 * rewards and a place in a ranking with the lords. Admit checks a fight or sweep and CountWins
 * books its result, both hooked after the campaign's own handlers. Points and claims are noted by
 * round, so that on a new day CloseTrials and PayLastRanks can still read a finished round and
 * mail what it is owed.
 */
#include "app/text/Summed.h"
#include "engine/text/Format.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/activities/ActivityHandlers.h"
#include "world/handlers/campaign/Ledger.h"
#include "world/rules/Calendar.h"
#include "world/rules/Claims.h"
#include "world/rules/Errands.h"
#include "world/rules/Mail.h"
#include "world/rules/Rounds.h"
#include "world/rules/Vip.h"

// The campaign's handlers run the fights of the expeditions. Here they are limited and counted.
namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

constexpr int kDailyChapter = 3, kEventChapter = 4;
constexpr int kExpeditionEvent = 1, kExtraAttemptsEvent = 6;
constexpr Report kExpeditionIsShut{3202};

// --- Daily chapters

int& AttemptsUsed(const Row& chapter, Visit& visit) {
  return visit.role.today.Number("expedition/" + chapter.Text("id"));
}

// With 2 attempts in the table, 1 from VIP, 1 from the event and 3 used, 1 is left. The result can
// fall below 0 when the event ends after its extra attempts were used, so the list shows at least
// 0.
int AttemptsLeft(const Row& chapter, Visit& visit) {
  const auto event = RunningActivity(visit, kExtraAttemptsEvent);
  return chapter.Int("war_num") + VipRight("day_senior_num", visit) +
         (event ? event->Int("value") : 0) - AttemptsUsed(chapter, visit);
}

/// Goes by the weekday of the device, as the chapter's dialog does.
bool IsOpenToday(const Row& chapter, const Visit& visit) {
  // The division gives the full days since the week began, so the weekday runs from 1 to 7: two
  // and a half days into the week is day 3.
  const int weekday = TimeOfWeek(visit.Now(), visit.realm.clock.DeviceZone()) / kDay + 1;
  return std::ranges::count(ParseInts(chapter.Text("open_day")), weekday) > 0;
}

void ListDailyChapters(Visit& visit) {
  Rescycelchapter_Pb answer;
  for (const Row& chapter : visit.realm.rows.All("DB/chapter")) {
    // Chapters that are shut today are listed too, with is_open unset to false and their attempts.
    if (chapter.Int("type") != kDailyChapter) continue;
    Cycelchapter& state = *answer.add_cycelchapter();
    state.set_c_id(chapter.Int("id"));
    state.set_is_open(IsOpenToday(chapter, visit));
    state.set_num(std::max(AttemptsLeft(chapter, visit), 0));
  }
  visit.Answer(Msg::Rescycelchapter_Pb, answer);
}

// --- Chapters of the event

int& Points(int chapter, const Round& round, Visit& visit) {
  return visit.role.notes.Number(round.Note(Format("expedition/points/{0}", chapter)));
}

// Holds the points of the last step that was claimed, not the number of steps.
int& PointsClaimed(int chapter, const Round& round, Visit& visit) {
  return visit.role.notes.Number(round.Note(Format("expedition/claimed/{0}", chapter)));
}

// Several events of this kind may run at once, each naming its chapter in value, so finding just
// one of them would not be enough.
bool IsEventRunning(int chapter, const Visit& visit) {
  return std::ranges::any_of(RunningActivities(visit), [&](const Row& event) {
    return event.Int("a_id") == kExpeditionEvent && event.Int("value") == chapter;
  });
}

/// Who has no points has no rank.
std::vector<Ranked> RankingOf(int chapter, const Round& round, Visit& visit) {
  // The luck is arithmetic, not chance, so asking again does not reshuffle the lords. A lord of
  // level 40 in chapter 5 and round 2 has luck 287 % 5 = 2, hence 400 + 14 = 414 points before
  // GainedSoFar fits them to the round. Lords below level 20 get 0 and drop out.
  const auto pointsOf = [&](const Lord& lord) {
    const int luck = (lord.level * 7 + chapter + round.number) % 5;
    return lord.level < 20 ? 0 : GainedSoFar(lord.level * lord.level / 4 + luck * 7, round, visit);
  };
  auto ranking = visit.realm.cast.Ranking(pointsOf, Points(chapter, round, visit));
  std::erase_if(ranking, [](const Ranked& place) { return place.value == 0; });
  return ranking;
}

// The entry without a lord is the player's. A rank of 0 means that he is not in the ranking.
int OwnRankIn(const std::vector<Ranked>& ranking) {
  const auto own = std::ranges::find(ranking, nullptr, &Ranked::lord);
  return own == ranking.end() ? 0 : own->rank;
}

void TellPoints(const Reqgetscore_Pb& asked, Visit& visit) {
  Resgetscore_Pb answer;
  answer.set_num(Points(asked.id(), RoundOf(visit), visit));
  answer.set_use_num(PointsClaimed(asked.id(), RoundOf(visit), visit));
  answer.set_rank(OwnRankIn(RankingOf(asked.id(), RoundOf(visit), visit)));
  visit.Answer(Msg::Resgetscore_Pb, answer);
}

void TellRanking(const Reqgetscorerank_Pb& asked, Visit& visit) {
  const Round now = RoundOf(visit);
  // A finished round is known by its number alone here. In round 0 the one before would be -1,
  // which gives an empty ranking.
  const Round round = asked.old() == 1 ? Round{.number = now.number - 1} : now;
  const auto ranking =
      round.number < 0 ? std::vector<Ranked>() : RankingOf(asked.id(), round, visit);
  Resgetscorerank_Pb answer;
  answer.set_cur_rank(OwnRankIn(ranking));
  for (const Ranked& place : ranking) {
    Srinfo& line = *answer.add_srinfo();
    line.set_uid(place.lord ? place.lord->uid : visit.role.uid);
    line.set_name(place.lord ? place.lord->name : visit.Main().name());
    line.set_head(place.lord ? place.lord->Head() : visit.Main().head());
    line.set_head_quality(place.lord ? place.lord->quality : visit.Main().head_quality());
    line.set_rank(place.rank);
    line.set_num(place.value);
  }
  visit.Answer(Msg::Resgetscorerank_Pb, answer);
}

/// Returns the reward of the next step that his points have reached, and marks it as claimed;
/// nothing if there is none.
Items TakeNextStep(int chapter, const Round& round, Visit& visit) {
  // The steps of a chapter must stand in rising order, as the search stops at the first one out of
  // reach. With 100 claimed, 250 points and steps at 100, 200 and 300, it pays the step of 200;
  // the next call stops at 300. Callers take an empty result for the end, so each step needs a
  // reward.
  int& claimed = PointsClaimed(chapter, round, visit);
  for (const Row& step : visit.realm.rows.All("DB/score_reward")) {
    if (step.Int("id") != chapter || step.Int("num") <= claimed) continue;
    if (step.Int("num") > Points(chapter, round, visit)) break;
    claimed = step.Int("num");
    return step.ItemsIn("reward");
  }
  return {};
}

// One request pays one step, even if his points have reached several.
void ClaimForPoints(const Reqgetscore_Pb& asked, Visit& visit) {
  const Items reward = TakeNextStep(asked.id(), RoundOf(visit), visit);
  if (reward.empty()) return visit.Refuse(NotEarnedYet);
  Resusescore_Pb answer;
  WriteItems(reward, *answer.mutable_usitem());
  visit.Answer(Msg::Resuserscore_Pb, answer);
  visit.Give(reward);
}

void CloseTrials(Visit& visit) {
  const auto round = RoundJustEnded(visit);
  if (!round) return;
  for (const Row& chapter : visit.realm.rows.All("DB/chapter")) {
    if (chapter.Int("type") != kEventChapter) continue;
    Items missed;
    const auto next = [&] { return TakeNextStep(chapter.Int("id"), *round, visit); };
    // Each call marks its step as claimed, which ends the loop and keeps a later run from paying
    // the same step again.
    for (Items reward = next(); !reward.empty(); reward = next()) missed = Summed(missed, reward);
    MailMissed(chapter.Text("name") + "积分", missed, visit);
  }
}

void PayLastRanks(Visit& visit) {
  const int now = RoundOf(visit).number;
  // The note remembers the round in which this last ran. If it says 1 and the current round is 3,
  // the ranks of round 1 are paid and the note becomes 3. On further days of the same round
  // nothing happens.
  const Round last{.number = std::exchange(visit.role.notes.Number("expedition/round"), now)};
  if (last.number == now) return;
  for (const Row& band : visit.realm.rows.All("DB/score_rank_reward")) {
    const int rank = OwnRankIn(RankingOf(band.Int("id"), last, visit));
    const auto chapter = visit.realm.rows.Find("DB/chapter", band.Int("id"));
    // Bands of several chapters share the table, so each is checked against the rank in its own
    // chapter. Without points the rank is 0, below a band that starts at 1.
    if (!chapter || rank < band.Int("start") || rank > band.Int("end")) continue;
    const std::string trial = chapter->Text("name");
    SendMail(visit, trial + "排名奖励",
             Format("上一期{0}已经揭榜，主公名列第{1}，奖励随信奉上。", trial, rank),
             band.ItemsIn("reward"));
  }
}

// --- Fights and sweeps

void Admit(int stage, int times, Visit& visit) {
  // The last two digits of a stage count within its chapter: stage 1203 belongs to chapter 12.
  // Chapters of other types pass without a check, and event chapters have no limit on attempts.
  const auto chapter = visit.realm.rows.Find("DB/chapter", stage / 100);
  if (!chapter) return;
  if (chapter->Int("type") == kDailyChapter) {
    if (!IsOpenToday(*chapter, visit)) return visit.Refuse(kExpeditionIsShut);
    if (AttemptsLeft(*chapter, visit) < times) return visit.Refuse(NoAttemptsLeft);
  }
  if (chapter->Int("type") == kEventChapter && !IsEventRunning(stage / 100, visit))
    visit.Refuse(kExpeditionIsShut);
}

void CountWins(int stage, int times, Visit& visit) {
  const auto chapter = visit.realm.rows.Find("DB/chapter", stage / 100);
  if (!chapter) return;
  if (chapter->Int("type") == kDailyChapter) {
    // A fight that the ledger does not date to today uses up none of today's attempts, but still
    // counts as a deed.
    if (Ledger("campaign", visit).HasBegunToday()) AttemptsUsed(*chapter, visit) += times;
    CountDeed(Deed::Expedition, visit, times);
  }
  if (chapter->Int("type") != kEventChapter) return;
  // The points are the Score items among the shown rewards, and the VIP right adds a percentage.
  // For 30 points, a right of 10 and 2 sweeps that is 2 * (30 + 3) = 66. The bonus is rounded down
  // for one win before it is multiplied, so 5 points with 10 percent stay 5.
  for (const ItemData& item : visit.realm.rows.Stage(stage)->ItemsIn("reward_show")) {
    if (item.type != ItemType::Score) continue;
    Points(stage / 100, RoundOf(visit), visit) +=
        times * (item.num + item.num * VipRight("senior_get_score", visit) / 100);
  }
}

}  // namespace

void AddExpeditions(Handlers& handlers) {
  handlers.On(Msg::Reqcycelchapter_Pb, ListDailyChapters);
  handlers.On(Msg::Reqgetscore_Pb, TellPoints);
  handlers.On(Msg::Reqgetscorerank_Pb, TellRanking);
  handlers.On(Msg::Requserscore_Pb, ClaimForPoints);
  handlers.OnNewDay(CloseTrials);
  handlers.OnNewDay(PayLastRanks);
  handlers.After(Msg::Reqseniorwar_Pb,
                 [](const Reqseniorwar_Pb& asked, Visit& visit) { Admit(asked.id(), 1, visit); });
  handlers.After(Msg::Reqendseniorwar_Pb,
                 [](const Reqendwar_Pb& asked, Visit& visit) { CountWins(asked.id(), 1, visit); });
  // A sweep has no separate end message, so it is checked and booked in one go, with its number of
  // fights.
  handlers.After(Msg::Reqcommonraid_Pb, [](const Reqcommonraid_Pb& asked, Visit& visit) {
    Admit(asked.id(), asked.num(), visit);
    CountWins(asked.id(), asked.num(), visit);
  });
}

}  // namespace game::world

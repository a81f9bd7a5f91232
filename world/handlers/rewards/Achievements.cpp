// Achievements. After each change of a player the world looks whether he has completed any.
#include "app/text/Summed.h"
#include "world/handlers/rewards/RewardHandlers.h"
#include "world/rules/CityBonus.h"
#include "world/rules/DeedCounts.h"
#include "world/rules/Errands.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"

namespace game::world {
namespace {

// The status is sent to the client as a number, so the order of these names is part of the
// protocol: 0, 1, 2.
enum AchievementStatus { UnderWay, Completed, Rewarded };

/// The kinds of achievement that count a deed of the errands.
const std::map<std::string, Deed> kDeedsOfKinds = {
    {"stage_win", Deed::Stage},         {"draw_card", Deed::Draw},
    {"arena_fight", Deed::ArenaFight},  {"boss_fight", Deed::BossFight},
    {"carry_carriage", Deed::Escort},   {"explore_num", Deed::Exploration},
    {"feed_general", Deed::FeedGeneral}};

// Types without a parent each name a table of their own: type 3 leads to "DB/achievement_3". Types
// with a parent are passed over. The rows keep the order of the tables, on which TellAchievements
// depends.
std::vector<Row> AllAchievements(const Visit& visit) {
  std::vector<Row> all;
  for (const Row& type : visit.realm.rows.All("DB/achievement_type")) {
    if (type.Int("pid") != 0) continue;
    std::ranges::copy(visit.realm.rows.All("DB/achievement_" + type.Text("id")),
                      std::back_inserter(all));
  }
  return all;
}

/// Returns 0 while it is under way.
int FinishTime(int id, const Visit& visit) {
  // This picks the const overload of Number, as what the plain one returns can be written to.
  return std::as_const(visit.role.notes).Number("achievement/done/" + std::to_string(id));
}

// The state is spread over two notes: "done" holds the time of completion and "paid" becomes 1
// with the reward. Completion is asked first, so nothing counts as rewarded without it.
AchievementStatus StatusOf(const Row& row, const Visit& visit) {
  if (FinishTime(row.Int("id"), visit) == 0) return UnderWay;
  const Notes& notes = visit.role.notes;
  return notes.Number("achievement/paid/" + row.Text("id")) != 0 ? Rewarded : Completed;
}

// Generals are counted without the cards that only feed them, which lie in the same bag.

int CardsOfQuality(int quality, const Visit& visit) {
  const std::vector<int> generals = Generals(visit.realm.rows);
  const auto& cards = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem();
  return int(std::ranges::count_if(cards, [&](const Gbagitem& card) {
    return QualityOf(card.c_id()) >= quality &&
           std::ranges::count(generals, GeneralOf(card.c_id())) > 0;
  }));
}

int CollectedGenerals(const Visit& visit) {
  return int(std::ranges::count_if(Generals(visit.realm.rows),
                                   [&](int general) { return HasCollected(general, visit); }));
}

// Finds the present count for a kind: from the deeds, from the player's state, or from a note
// "tally/<kind>" that other handlers raise. BuyCoins does so for "buy_coin", for example. A new
// kind that has such a tally needs no branch here.
int CountOfKind(const std::string& kind, const TextParts& goal, const Visit& visit) {
  const Notes& notes = visit.role.notes;
  if (kDeedsOfKinds.contains(kind)) return DeedsInAll(int(kDeedsOfKinds.at(kind)), visit);
  if (kind == "user_lv") return visit.Level();
  if (kind == "star_num") return CampaignStars(visit);
  if (kind == "general_quality") return CardsOfQuality(goal.Int(0), visit);
  if (kind == "general_num") return CollectedGenerals(visit);
  if (kind == "corps_score") {
    int score = 0;
    // A place in the line-up whose card is not found adds 0.
    for (const int record : MembersOf(visit, kCampaignLineUp))
      score += visit.Card(record) ? visit.Card(record)->score() : 0;
    return score;
  }
  return notes.Number("tally/" + kind);
}

struct AchievementProgress {
  bool isDone;
  std::string text;  // as the client reads it
};

AchievementProgress ProgressOf(const Row& row, const Visit& visit) {
  const std::string kind = row.Text("type"), value = row.Text("value");
  if (kind == "stage_over") {
    // This kind is simply met or not, by having a star on the stage named in value, so its text
    // stays "0".
    return {std::as_const(visit.role.notes).Number("campaign/stars/" + value) > 0, "0"};
  }
  if (kind == "have_general" || kind == "over_achievement") {
    // Gathers the ids that are met, in the order of value, and compares the two as text. They
    // agree once no id is missing, provided that the table separates its ids just as Append does.
    std::string reached;
    for (const int id : ParseInts(value)) {
      if (kind == "have_general" ? HasCollected(id, visit) : FinishTime(id, visit) != 0)
        Append(reached, std::to_string(id));
    }
    return {reached == value, reached.empty() ? "0" : reached};
  }
  const TextParts goal(value, ':');
  // The target is the last part and a condition may stand before it: "4:10" asks for ten cards of
  // quality 4 or better, while a plain "30" is the target itself.
  const int target = goal.Int(goal.Count() - 1);
  // Once completed, the count is shown as the target, so "10:10" stays even if he gives away cards
  // later.
  const int count = StatusOf(row, visit) == UnderWay ? CountOfKind(kind, goal, visit) : target;
  return {count >= target, engine::Format("{0}:{1}", count, target)};
}

/// Returns the achievements that he has completed since the last look.
Resupoverachievement_Pb NoteCompleted(Visit& visit) {
  Resupoverachievement_Pb news;
  // Without a uid there is no player yet whose achievements could be looked at.
  if (visit.role.uid.empty()) return news;
  for (const Row& row : AllAchievements(visit)) {
    if (StatusOf(row, visit) != UnderWay || !ProgressOf(row, visit).isDone) continue;
    visit.role.notes.Number("achievement/done/" + row.Text("id")) = visit.Now();
    news.add_over(row.Int("id"));
  }
  return news;
}

/// Lists those of each chain that he has completed, and the next one.
void TellAchievements(const Reqonlyidint_Pb& asked, Visit& visit) {
  Resupachievementitem_Pb list;
  int next = 0;
  for (const Row& row : AllAchievements(visit)) {
    if (row.Int("a_two_type") != asked.id()) continue;
    const AchievementStatus status = StatusOf(row, visit);
    // An unfinished achievement is shown if it opens a chain or follows the completed one listed
    // before it. Say 1 leads to 2 and 2 to 3, and 1 is completed: next becomes 2, so 2 is listed
    // and sets next to 0, and 3 is left out. A successor must therefore come after its
    // predecessor, with no listed row of another chain between them.
    if (status == UnderWay && row.Int("is_init") == 0 && row.Int("id") != next) continue;
    next = status == UnderWay ? 0 : row.Int("next");

    Achievement& record = *list.add_achievement();
    record.set_a_id(row.Int("id"));
    record.set_status(status);
    record.set_completion_status(ProgressOf(row, visit).text);
    record.set_finish_time(std::to_string(FinishTime(row.Int("id"), visit)));
  }
  visit.Answer(Msg::Resachievement_Pb, list);
}

void TellOverview(Visit& visit) {
  std::map<int, int> waiting, points;
  int completed = 0;
  for (const Row& row : AllAchievements(visit)) {
    const AchievementStatus status = StatusOf(row, visit);
    const int worth = status == UnderWay ? 0 : row.Int("add_value");
    completed += worth;
    // Adding even a worth of 0 creates the entry, so types without a completed achievement are
    // sent too, with 0.
    points[row.Int("a_one_type")] += worth;
    // One that waits for its reward is counted under both of its types, in the same map, while
    // points are kept for the first type alone.
    waiting[row.Int("a_one_type")] += status == Completed;
    waiting[row.Int("a_two_type")] += status == Completed;
  }
  const auto packed = [](const std::map<int, int>& numbers) {
    std::string list;
    for (const auto& [type, number] : numbers)
      Append(list, engine::Format("{0}:{1}", type, number));
    return list;
  };
  Resgetachipandect_Pb overview;
  // Points are given out with the reward, so this is what he has claimed, while the maximum also
  // includes what is completed and still waits.
  overview.set_a_value(visit.Has(ItemType::Achievement));
  overview.set_max_a_value(completed);
  overview.set_reward_num(packed(waiting));
  overview.set_type_value(packed(points));
  overview.set_is_open(1);
  visit.Answer(Msg::Resgetachievementpandect_Pb, overview);
}

/// Gives its points, and returns its reward.
Items SettleAchievement(const Row& row, Visit& visit) {
  visit.role.notes.Number("achievement/paid/" + row.Text("id")) = 1;
  visit.Give({ItemType::Achievement, 0, row.Int("add_value")});
  return WithCityBonus(row.ItemsIn("reward"), visit);
}

void ClaimAchievement(const Reqonlyidint_Pb& asked, Visit& visit) {
  for (const Row& row : AllAchievements(visit)) {
    if (row.Int("id") != asked.id()) continue;
    const AchievementStatus status = StatusOf(row, visit);
    if (status != Completed) return visit.Refuse(status == UnderWay ? NotEarnedYet : HadAlready);
    visit.Give(SettleAchievement(row, visit));
    return AnswerGranted(visit);
  }
  visit.Refuse();
}

void ClaimAllAchievements(Visit& visit) {
  Items rewards;
  for (const Row& row : AllAchievements(visit)) {
    // Rewards are added up over all tables, so that he gets one answer with one list.
    if (StatusOf(row, visit) == Completed) rewards = Summed(rewards, SettleAchievement(row, visit));
  }
  rewards.empty() ? visit.Refuse(NotEarnedYet) : AnswerWithItems(rewards, visit);
}

}  // namespace

int AchievementsWaiting(Visit& visit) {
  // Looking first makes sure that what he has just achieved is in the count.
  NoteCompleted(visit);
  return int(std::ranges::count_if(
      AllAchievements(visit), [&](const Row& row) { return StatusOf(row, visit) == Completed; }));
}

void AddAchievements(Handlers& handlers) {
  // Most changes complete nothing, and then no message is sent.
  handlers.OnChange([](Visit& visit) {
    const Resupoverachievement_Pb news = NoteCompleted(visit);
    if (news.over_size() > 0) visit.Tell(Msg::Resupoverachievement_Pb, news);
  });
  handlers.OnLogin(NoteCompleted);  // what he had before is no news
  handlers.On(Msg::Reqachievement_Pb, TellAchievements);
  handlers.On(Msg::Reqgetachievementpandect_Pb, TellOverview);
  handlers.On(Msg::Reqgetreward_Pb, ClaimAchievement);
  handlers.On(Msg::Reqdodecompose_ach_Pb, ClaimAllAchievements);
}

}  // namespace game::world

#include "app/text/Summed.h"
#include "world/handlers/pvp/PvpHandlers.h"
#include "world/rules/Errands.h"
#include "world/rules/Mail.h"
#include "world/rules/Vip.h"

// The lords stand in the order of their power, and the winner of a challenge takes the better of
// the two ranks. Each night the player's rank is rewarded, whether he has fought or not, and then
// the lord below challenges him. What he has not collected by the next night comes by mail.

namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

constexpr Report kRankHasChanged{2703};
constexpr int kArenaUnlock = 48;
constexpr const char* kArenaOrder = "arena/order";  // the uids, from rank 1 down
constexpr const char* kArenaRival = "arena/rival";  // while he is being fought
constexpr const char* kArenaFights = "arena/fights";
constexpr const char* kArenaLog = "arena/log";
constexpr const char* kRankToReward = "arena/reward";

/// All lords and the player by their ranks, which count from 1.
class Standings {
 public:
  explicit Standings(Visit& visit)
      : visit(visit), uids(SplitText(visit.role.notes.Text(kArenaOrder))) {
    FindRenamed();
    if (!uids.empty()) return;
    constexpr int kVeteransRank = 20;
    for (const Ranked& line :
         visit.realm.cast.Ranking([](const Lord& lord) { return lord.score; }, 0)) {
      if (line.lord) uids.push_back(line.lord->uid);
    }
    uids.insert(visit.role.IsVeteran() ? uids.begin() + kVeteransRank - 1 : uids.end(),
                visit.role.uid);
  }

  int RankOf(const std::string& uid) const {
    return int(std::ranges::find(uids, uid) - uids.begin()) + 1;
  }
  int Own() const { return RankOf(visit.role.uid); }
  /// Returns null for the player's rank, and for one that nobody has.
  const Lord* At(int rank) const {
    return rank >= 1 && rank <= std::ssize(uids) ? visit.realm.cast.Find(uids[size_t(rank - 1)])
                                                 : nullptr;
  }

  /// Five ranks: the player's, and four within his reach, better ones where there are any.
  std::set<int> Offered() const {
    constexpr size_t kPlaces = 5;
    std::set<int> ranks{Own()};
    for (const int step : {-1, -2, -4, -7, -3, 1, 2, 3, 4}) {
      if (ranks.size() < kPlaces && At(Own() + step)) ranks.insert(Own() + step);
    }
    return ranks;
  }

  /// Moves the ranks after a challenge, and writes it into the log.
  void Settle(const Lord& lord, bool playerChallenged, bool challengerWon) {
    const int challenger = playerChallenged ? Own() : RankOf(lord.uid);
    const int defender = playerChallenged ? RankOf(lord.uid) : Own();
    if (challengerWon && defender < challenger)
      std::swap(uids[size_t(challenger - 1)], uids[size_t(defender - 1)]);
    std::string& order = visit.role.notes.Text(kArenaOrder) = "";
    for (const std::string& uid : uids) Append(order, uid);
    Chronicle(visit, kArenaLog)
        .Add(Format("{0}|{1}|{2}|{3}|{4}|{5}|{6}", playerChallenged ? 1 : 2, lord.uid, lord.name,
                    int(challengerWon), challenger, defender, visit.Now()));
  }

 private:
  /// Whoever is no lord is the player, whose file had another number when this was written.
  void FindRenamed() {
    if (Own() <= std::ssize(uids)) return;
    const auto isHis = [&](const std::string& uid) { return !visit.realm.cast.Find(uid); };
    const auto place = std::ranges::find_if(uids, isHis);
    if (place != uids.end()) *place = visit.role.uid;
  }

  Visit& visit;
  std::vector<std::string> uids;
};

void TellArena(Visit& visit) {
  const Standings standings(visit);
  Ressportsinfo_Pb answer;
  answer.set_no_in(0);
  answer.set_rank(standings.Own());
  answer.set_atk_num(visit.role.today.Number(kArenaFights));
  answer.set_have_reward(visit.role.notes.Number(kRankToReward) > 0);
  for (const int rank : standings.Offered()) {
    const Lord* lord = standings.At(rank);
    const Side side = lord ? SideOf(visit, *lord) : SideOf(visit);
    Rlist& entry = *answer.add_rlist();
    entry.set_uid(side.uid);
    entry.set_rank(rank);
    entry.set_name(lord ? lord->name : visit.Main().name());
    entry.set_score(side.power.score);
    WriteMembers(side, *entry.mutable_sportsmem());
  }
  visit.Answer(Msg::Ressportsinfo_Pb, answer);
}

void StartChallenge(const Reqstartsports_Pb& asked, Visit& visit) {
  const Standings standings(visit);
  const Lord* lord = visit.realm.cast.Find(asked.id());
  if (!lord || !standings.Offered().contains(standings.RankOf(lord->uid)))
    return visit.Refuse(kRankHasChanged);
  const Side ours = SideNamed(asked.atk_id(), visit);
  if (ours.generals.empty()) return visit.Refuse(kLineUpIsEmpty);
  const bool isFree = visit.role.today.Number(kArenaFights)++ < VipRight("free_sport_num", visit);
  if (!isFree &&
      !visit.Take({{ItemType::Prop, visit.realm.rows.Setting("sports_war_need_prop"), 1}})) {
    return visit.Refuse(NoAttemptsLeft);
  }
  visit.role.notes.Text(kArenaRival) = lord->uid;
  Resstartsports_Pb answer;
  answer.set_id(lord->uid);
  answer.set_name(lord->name);
  *answer.mutable_warcorpsinfo_pb() = Fight(ours, SideOf(visit, *lord));
  visit.Answer(Msg::Resstartsports_Pb, answer);
}

void EndChallenge(const Reqendsports_Pb& asked, Visit& visit) {
  constexpr int kCoinsALevel = 200;
  const Lord* lord = visit.realm.cast.Find(std::exchange(visit.role.notes.Text(kArenaRival), ""));
  if (!lord || lord->uid != asked.id()) return visit.Refuse(kNoFightIsOn);
  Standings standings(visit);
  standings.Settle(*lord, true, IsWon(asked.endwar_pb()));
  CountDeed(Deed::ArenaFight, visit);
  Resendsports_Pb answer;
  answer.set_rank(standings.Own());
  if (IsWon(asked.endwar_pb())) {
    const Items spoils{{ItemType::Coin, 0, kCoinsALevel * lord->level}, {ItemType::Gold, 0, 5}};
    visit.Give(spoils);
    WriteItems(spoils, *answer.mutable_sgetitem());
  }
  visit.Answer(Msg::Resendsports_Pb, answer);
}

Items RewardOfRank(int rank, const Visit& visit) {
  Items reward;
  for (const Row& band : visit.realm.rows.All("DB/sports_reward")) {
    if (band.Int("high") <= rank && rank <= band.Int("low"))
      reward = Summed(reward, band.ItemsIn("info"));
  }
  return reward;
}

void ClaimArenaReward(Visit& visit) {
  const int rank = std::exchange(visit.role.notes.Number(kRankToReward), 0);
  if (rank < 1) return visit.Refuse(NoReport);  // two answers in a row may both have announced it
  visit.Give(RewardOfRank(rank, visit));
  Rescommon_Pb answer;
  answer.set_is_ok(rank);
  visit.Answer(Msg::ResGetSportReward_Pb, answer);
}

void PassArenaNight(Visit& visit) {
  if (!HasUnlocked(kArenaUnlock, visit)) return;
  Standings standings(visit);
  Items missed;
  for (int nights = std::min(visit.daysPassed, kMostNights); nights > 0; --nights) {
    int& toReward = visit.role.notes.Number(kRankToReward);
    missed = Summed(missed, RewardOfRank(std::exchange(toReward, standings.Own()), visit));
    if (const Lord* below = standings.At(standings.Own() + 1))
      standings.Settle(*below, false, below->score > SideOf(visit).power.score);
  }
  MailMissed("竞技场", missed, visit);
}

}  // namespace

void AddArena(Handlers& handlers) {
  handlers.On(Msg::Reqsportsinfo_Pb, TellArena);
  handlers.On(Msg::Reqstartsports_Pb, StartChallenge);
  handlers.On(Msg::Reqendsports_Pb, EndChallenge);
  handlers.On(Msg::ReqGetSportReward_Pb, ClaimArenaReward);
  handlers.On(Msg::Reqsportslog_Pb, [](Visit& visit) {
    Ressportslog_Pb answer;
    Chronicle(visit, kArenaLog).WriteTo(*answer.mutable_sportslog());
    visit.Answer(Msg::Ressportslog_Pb, answer);
  });
  handlers.OnNewDay(PassArenaNight);
}

}  // namespace game::world

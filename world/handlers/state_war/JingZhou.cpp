// The battle for JingZhou. It runs each day until the player has fought three times.
#include "net/messages/Battle.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/state_war/StateWarHandlers.h"
#include "world/rules/Errands.h"

namespace game::world {
namespace {

constexpr int kFightsADay = 3, kLives = 3, kLordsACountry = 6, kFeatsOfDefeat = 10;
constexpr Report kJingZhouIsOver{2910}, kNoLivesLeft{2911};

// Notes of today.
constexpr const char *kJzFights = "state/jz/fights", *kJzWins = "state/jz/wins";
constexpr const char *kJzFeats = "state/jz/feats", *kJzLog = "state/jz/log";

std::string LivesLostNote(const Lord& lord) { return "state/jz/lost/" + lord.uid; }

/// What beating him brings.
int BountyOf(int level) { return 40 + level; }

struct Contender {
  const Lord* lord;  // null is the player
  int country, fights, wins, lives, feats;
};

/// The player and the lords who suit his strength, by their feats. Each of them has fought once.
std::vector<Contender> Contenders(const Visit& visit) {
  const Notes& today = visit.role.today;
  const int fights = today.Number(kJzFights), wins = today.Number(kJzWins);
  std::vector<Contender> all{{nullptr, WarCountryOf(visit), fights, wins, kLives - (fights - wins),
                              today.Number(kJzFeats)}};
  const Cast& cast = visit.realm.cast;
  std::map<int, int> sent;
  for (const Lord* lord : cast.Near(FittingLevel(visit), int(cast.Lords().size()))) {
    if (++sent[lord->country] > kLordsACountry) continue;
    const int won = sent[lord->country] % 2;
    all.push_back({lord, lord->country, 1, won,
                   kLives - 1 + won - today.Number(LivesLostNote(*lord)),
                   won ? BountyOf(lord->level) : kFeatsOfDefeat});
  }
  std::ranges::stable_sort(all, std::greater(), &Contender::feats);
  return all;
}

/// Writes what a country's contenders have done together.
void SumUp(const std::vector<Contender>& all, int country, auto& sums) {
  int fights = 0, wins = 0, lives = 0;
  for (const Contender& one : all) {
    if (one.country != country) continue;
    fights += one.fights;
    wins += one.wins;
    lives += one.lives;
  }
  sums.set_battle_num(fights);
  sums.set_win_num(wins);
  sums.set_blood(lives);
}

/// The country with the most lives left leads.
void TellContest(Visit& visit) {
  constexpr int kRunning = 1, kUntilNextRound = 2;
  const std::vector<Contender> all = Contenders(visit);
  const Contender& own = *std::ranges::find(all, nullptr, &Contender::lord);
  PBCountry::Resgetbattlerank_Pb contest;
  contest.set_state(own.fights < kFightsADay ? kRunning : kUntilNextRound);
  contest.set_start_time("明日 0:00");
  contest.set_win_num(own.wins);
  contest.set_battle_num(own.fights);
  contest.set_blood(own.lives);
  contest.set_feats_num(own.feats);
  for (int country = 1; country <= kWarCountries; ++country) {
    PBCountry::Country_info& side = *contest.add_country_info();
    side.set_country(country);
    SumUp(all, country, side);
  }
  auto& sides = *contest.mutable_country_info();
  std::stable_sort(sides.begin(), sides.end(),
                   [](const auto& a, const auto& b) { return a.blood() > b.blood(); });
  for (int rank = 0; PBCountry::Country_info & side : sides) side.set_rank(++rank);
  visit.Answer(WarMsg::Resgetbattlerank_Pb, contest);
}

void WriteContender(const Fighter& fighter, const Contender& one, int rank, auto& record) {
  record.set_uid(fighter.side.uid);
  record.set_name(fighter.name);
  record.set_head(fighter.head);
  record.set_head_quality(fighter.quality);
  record.set_rank(rank);
  record.set_score(fighter.side.power.score);
  record.set_feats_num(one.feats);
}

void TellArmy(const PBCountry::Reqgetbattlecityuser_Pb& asked, Visit& visit) {
  const std::vector<Contender> all = Contenders(visit);
  PBCountry::Resgetbattlecityuser_Pb army;
  SumUp(all, asked.country(), army);
  army.set_can_atk(asked.country() != WarCountryOf(visit));
  for (const Contender& one : all) {
    if (one.country != asked.country()) continue;
    const Fighter fighter(visit, one.lord);
    PBCountry::Battle_users& user = *army.add_battle_users();
    WriteContender(fighter, one, army.battle_users_size(), user);
    user.set_mem(fighter.Members());
    user.set_win_num(one.wins);
    user.set_battle_num(one.fights);
    user.set_blood(one.lives);
    user.set_rewards(BountyOf(fighter.level));
  }
  visit.Answer(WarMsg::Resgetbattlecityuser_Pb, army);
}

void TellContenders(Visit& visit) {
  PBCountry::Resgetpersonalrank_pb ranking;
  for (const Contender& one : Contenders(visit)) {
    PBCountry::User_rank& place = *ranking.add_user_rank();
    WriteContender(Fighter(visit, one.lord), one, ranking.user_rank_size(), place);
    place.set_country(one.country);
  }
  visit.Answer(WarMsg::Resgetpersonalrank, ranking);
}

/// Only the player's fights are logged, so both logs hold the same.
void TellJingZhouLog(const PBCountry::Reqgetbattlelog_Pb& asked, Visit& visit) {
  constexpr int kPerPage = 2;
  const std::vector<std::string> lines = LinesOfLog(visit.role.today.Text(kJzLog));
  PBCountry::Resgetbattlelog_Pb log;
  log.set_sum_page((int(lines.size()) + kPerPage - 1) / kPerPage);
  for (int i = 0; i < std::ssize(lines); ++i) {
    if (i / kPerPage + 1 == asked.page()) log.add_log_info(lines[size_t(i)]);
  }
  visit.Answer(WarMsg::Resgetbattlelog_Pb, log);
}

/// Refuses, and returns null, unless the player may fight him now.
const Lord* FindOpponent(const std::string& uid, Visit& visit) {
  const auto refuse = [&](Report why) { return visit.Refuse(why), nullptr; };
  if (visit.role.today.Number(kJzFights) >= kFightsADay) return refuse(kJingZhouIsOver);
  const Lord* lord = visit.realm.cast.Find(uid);
  const std::vector<Contender> all = Contenders(visit);
  const auto foe = std::ranges::find(all, lord, &Contender::lord);
  if (!lord || foe == all.end() || foe->country == WarCountryOf(visit)) return refuse(CannotBeDone);
  return foe->lives > 0 ? lord : refuse(kNoLivesLeft);
}

void StartDuel(const PBCountry::Reqgetdfdcorps_Pb& asked, Visit& visit) {
  const Lord* foe = FindOpponent(asked.dfd_uid(), visit);
  if (foe) visit.Answer(WarMsg::ResgetbattleStartWar, BeginWarFight(visit, foe, 0));
}

void EndDuel(const PBCountry::Reqendwar_Pb& report, Visit& visit) {
  if (EndWarFight(visit, report.id()) != 0) return visit.Refuse();
  const Lord* foe = FindOpponent(report.id(), visit);
  if (!foe) return;
  Notes& today = visit.role.today;
  const bool won = IsWon(report);
  const int feats = won ? BountyOf(foe->level) : kFeatsOfDefeat;
  ++today.Number(kJzFights);
  today.Number(kJzWins) += won;
  today.Number(LivesLostNote(*foe)) += won;
  today.Number(kJzFeats) += feats;
  AddToLog(today.Text(kJzLog), Format("1|{0}|{1}|{2}|{3}|{4}", int(won), foe->name, feats,
                                      visit.Main().name(), visit.Now()));
  CountDeed(Deed::WarFight, visit);

  const Items spoils{{ItemType::Feats, 0, feats}};
  visit.Give(spoils);
  PBCountry::Resendwar_Pb result;
  WriteItems(spoils, *result.mutable_getitems_pb()->mutable_iteminfo());
  result.set_city_hp(feats);
  visit.Answer(WarMsg::Resbattleendwar_Pb, result);
}

}  // namespace

void AddJingZhou(Handlers& handlers) {
  handlers.On(WarMsg::Reqgetbattlerank_Pb, TellContest);
  handlers.On(WarMsg::Reqgetbattlecityuser_Pb, TellArmy);
  handlers.On(WarMsg::Reqgetpersonalrank, TellContenders);
  handlers.On(WarMsg::Reqgetbattlelog_Pb, TellJingZhouLog);
  handlers.On(WarMsg::ReqgetbattleStartWar, StartDuel);
  handlers.On(WarMsg::Reqbattleendwar_Pb, EndDuel);
}

}  // namespace game::world

/*
 * Spends the simulated player's session on the daily offers: every step sends a request to a
 * server, and the answer or a refusal decides what comes next. A fight is a start request, then
 * Wins, which moves the clock by 50 seconds and rolls the result, then an end request that carries
 * the text from Outcome. Loops with fights check HasTime before each round, while loops without
 * fights run until the server refuses. Progress such as stages passed or fights used is read back
 * from the role, so the server has to have recorded one step before the next is chosen.
 */
#include "net/messages/Arena.pb.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Exploration.pb.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Rewards.pb.h"
#include "net/messages/Social.pb.h"
#include "net/messages/Stars.pb.h"
#include "net/messages/StateWar.pb.h"
#include "world/handlers/state_war/StateWarHandlers.h"
#include "world/months/Player.h"
#include "world/rules/cards/Par.h"

// What each day offers: rewards, contests, bosses, the guild and the war.
namespace game::world {

using namespace ProtocolBuf;
using engine::Format;

/// The report of a fight that was won or lost.
std::string Outcome(bool isWon) {
  // Doubled braces give single ones in the text, so a win reads endwar_pb { star: '3' time: 40 ...
  // } and a loss differs only in its star of 0.
  return Format("endwar_pb {{ star: '{0}' time: 40 carom: 5 overinfo: '' }}", isWon ? 3 : 0);
}

// Play calls this first and last, so what the session itself has earned is collected too. Most
// refusals are ignored here, because a reward that is not due must not keep him from the next.
void Player::Claim() {
  Ask(Msg::Reqsign_Pb);
  Ask(Msg::Reqgetdayaction_Pb);
  // The refusal is the only way out, since nothing here moves the clock.
  while (Ask(Msg::Reqdogetonlinereward_Pb)) {
  }
  // The answer is kept in a variable of the loop because erranditem() refers into it; looping over
  // the field of a temporary would leave that reference dangling.
  for (const auto told = device.Get(Msg::Reqgeterrand);
       const Erranditem& errand : told.erranditem()) {
    if (errand.status() == 1) Ask(Msg::Reqovererrand_Pb, Format("id: {0}", errand.e_id()));
  }
  AskEach(Msg::Reqdolivereward, "id", {20, 50, 80, 120});
  Ask(Msg::Reqdodecompose_ach_Pb);
  AskEach(Msg::Reqdogetloginreward_Pb, "receive_num", {1, 2, 3, 4, 5, 6, 7});
  AskEach(Msg::Reqopen_Pb, "day", {1, 2, 3, 4, 5, 6, 7});
  // AskEach does not look at the answers, so a refused number does not stop the later ones.
  AskEach(Msg::Requsegolv, "day", {10, 15, 20, 25, 30, 35, 40, 50, 60});
  AskEach(Msg::Requsecountday_Pb, "day", {7, 14, 21});
  for (const auto told = device.Get(Msg::Reqgetmail_Pb, "page: 1 num: 400");
       const Maillist& mail : told.maillist()) {
    if (mail.have_affix()) Ask(Msg::Reqgetaffix_Pb, Format("id: {0} pos: 99", mail.id()));
  }
}

void Player::FightInArena() {
  // The list is fetched again for each fight, since a result can change the ranks.
  while (HasTime()) {
    const Rlist* rival = nullptr;
    const auto arena = device.Get(Msg::Reqsportsinfo_Pb);
    for (const Rlist& one : arena.rlist()) {
      if (one.uid() == Main().uid()) continue;
      const bool isBetter = one.score() <= Power() && (!rival || one.rank() < rival->rank());
      // The first rival is taken whatever his score, and gives way to the next one as long as he
      // is too strong; after that only a beatable rival of better rank replaces him. With a power
      // of 100, scores 150, 120 and 90 follow each other in the choice, and then an 80 wins only
      // with a lower rank number than the 90. If all are too strong, the last one remains.
      if (!rival || rival->score() > Power() || isBetter) rival = &one;
    }
    const std::string who = rival ? Format("id: '{0}'", rival->uid()) : "";
    // An empty list ends the loop before anything is sent. TeamAs begins each entry with a space,
    // so it can follow the id directly.
    if (!rival || !Ask(Msg::Reqstartsports_Pb, who + TeamAs("atk_id"))) break;
    Ask(Msg::Reqendsports_Pb, who + " " + Outcome(Wins(rival->score())));
  }
  Ask(Msg::ReqGetSportReward_Pb);
}

void Player::FightOnLadder() {
  while (HasTime()) {
    int least = INT_MAX;
    std::string rival;
    for (const TextParts& one : TextParts::Entries(device.Get(Msg::Reqmultgetcanatk).can_atk())) {
      const Lord* lord = realm.cast.Find(one.Text(0));
      const auto guard = realm.rows.Find("DB/mult_sports_npc", one.Int(0));
      // A player's score comes first, then that of the table's row. Who is in neither gets
      // INT_MAX, which is never below least, so he cannot be chosen.
      const int power = lord ? lord->score : guard ? guard->Int("score") : INT_MAX;
      if (power < least) least = power, rival = one.Text(0);
    }
    const std::string who = Format("id: '{0}'", rival);
    if (!Ask(Msg::Reqmultsportstartwar, who)) break;
    Ask(Msg::Reqmultsportendwar, who + " " + Outcome(Wins(least)));
  }
  Ask(Msg::Reqmultgetreward);
}

/// Fights the world's boss and the guild's. In a fight he deals some twelve times his power.
void Player::FightBosses() {
  constexpr int kDamage = 12;
  // The requests are auto parameters because each has its own type. Both have to be granted for
  // true, so a refused start or end finishes the loop that called it.
  const auto fight = [&](auto start, auto end) {
    if (!Ask(start, TeamAs("atk"))) return false;
    // Called only to let the time of a fight pass: its result is dropped, and the report below is
    // a victory with, for a power of 5000, a damage of 60000.
    Wins(1);
    return Ask(end, Format("damage: {0} {1}", Power() * kDamage, Outcome(true)));
  };
  while (HasTime() && device.Get(Msg::Reqgetuserbossinfo_Pb).num() > 0 &&
         fight(Msg::Reqstartboss_Pb, Msg::Reqendboss_Pb)) {
  }
  // The setting limits the guild's boss to the free fights, counted by the role's own number for
  // today.
  const int free = realm.rows.Setting("union_boss_atk_num");
  while (HasTime() && Self().today.Number("member/bossFights") < free &&
         fight(Msg::Reqstartunionboss_Pb, Msg::Reqendunionboss_Pb)) {
  }
}

void Player::Explore() {
  // The deduced return type drops the reference, so each call hands out a copy of the list that
  // outlives the answer.
  const auto tasks = [&] { return device.Get(Msg::Requpexplore_Pb).exploreitem(); };
  // Tasks are ended first and then listed again, so that the second loop sees what is on offer
  // afterwards.
  for (const Exploreitem& task : tasks())
    Ask(Msg::Reqoverexplore_Pb, Format("pos: {0}", task.pos()));
  for (const Exploreitem& task : tasks()) {
    int needed = realm.rows.Find("DB/explore_task", task.id())->Int("need_card_num");
    std::string sent;
    // The cards are read again for each task, so that those sent on the previous one show up as
    // exploring.
    for (const Card& card : Cards()) {
      const bool canGo = Profession(card) < 7 && card.is_explore() < 1;
      // The count goes down last in the condition, so only cards that can go use it up. With two
      // needed and the first card in the team, the second and third are sent.
      if (canGo && !std::ranges::count(team, card.id()) && needed-- > 0)
        sent += Format(" card_id: {0}", card.id());
    }
    Ask(Msg::Reqstartexplore_Pb,
        Format("pos: {0} id: {1} double: 0", task.pos(), task.id()) + sent);
  }
}

// What was carried before is ended before a new task is asked for. Play calls this twice, and a
// refusal at one step does not stop the others.
void Player::Escort() {
  Ask(Msg::Reqoutsupplies_Pb);
  Ask(Msg::Reqendcarry_Pb);
  Ask(Msg::Reqcarrytask_Pb);
  Ask(Msg::Reqstartcarry_Pb, "use_gold: 0 help_uid: '0'" + TeamAs("atk"));
}

void Player::ServeGuild() {
  constexpr int kCoins = 1, kTechs = 8, kBid = 65;
  // An id of 0 means that he has no guild; he stays with the first one that grants his
  // application.
  if (Main().union_id() == 0) {
    for (const auto told = device.Get(Msg::Reqcanaddunion_Pb);
         const Canaddunion& guild : told.canaddunion()) {
      if (Ask(Msg::Reqapplyaddunion, Format("id: {0}", guild.id()))) break;
    }
  }
  while (Ask(Msg::Reqdodonate, Format("type: {0}", kCoins))) {
  }
  Ask(Msg::Reqgetsalaries);
  Ask(Msg::Reqdowater, Format("id: '{0}'", Main().uid()));
  Ask(Msg::ReqdoHarvest);
  for (const auto told = device.Get(Msg::Requnionauction_Pb); const Auctions& lot : told.auctions())
    Ask(Msg::Requnionbidder_Pb, Format("id: {0} price: {1}", lot.id(), kBid));
  for (int tech = 1; tech <= kTechs; ++tech) {
    while (Ask(Msg::Reqdouserstudy, Format("id: {0}", tech))) {
    }
  }
  for (const auto told = device.Get(Msg::Requnionstage_Pb);
       const Unionstage& stage : told.unionstage()) {
    const std::string which = Format("id: {0}", stage.id());
    // Wins comes last because it costs time. Against a foe of 1 its chance is already above one at
    // a power of 2, so it mainly stands for the length of the fight.
    if (HasTime() && stage.is_atk() == 0 && Ask(Msg::Requnionstartwar_Pb, which) && Wins(1))
      Ask(Msg::Requnionendwar_Pb, which + " " + Outcome(true));
  }
  Ask(Msg::ReqUwarSignup);
  for (const auto told = device.Get(Msg::ReqUwarGetunionmeminfo, "id: 0");
       const Uwmeminfo& foe : told.uwmeminfo()) {
    const std::string who = Format("id: '{0}'", foe.uid());
    // Members stronger than he is are passed over without a request.
    if (foe.corps_score() <= Power() && HasTime() &&
        Ask(Msg::ReqUwarStartwar, who + TeamAs("atk_id")))
      Ask(Msg::ReqUwarEndwar, who + " " + Outcome(Wins(foe.corps_score())));
  }
}

/// Hunts once a day from the first fort, as far as he comes.
void Player::HuntTreasure() {
  constexpr int kStages = 10, kFort = 1;
  constexpr double kGuardsOfPar = 0.9;
  if (Self().today.Number("treasure/freeResets") == 0) Ask(Msg::Reqresetstage_Pb);
  while (HasTime()) {
    // The next stage follows the last one passed, or the one after it if the current one is done:
    // with 3 passed that is 4, or 5 once done is set.
    const int stage = Note("treasure/passed") + 1 + (Note("treasure/done") != 0);
    if (stage > kStages) return;
    const auto guards = device.Get(Msg::Reqtreasureenterstage_Pb, Format("id: {0}", stage));
    if (realm.rows.Find("DB/treasure_stage", stage)->Int("type") != kFort) {
      // Without a fight no time passes, so a refused box has to end the hunt or the loop would
      // stay at this stage.
      if (!Ask(Msg::Reqtruesuregetbox_Pb)) return;
      continue;
    }
    if (!Ask(Msg::Reqstarttreasurewar_Pb, TeamAs("atk"))) return;
    // This local team hides the member of the same name; TeamAs above still reads the member.
    const auto team = realm.rows.Find("DB/treasure_npc", ToInt(guards.dfd_id()));
    // The score in the answer is preferred. Without one, nine tenths of the par for the row's
    // level are used, so a par of 10000 gives 9000, and without a row the foe counts as 1.
    const bool isWon = Wins(guards.score() > 0 ? guards.score()
                            : team             ? ParPower(team->Int("lv")) * kGuardsOfPar
                                               : 1);
    Ask(Msg::Reqendtreasurewar_Pb, "atk: '' dfd: '' " + Outcome(isWon));
    // The defeat is reported before he leaves, so that the fight is closed on the server.
    if (!isWon) return;
  }
}

void Player::ReadStars() {
  constexpr int kLeastQuality = 4;
  std::string sent;
  int places = device.Get(Msg::ReqgetUserStarBoss).general_num();
  for (const Card& card : Cards()) {
    // Cards are taken in the order of the bag until the places are full, not by strength. Only
    // suitable ones use up a place.
    if (Profession(card) < 7 && QualityOf(card.c_id()) >= kLeastQuality && places-- > 0)
      sent += Format(" ids: {0}", card.id());
  }
  Ask(Msg::Reqstarbosschangemem, sent);
  Ask(Msg::Reqgetstarsoul);
  if (Self().today.Number("starboss/quick") == 0) Ask(Msg::Reqfastgetstarsoul);
  Ask(Msg::Reqnextstarboss);
}

// --- The war

void Player::GoToWar() {
  constexpr int kOpensAt = 35;
  if (Level() < kOpensAt || !Ask(WarMsg::Reqgetusermain_Pb)) return;
  Ask(WarMsg::Reqdogetdayreward);
  Ask(WarMsg::Reqgetrankreward);
  const Visit visit(realm, Self());
  // exchange stores today and returns the day of his last visit, so the cities are counted once a
  // day, before his first attack.
  if (std::exchange(warDay, DayOf(visit.Now())) != DayOf(visit.Now())) {
    citiesLeft = int(realm.rows.All("CountryDB/city_list").size()) -
                 CitiesHeldBy(visit, WarCountryOf(visit));
  }
  while (HasTime() && AttackCity()) {
  }
}

/// Marches to the nearest city from which he can attack another, and does so once.
bool Player::AttackCity() {
  Visit visit(realm, Self());
  // Each city reached is stored with the way to it from where he stands, whose own way is empty.
  std::map<int, std::string> routes{{PlayersCity(visit), ""}};
  std::vector<int> reached{PlayersCity(visit)};
  // A breadth-first search that goes by index, because reached grows while it is walked.
  for (size_t i = 0; i < reached.size(); ++i) {
    for (const int next : ParseInts(CityRow(visit, reached[i])->Text("around"))) {
      if (CityState(visit, next).country() == WarCountryOf(visit)) {
        const std::string way = routes[reached[i]];
        // emplace fails for a city that is already known, so the first and shortest way stays and
        // no city is queued twice. From the start through 8 to 9 the way becomes 8|9.
        if (routes.emplace(next, way + (way.empty() ? "" : "|") + std::to_string(next)).second)
          reached.push_back(next);
        continue;
      }
      const auto guards = Garrison(visit, next);
      // Only the first of the garrison is weighed and fought; if he is too strong, the search goes
      // on.
      if (!guards.empty() && guards.front()->score > Power()) continue;
      if (!routes[reached[i]].empty())
        Ask(WarMsg::Reqmovetocity_Pb, Format("move_ids: '{0}'", routes[reached[i]]));
      // Time passes even without a march, so refused attacks use up the session as well.
      Pass(10);
      const std::string uid = guards.empty() ? "" : guards.front()->uid;
      if (!Ask(WarMsg::Reqstartwar_Pb, Format("id: {0} dfd_uid: '{1}'", next, uid))) continue;
      // An empty city needs no end request. Otherwise true means that the report was accepted,
      // even of a defeat, so GoToWar goes on after a lost fight.
      return guards.empty() ||
             Ask(WarMsg::Reqendwar_Pb,
                 Format("id: '{0}' {1}", uid, Outcome(Wins(guards.front()->score))));
    }
  }
  return false;
}

}  // namespace game::world

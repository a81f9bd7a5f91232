/*
 * Plays a war on three roads as a simulation that runs only when somebody looks at it. Begin or
 * Resume sets up the state, and Advance then plays each second that has passed since the last one
 * played, sending waves, calling the enemy boss and letting both sides strike. What happens is
 * queued as text commands, which Keep sends to the war's channel while it saves the state as JSON
 * in a note of the player. A caller that changes the war has to call Keep, or the change is lost.
 */
#include "world/handlers/country_war/LaneWar.h"

#include <nlohmann/json.hpp>

#include "world/rules/Calendar.h"

namespace game::world {

// These lists decide what is saved: a field missing here falls back to its default on the next
// visit. Reading throws if a listed key is absent from the saved text, so a newly listed field
// makes wars saved before it unreadable.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(LaneWar::Trooper, id, npc, road, setOut, damage, red, wounds,
                                   boss, lord, level, leaves, arrives, isPastTower)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(LaneWar::Army, country, health, level, progress, troopers)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(LaneWar::Member, souls, kills, coins, feats, revives, buffs,
                                   opponent, fightBegan)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(LaneWar::State, week, theater, slot, began, at, serial, side,
                                   isMember, isOver, armies, member)

namespace {

constexpr int kWarSeconds = 5 * kMinute, kStrikeSeconds = 5, kRoads = 3;
constexpr int kHeadStart = 10;  // seconds that the first wave has marched when the player enters
constexpr int kEnemyBossAt = kWarSeconds / 2, kEnemyBossRoad = 2;
constexpr int kSoulsOfWave = 10;

std::string WarNote(int slot) { return Format("country_war/lanes/{0}", slot); }

}  // namespace

std::string LaneWar::Trooper::Record() const {
  if (boss.empty()) return Format("{0}:npc:{1}:{2}:{3}:{4}", id, npc, red, setOut, road);
  return Format("{0}:boss:{1}:{2}:{3}:{4}:{5}:{6}:{7}", id, npc, boss, level, red, setOut, leaves,
                road);
}

std::optional<LaneWar> LaneWar::Resume(int slot, Visit& visit) {
  const std::string saved = std::as_const(visit.role.notes).Text(WarNote(slot));
  if (saved.empty()) return {};
  LaneWar war(visit);
  war.state = nlohmann::json::parse(saved).get<State>();
  // Brings the war up to now before the caller sees it, which may remove a boss or end the war.
  war.Advance();
  return war;
}

LaneWar LaneWar::Begin(const Theater& theater, int slot, Visit& visit) {
  LaneWar war(visit);
  const int began = visit.Now() - kHeadStart;
  war.state = {.week = theater.week,
               .theater = theater.id,
               .slot = slot,
               .began = began,
               .at = began - 1,
               .side = theater.SideOf(visit.Main().country()).value_or(0),
               .isMember = theater.SlotOf(visit) == slot};
  const int tower = war.Setting("small_build_red");
  for (const size_t side : {0, 1}) {
    war.state.armies[side] = {theater.countries[side],
                              {war.Setting("big_build_red"), tower, tower, tower}};
  }
  war.Advance();
  war.commands.clear();  // the answer to his entry tells all that
  return war;
}

/// A war that is over is forgotten, unless the player has still to report a fight of it.
void LaneWar::Keep() {
  const bool isDone = state.isOver && state.member.opponent.empty();
  visit.role.notes.Text(WarNote(state.slot)) = isDone ? "" : nlohmann::json(state).dump();
  // The queue is emptied as it is read, so a second Keep does not repeat old news.
  for (const std::string& command : std::exchange(commands, {})) {
    visit.realm.chat.Say(Format("202|30{0}|0|{1}", state.slot, command));
  }
}

int LaneWar::Setting(const std::string& name) const {
  for (const Row& row : visit.realm.rows.All("DB/country_war_config")) {
    if (row.Text("name") == name) return row.Int("value");
  }
  // An unknown name yields 0, which is why Advance raises the wave interval to at least 1 before
  // it divides by it.
  return 0;
}

Row LaneWar::LevelOf(const Army& army) const {
  return visit.realm.rows.Find("DB/country_war_lv_list", army.level, "lv").value();
}

// --- The course of the war

void LaneWar::Advance() {
  const int waveSeconds = std::max(Setting("add_npc_interval"), 1) * kMinute;
  while (!state.isOver && state.at < visit.Now()) {
    // Everything below goes by this played second and not by the clock, so a player who returns
    // after two minutes gets the same arrivals and strikes as one who watched.
    const int second = ++state.at - state.began;
    if (second % waveSeconds == 0 && second < kWarSeconds) {
      for (Army& army : state.armies) SendWave(army);
      state.member.souls += kSoulsOfWave;
      Say(Format("addnum|{0}|{1}", Own().country, kSoulsOfWave));
    }
    if (second == kEnemyBossAt) CallEnemyBoss();
    if (second % kStrikeSeconds != 0) continue;
    Strike(Own(), Enemy());
    Strike(Enemy(), Own());
    // Tested only after both sides have struck, so two homes can fall in the same second and the
    // war is drawn. The time limit of 300 is a multiple of 5 and so is not skipped by the line
    // above.
    if (second >= kWarSeconds || Own().health[0] == 0 || Enemy().health[0] == 0) End();
  }
}

/// The soldiers are of the player's level, so that he can beat them.
void LaneWar::SendWave(Army& army) {
  std::string records;
  for (int road = 1; road <= kRoads; ++road) {
    std::optional<Row> kind;
    for (const Row& row : visit.realm.rows.All("DB/country_war_npc")) {
      // Takes the first row of the road as a fallback, then each later one that the player's level
      // allows, so rows must be in ascending order of level. With rows for 10, 20 and 40, level 30
      // gets 20 and level 5 gets 10.
      if (row.Int("road") == road && (!kind || row.Int("npc_lv") <= visit.Level())) kind = row;
    }
    // The army's level scales the damage in percent: 50 at a value of 120 makes 60.
    const int damage = kind.value().Int("damage") * LevelOf(army).Int("war_value") / 100;
    records += road > 1 ? "-" : "";
    records +=
        Enlist(army, {.id = "", .npc = kind->Int("id"), .road = road, .damage = damage}).Record();
  }
  Say(Format("addnpc|{0}|{1}", army.country, records));
}

void LaneWar::CallEnemyBoss() {
  const Cast& cast = visit.realm.cast;
  const auto near = cast.Near(visit.Level(), int(cast.Lords().size()));
  const auto found = std::ranges::find(near, Enemy().country, &Lord::country);
  if (found == near.end()) return;
  const Lord& lord = **found;
  CallBoss(Enemy(), {.id = "",
                     .npc = lord.Card(),
                     .road = kEnemyBossRoad,
                     .boss = lord.name,
                     .lord = lord.uid,
                     .level = lord.level});
}

void LaneWar::CallBoss(Army& army, Trooper boss) {
  // These letters separate the fields and records of a command, so a name that kept them would be
  // split by its reader. "A-b:c" becomes "Abc".
  std::erase_if(boss.boss,
                [](char letter) { return letter == ':' || letter == '|' || letter == '-'; });
  // An empty name marks a common soldier, so a boss must keep at least one letter.
  if (boss.boss.empty()) boss.boss = "?";
  boss.damage = LevelOf(army).Int("war_damage");
  boss.leaves = state.at + LevelOf(army).Int("war_time");
  Say(Format("addboss|{0}|{1}", army.country, Enlist(army, std::move(boss)).Record()));
}

// Ids come from one saved counter for both armies and are not reused within a war. The returned
// reference holds only until the next soldier is added, as the vector may move.
LaneWar::Trooper& LaneWar::Enlist(Army& army, Trooper trooper) {
  trooper.id = Format("npc{0}", ++state.serial);
  trooper.setOut = state.at;
  trooper.arrives = state.at + Setting("move_to_small_time");
  return army.troopers.emplace_back(std::move(trooper));
}

void LaneWar::Strike(Army& attackers, Army& defenders) {
  // A boss whose time is up goes before the strike and deals no more damage; common soldiers stay
  // until they are killed.
  std::erase_if(attackers.troopers, [&](const Trooper& trooper) {
    return !trooper.boss.empty() && trooper.leaves <= state.at;
  });
  const auto before = defenders.health;
  for (Trooper& trooper : attackers.troopers) {
    if (trooper.arrives > state.at) continue;
    if (!trooper.isPastTower && defenders.health[size_t(trooper.road)] == 0) {
      trooper.isPastTower = true;
      // Both settings count from the start of the road, so only the difference is left to walk:
      // with 20 and 50 he reaches the home 30 seconds after he finds the tower fallen.
      trooper.arrives = state.at + Setting("move_to_big_time") - Setting("move_to_small_time");
      continue;
    }
    // Towers are stored under their road's number and the home under 0.
    int& health = defenders.health[size_t(trooper.isPastTower ? 0 : trooper.road)];
    health = std::max(health - trooper.damage, 0);
  }
  const auto& [home, first, second, third] = defenders.health;
  if (defenders.health == before) return;
  Say(Format("buildatk|{0}|{1}:{2}:{3}:{4}", defenders.country, home, first, second, third));
}

/// The side whose home has more health left has won.
void LaneWar::End() {
  const auto& [left, right] = state.armies;
  const int lead = left.health[0] - right.health[0];
  const WarVerdict ofLeft = lead > 0 ? WarWon : lead == 0 ? WarDrawn : WarLost;
  state.isOver = true;
  Theater(state.week, state.theater, visit).Decide(state.slot, ofLeft, visit);
  Say(Format("gameover|{0}:{1}:{2}|{3}:{4}:{5}", left.country, int(ofLeft), left.health[0],
             right.country, WarWon + WarLost - ofLeft, right.health[0]));
}

// --- Single soldiers

LaneWar::Trooper* LaneWar::EnemyTrooper(const std::string& id) {
  const auto found = std::ranges::find(Enemy().troopers, id, &Trooper::id);
  return found == Enemy().troopers.end() ? nullptr : &*found;
}

void LaneWar::Kill(Army& army, const std::string& id) {
  Say(Format("killnpc|{0}|{1}", army.country, id));
  std::erase_if(army.troopers, [&](const Trooper& trooper) { return trooper.id == id; });
}

}  // namespace game::world

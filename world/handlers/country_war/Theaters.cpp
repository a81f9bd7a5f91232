/*
 * Turns the moment of a visit into a week and a stage, and from these works out which theater is
 * open, who fights in which slot and how a slot ended. Lords are dealt to slots and unseen wars
 * get their results by fixed arithmetic, so the same question gets the same answer again. The
 * player's own part is kept in his notes, under week and theater: Decide writes verdicts there,
 * and IsOver and VerdictOf read them back.
 */
#include "world/handlers/country_war/Theaters.h"

#include "app/time/WeekTime.h"
#include "world/rules/Calendar.h"

namespace game::world {
namespace {

constexpr int kRosterLevel = 25;

// Theaters 1, 2 and 3 sign up in stages 3, 5 and 7. The stage after each is its war.
int SignUpStageOf(int theater) { return theater * 2 + 1; }

}  // namespace

int WeekOf(int moment, const Visit& visit) {
  // 1 January 1970 was a Thursday, so the shift makes a week start on Monday.
  return (moment + visit.realm.clock.DeviceZone() + Thursday * kDay) / kWeek;
}

int StageOf(const Visit& visit) {
  const int now = TimeOfWeek(visit.Now(), visit.realm.clock.DeviceZone());
  int stage = 0;
  for (const Row& row : visit.realm.rows.All("DB/country_war_status")) {
    const auto start = WeekTime::Parse(TextParts(row.Text("time"), '|').Text(0));
    // The last begun row in table order wins, so the table must run by time. Before the first
    // start the stage stays 0.
    if (start && *start - WeekTime() <= now) stage = row.Int("id");
  }
  return stage;
}

std::vector<int> WarSlots(const Visit& visit) {
  std::vector<int> slots;
  for (const Row& row : visit.realm.rows.All("DB/country_war_game")) slots.push_back(row.Int("id"));
  return slots;
}

std::vector<const Lord*> WarRoster(const Visit& visit) {
  std::vector<const Lord*> roster;
  for (const Lord& lord : visit.realm.cast.Lords()) {
    if (lord.level >= kRosterLevel) roster.insert(roster.begin(), &lord);
  }
  return roster;
}

Theater::Theater(int week, int id, const Visit& visit) : week(week), id(id) {
  const TextParts pair(visit.realm.rows.Find("DB/country_war_theater", id).value().Text("country"),
                       '|');
  countries = {pair.Int(0), pair.Int(1)};
}

std::optional<Theater> Theater::Current(const Visit& visit) {
  // Stages 3 and 4 give 1, stages 7 and 8 give 3, and stages 0 to 2 give 0, which is no theater.
  const int id = (StageOf(visit) - 1) / 2;
  if (id < 1 || id > kTheaterCount) return {};
  return Theater(WeekOf(visit.Now(), visit), id, visit);
}

std::string Theater::Note(const std::string& name) const {
  return Format("country_war/{0}/{1}/{2}", week, id, name);
}

std::optional<int> Theater::SideOf(int country) const {
  if (country != countries[0] && country != countries[1]) return {};
  return country == countries[0] ? 0 : 1;
}

bool Theater::IsAtWar(const Visit& visit) const {
  return week == WeekOf(visit.Now(), visit) && StageOf(visit) == SignUpStageOf(id) + 1;
}

int Theater::SlotOf(const Visit& visit) const {
  if (!SideOf(visit.Main().country())) return 0;
  const int joined = std::as_const(visit.role.notes).Number(Note("slot"));
  // The first slot is lent for the war and not noted, so once the war is past this returns 0
  // again.
  return joined == 0 && IsAtWar(visit) ? WarSlots(visit).front() : joined;
}

std::vector<const Lord*> Theater::LordsIn(int slot, const Visit& visit) const {
  const std::vector<int> slots = WarSlots(visit);
  std::array<size_t, 2> dealt{};
  std::vector<const Lord*> lords;
  for (const Lord* lord : WarRoster(visit)) {
    const auto side = SideOf(lord->country);
    // Each side is dealt round the slots on its own count: with three slots, its first and fourth
    // lords share the first slot.
    if (side && slots[dealt[size_t(*side)]++ % slots.size()] == slot) lords.push_back(lord);
  }
  return lords;
}

bool Theater::IsOver(int slot, const Visit& visit) const {
  const Notes& notes = visit.role.notes;
  const auto present = std::pair(WeekOf(visit.Now(), visit), StageOf(visit));
  return present > std::pair(week, SignUpStageOf(id) + 1) || notes.Number(Note("last")) != 0 ||
         notes.Number(Note(Format("verdict/{0}", slot))) != 0;
}

WarVerdict Theater::VerdictOf(int slot, int side, const Visit& visit) const {
  const Notes& notes = visit.role.notes;
  int ofLeft = notes.Number(Note(Format("verdict/{0}", slot)));
  if (ofLeft == 0) {
    // The slot that ended the theater is left out of the turns, so that it decides.
    const int last = notes.Number(Note("last"));
    // With last = 2 in theater 1 of week 2900, slot 1 has turn 1 and the left loses, while slot 3
    // has turn 2 and the left wins.
    const int turn = slot - (last != 0 && slot > last ? 1 : 0);
    ofLeft = (week / id + turn) % 2 == 0 ? WarWon : WarLost;
  }
  // Won and lost add up to 4, so the right gets 3 for 1 and 1 for 3, and a draw stays 2.
  return WarVerdict(side == 0 ? ofLeft : WarWon + WarLost - ofLeft);
}

int Theater::PointsOf(int slot, int side, const Visit& visit) const {
  const WarVerdict verdict = VerdictOf(slot, side, visit);
  if (verdict == WarLost) return 0;
  const Row row = visit.realm.rows.Find("DB/country_war_game", slot).value();
  return row.Int(verdict == WarWon ? "win" : "draw");
}

void Theater::Decide(int slot, WarVerdict ofLeft, Visit& visit) const {
  const int own = SlotOf(visit);
  visit.role.notes.Number(Note(Format("verdict/{0}", slot))) = ofLeft;
  // A verdict on another slot than his own is noted without ending the theater.
  if (own == 0 || own == slot) visit.role.notes.Number(Note("last")) = slot;
}

}  // namespace game::world

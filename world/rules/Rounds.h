#pragma once
#include "app/text/TextParts.h"
#include "world/Visit.h"

// Events run in rounds of seven days from the zone's opening, without a gap. Each feature lists its
// own in world/tables/DB/activity/: `a_id`, `name`, `content`, `value`, and if it needs them `pic`,
// `need_lv` (20 unless given; the veteran has all), `every` (3 for one that runs in each third
// round only, from the first on) and `extra_days` (added to the end that is told).
namespace game::world {

struct Round {
  int number = 0;  // from 0
  int start = 0, end = 0;

  /// The name of a note that begins anew with each round.
  std::string Note(const std::string& name) const { return name + "@" + std::to_string(number); }
};

Round RoundOf(const Visit& visit);
/// Returns the round of his last day if it has ended since. To be asked while his day turns.
std::optional<Round> RoundJustEnded(const Visit& visit);
/// Returns what a lord has gained by today of what a whole round brings him; all of it once the
/// round has ended.
int GainedSoFar(int inAll, const Round& round, const Visit& visit);
/// Drops what was noted, and paid, before the last round.
void ForgetOldRounds(Visit& visit);

/// Returns the rows of the events that the player has, in the order of the table.
std::vector<Row> RunningActivities(const Visit& visit);
/// Returns the first of them of a kind (an `ActivityId`), if he has one.
std::optional<Row> RunningActivity(const Visit& visit, int kind);
/// Returns its value, split at "|"; empty if he does not have the event.
TextParts EventValue(int kind, const Visit& visit);

/// Raises rewards by what a running income event adds to a source, such as "treasure".
Items WithIncomeEvent(Items rewards, std::string_view source, const Visit& visit);

}  // namespace game::world

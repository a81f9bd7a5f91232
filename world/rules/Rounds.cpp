#include "world/rules/Rounds.h"

#include "world/rules/Calendar.h"

namespace game::world {

Round RoundOf(const Visit& visit) {
  const int start = StartOfDay(DayOf(visit.Now()) - visit.DaysOpen() % 7);
  return {.number = visit.DaysOpen() / 7, .start = start, .end = start + kWeek};
}

std::vector<Row> RunningActivities(const Visit& visit) {
  constexpr int kUsualLevel = 20;
  std::vector<Row> running;
  for (const Row& event : visit.realm.rows.All("DB/activity")) {
    const int level = event.Text("need_lv").empty() ? kUsualLevel : event.Int("need_lv");
    if (visit.Level() >= level) running.push_back(event);
  }
  return running;
}

std::optional<Row> RunningActivity(const Visit& visit, int kind) {
  for (const Row& event : RunningActivities(visit)) {
    if (event.Int("a_id") == kind) return event;
  }
  return std::nullopt;
}

}  // namespace game::world

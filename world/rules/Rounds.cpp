/*
 * Derives the seven-day round from the days since the zone opened, and picks the activity rows
 * that run in it for the player's level. No round is stored: each call works it out from the
 * visit's clock. EventValue and WithIncomeEvent go through RunningActivity, so the checks of round
 * and level hold for them too.
 */
#include "world/rules/Rounds.h"

#include "world/rules/Payments.h"

namespace game::world {

Round RoundOf(const Visit& visit) {
  // On day 16 from the opening, 16 % 7 = 2, so round 2 began two days ago at the start of that
  // day.
  const int start = StartOfDay(DayOf(visit.Now()) - visit.DaysOpen() % 7);
  return {.number = visit.DaysOpen() / 7, .start = start, .end = start + kWeek};
}

std::optional<Round> RoundJustEnded(const Visit& visit) {
  const Round now = RoundOf(visit);
  // With 15 days open and 3 passed, his last day was 12, in round 1, while round 2 runs now. The
  // start then lies one week back. After a longer absence only the round of his last day is
  // returned, not those between.
  const int last = (visit.DaysOpen() - visit.daysPassed) / 7;
  if (last == now.number) return {};
  const int start = now.start - (now.number - last) * kWeek;
  return Round{last, start, start + kWeek};
}

int GainedSoFar(int inAll, const Round& round, const Visit& visit) {
  const int day = DayOf(visit.Now()) - DayOf(round.start) + 1;
  // The first day counts as 1. Multiplying before dividing keeps the fraction until the end: 100
  // on day 3 gives 300 / 7 = 42.
  return inAll * std::clamp(day, 1, 7) / 7;
}

void ForgetOldRounds(Visit& visit) {
  const Round now = RoundOf(visit);
  const auto isOld = [&](const auto& note) {
    const TextParts ofRound(note.first, '@'), ofDay(note.first, '/');
    // In round 5 the notes "@4" and "@5" stay and "@3" goes. Payments are noted by day instead, so
    // they are kept from seven days before this round's start.
    if (ofRound.IsInt(1)) return ofRound.Int(1) < now.number - 1;
    return ofDay.Text(0) == kPaid && ofDay.Int(1) < DayOf(now.start) - 7;
  };
  std::erase_if(visit.role.notes.numbers, isOld);
  std::erase_if(visit.role.notes.texts, isOld);
}

std::vector<Row> RunningActivities(const Visit& visit) {
  constexpr int kUsualLevel = 20;
  std::vector<Row> running;
  for (const Row& event : visit.realm.rows.All("DB/activity")) {
    // A value below 1 counts as 1, so the remainder below never divides by zero.
    const int every = std::max(event.Int("every"), 1);
    if (visit.DaysOpen() / 7 % every != 0) continue;
    // Only an empty field means the usual level; a written 0 opens the event to everyone.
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

TextParts EventValue(int kind, const Visit& visit) {
  const auto event = RunningActivity(visit, kind);
  return {event ? event->Text("value") : "", '|'};
}

Items WithIncomeEvent(Items rewards, std::string_view source, const Visit& visit) {
  constexpr int kIncomeEvent = 19;
  const auto event = RunningActivity(visit, kIncomeEvent);
  for (const TextParts& income : TextParts::Entries(event ? event->Text("value") : "")) {
    if (income.Text(0) != source) continue;
    // A bonus of 0.5 turns 5 pieces into 7, as 7.5 is rounded down. If several entries name the
    // source, each raises the result of the one before.
    for (ItemData& item : rewards)
      item.num = int(std::floor((1 + income.Float(1)) * float(item.num)));
  }
  return rewards;
}

}  // namespace game::world

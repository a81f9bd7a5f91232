#include "app/text/PackedItems.h"
#include "app/text/Summed.h"
#include "world/handlers/rewards/RewardHandlers.h"

namespace game::world {

TextParts EventValue(int kind, const Visit& visit) {
  const auto event = RunningActivity(visit, kind);
  return {event ? event->Text("value") : "", '|'};
}

engine::WallTime OnHisDevice(int moment, const Visit& visit) {
  return engine::WallTime::At(moment, visit.realm.clock.DeviceZone());
}

int DayOnHisDevice(int moment, const Visit& visit) {
  return (moment + visit.realm.clock.DeviceZone()) / kDay;
}

Ladder Ladder::OfEvent(int kind, const Round& round, int reached, std::string note,
                       const Visit& visit) {
  Ladder ladder{round.Note(note), {}};
  for (const TextParts& tier : TextParts::Entries(EventValue(kind, visit).Text(1), 'c')) {
    ladder.rungs.push_back({tier.Int(0), reached >= tier.Int(0), ParseLetteredItems(tier.Text(1))});
  }
  return ladder;
}

Ladder Ladder::OfTable(const char* table, const char* key, int reached, std::string note,
                       const Visit& visit) {
  Ladder ladder{std::move(note), {}};
  for (const Row& row : visit.realm.rows.All(table)) {
    ladder.rungs.push_back({row.Int(key), reached >= row.Int(key), row.ItemsIn("reward")});
  }
  return ladder;
}

std::string Ladder::Claimed(const Visit& visit) const {
  const std::string keys = std::as_const(visit.role.notes).Text(note);
  return keys.empty() ? "0" : keys;
}

std::string Ladder::Claimable(const Visit& visit) const {
  std::string keys;
  for (const Rung& rung : rungs) {
    if (rung.isEarned && !IsClaimed(rung.key, visit)) Append(keys, std::to_string(rung.key));
  }
  return keys.empty() ? "0" : keys;
}

bool Ladder::IsClaimed(int key, const Visit& visit) const {
  return std::ranges::count(ParseInts(Claimed(visit)), key) > 0;
}

bool Ladder::IsAllClaimed(const Visit& visit) const {
  return std::ranges::all_of(rungs, [&](const Rung& rung) { return IsClaimed(rung.key, visit); });
}

void Ladder::Claim(int key, Visit& visit) const {
  const auto rung = std::ranges::find(rungs, key, &Rung::key);
  if (rung == rungs.end()) return visit.Refuse();
  if (ClaimOnce(note, std::to_string(key), rung->isEarned, rung->reward, visit)) {
    AnswerGranted(visit);
  }
}

Items Ladder::TakeMissed(Visit& visit) const {
  Items missed;
  for (const Rung& rung : rungs) {
    if (!rung.isEarned || IsClaimed(rung.key, visit)) continue;
    missed = Summed(missed, rung.reward);
    Append(visit.role.notes.Text(note), std::to_string(rung.key));
  }
  return missed;
}

void AnswerGranted(Visit& visit) {
  visit.AnswerByNumber(visit.realm.game.ReplyTo(visit.id), Granted());
}

void AnswerWithItems(const Items& items, Visit& visit) {
  visit.Give(items);
  Resdodecompose_Pb answer;
  WriteItems(items, *answer.mutable_getitems_pb()->mutable_iteminfo());
  visit.AnswerByNumber(visit.realm.game.ReplyTo(visit.id), answer);
}

}  // namespace game::world

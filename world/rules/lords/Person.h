#pragma once
#include "engine/text/Dates.h"
#include "net/messages/Player.pb.h"
#include "world/Visit.h"
#include "world/rules/Calendar.h"

namespace game::world {

/// Writes who a record is about: a lord, or the player if `lord` is null. That is his uid and name
/// and, if the record has room for it, his head.
void WritePerson(const Lord* lord, const Visit& visit, auto& record) {
  record.set_uid(lord ? lord->uid : visit.role.uid);
  record.set_name(lord ? lord->name : visit.Main().name());
  if constexpr (requires { record.head(); }) {
    record.set_head(lord ? lord->Head() : visit.Main().head());
    record.set_head_quality(lord ? lord->quality : visit.Main().head_quality());
  }
}

/// One guild's leader stays away for days.
inline bool IsAway(const Lord& lord, const Visit& visit) {
  constexpr int kGuildWithAbsentLeader = 4;
  return &lord == visit.realm.cast.MembersOf(kGuildWithAbsentLeader).front();
}

/// Returns when a lord was last seen, on the clock of the device.
inline std::string LastLoginOf(const Lord& lord, const Visit& visit) {
  constexpr int kDaysOfAbsence = 9;
  const int away =
      IsAway(lord, visit) ? kDaysOfAbsence * kDay : (lord.level % 7 + 1) * 23 * kMinute;
  return engine::WallTime::OnDevice(visit.realm.clock.Seconds() - away).Text();
}

}  // namespace game::world

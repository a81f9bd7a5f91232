#pragma once
#include "net/messages/Player.pb.h"
#include "world/Visit.h"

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

}  // namespace game::world

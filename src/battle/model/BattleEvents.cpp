#include "battle/model/BattleEvents.h"

#include <memory>

namespace game {
namespace {

/// Assigning to an event keeps its listeners, so the whole set is built anew. A raise that is under
/// way holds its own list and goes on.
template <class Events>
void RenewEvents(Events* events) {
  std::destroy_at(events);
  std::construct_at(events);
}

}  // namespace

void PersonEvents::Clear() { RenewEvents(this); }
void PersonModelEvents::Clear() { RenewEvents(this); }

}  // namespace game

#include "app/tables/Tables.h"

#include "engine/objects/Engine.h"

namespace game {

Tables::Tables() { current = this; }
Tables::~Tables() { current = nullptr; }
Tables& Tables::Make() { return Service<Tables>(); }

void Tables::GC() {
  for (const auto& table : tables) {
    if (table) table->GC();
  }
}

}  // namespace game

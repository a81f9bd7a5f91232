#include "app/tables/Tables.h"

#include "engine/objects/Engine.h"

namespace game {
namespace {

Tables* current = nullptr;  // lookups are many, so they skip the engine's own search

}  // namespace

Tables::Tables() { current = this; }
Tables::~Tables() { current = nullptr; }
Tables& Tables::Get() { return current ? *current : Service<Tables>(); }

void Tables::GC() {
  for (const auto& table : tables) {
    if (table) table->GC();
  }
}

}  // namespace game

#pragma once
#include "app/assets/Bundle.h"
#include "engine/storage/Folders.h"
#include "support/InSources.h"
#include "support/TemporaryFolder.h"

namespace game {

/// A data folder that holds the world's tables, as after the download. Make it before the engine.
class WorldTables {
 public:
  WorldTables() {
    Folders::SetData(folder.Path());
    if (!Bundle::PackAll(InSources("world/tables"), Folders::Bundles())) std::abort();
  }

 private:
  TemporaryFolder folder;
};

}  // namespace game

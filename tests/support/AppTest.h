#pragma once
#include "app/assets/Bundle.h"
#include "app/log/Debugger.h"
#include "app/tools/Effects.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "support/EngineTest.h"
#include "support/InSources.h"

namespace game {

using namespace engine;

/// A fresh engine with every line of the developers' log.
class AppTest : public EngineTest {
 protected:
  AppTest() {
    Debugger::Configure(true, "Default,Server,Asset,SDK,Player");
    AddAppTypes(game.Types());
  }
  ~AppTest() override { Debugger::Configure(false, ""); }

  /// Writes a downloaded bundle: `PutBundle("DB", {{"prop_list.xml", "<r>...</r>"}})`.
  void PutBundle(const std::string& name,
                 const std::vector<std::pair<std::string, std::string>>& files) {
    const std::string path = Folders::Bundles() + "/" + name + ".assetbundle";
    ASSERT_TRUE(Files::Write(path, Archive::Pack(files)));
  }

  /// The tables of the local world, as the client would download them.
  void PutWorldTables() { ASSERT_TRUE(Bundle::CopyPacked(Folders::Bundles())); }

  const std::string folder = data.Path();
};

}  // namespace game

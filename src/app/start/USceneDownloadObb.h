#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/objects/Component.h"

namespace game {

using namespace engine;

/// The phone's service for files that are too large for the package itself.
struct ExpansionFiles {
  std::function<std::optional<std::string>()> folder;  // empty without external storage
  std::function<std::optional<std::string>(const std::string& folder)>
      mainFile;                 // empty until it is there
  std::function<void()> fetch;  // starts the download and returns at once
};

/// On phones, waits for the expansion file and then opens the main scene. Elsewhere everything is
/// in the package, and it does nothing.
class USceneDownloadObb final : public Component {
 public:
  ExpansionFiles files;
  std::function<void()> openMain;

 protected:
  void FirstFrame() override;

 private:
  Routine Load(std::string folder);
};

}  // namespace game

#include "ui/Screens.h"

#include "engine/base/Log.h"

namespace game {

Ref<PanelBase> Screens::Make(PanelName name) const {
  const auto found = dialogs.find(name);
  if (found != dialogs.end()) return found->second();
  Log::Warn("no dialog is registered as " + std::string(NameOf(name)) + " (" +
            std::to_string(int(name)) + ")");
  return {};
}

Ref<SceneBase> Screens::Make(SceneType type) const {
  const auto found = scenes.find(type);
  if (found != scenes.end()) return found->second();
  Log::Warn("no scene is registered as " + std::string(NameOf(type)) + " (" +
            std::to_string(int(type)) + ")");
  return {};
}

}  // namespace game

#pragma once
#include <vector>

#include "ui/BackStack.h"
#include "ui/PanelBase.h"

namespace engine {
class Play;
}

namespace game {

/// Returns whether a role is logged in.
bool IsInGame();

/// Returns the topmost dialog, or else the current scene; null if there is neither.
Ref<SpriteBase> ScreenInFront();

/// Lets time pass until input is free, no server is waited for and no dialog opens or closes.
/// Throws `PlayFailure` if that does not happen.
void AwaitCalm(engine::Play& play);

/// The scene and the dialogs that are open at one moment, with their arguments.
class Stage {
 public:
  /// Takes note of what is open now.
  Stage();

  /// Closes what has opened since, opens what has closed, and opens the screen in front afresh.
  /// Returns that screen once all is calm.
  SpriteBase& Restore(engine::Play& play) const;

 private:
  struct Dialog {
    PanelName name;
    Args args;
  };
  void RestoreScene() const;
  void RestoreDialogs() const;

  SceneType scene = SceneType::NULL_;
  BackStack wayToScene;         // ends with the scene itself
  std::vector<Dialog> dialogs;  // from back to front
};

}  // namespace game

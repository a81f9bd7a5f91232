#pragma once
#include <functional>

#include "engine/objects/Component.h"

namespace game {

using namespace engine;

/// Begins and ends the client: starts it from the file "entry", watches the back key and the size
/// of the screen, leads back to the login, and quits.
class USceneMain final : public Component {
 public:
  /// What the floors above do at these moments.
  struct Hooks {
    std::function<void(std::string& url)> setUrl;  // may change an address of the start-up file
    std::function<void()> openFirstScreen;
    std::function<void(int count)> onLaunch;
    std::function<void()> onBackKey;
    std::function<void(bool autoLogin)> openLogin;  // in the portal, after a reset
  };

  /// Fails with a `StartFailure` when "entry" is unusable.
  static USceneMain& Begin(Hooks hooks);
  /// Returns an empty reference before the client has begun.
  static Ref<USceneMain> Instance();

  /// Ends the session and leads to the login, over the next two frames.
  void ResetLogin(bool autoLogin);
  void QuitGame();

  /// Covers the margins beside the design screen, once.
  void CreateTopMask();

  std::string Describe() const override { return "the start-up"; }

 protected:
  void Frame() override;

 private:
  void StartUp();
  Routine ResetGame(bool autoLogin);
  Routine DelayQuitGame();

  Hooks hooks;
  RoutineHandle ending;
};

}  // namespace game

#pragma once
#include <set>
#include <string>
#include <vector>

#include "client/play/Stage.h"
#include "engine/play/Play.h"
#include "engine/play/TestInput.h"

namespace game {

/// The step `touchall`: clicks and holds each thing on the screen in front, and each thing that one
/// such click brings to light there (another tab's rows). The screen is opened afresh each time.
class TouchAll {
 public:
  /// Things with a name in `spared` are left alone. `enter` logs in again after a logout.
  TouchAll(Play& play, std::vector<std::string> spared, std::function<void()> enter);
  void Run();

 private:
  struct Thing {
    std::string path;
    std::string opener;  // what has to be clicked before it shows; empty for most
    std::string Describe() const { return opener.empty() ? path : path + " after " + opener; }
  };

  void Discover(const std::string& opener);
  void Touch(const Thing& thing, bool holds);
  bool Press(const std::string& path, double seconds);
  void Reopen();

  Play& play;
  const std::vector<std::string> spared;
  const std::function<void()> enter;
  const Stage stage;
  const bool wasInGame = IsInGame();
  TestInput hand{[this] { play.Frame(); }};
  Ref<SpriteBase> screen;
  std::vector<Thing> things;
  std::set<std::string> known;  // their paths
};

}  // namespace game

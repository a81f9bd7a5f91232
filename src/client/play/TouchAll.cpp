#include "client/play/TouchAll.h"

#include "engine/play/Play.h"
#include "engine/play/Touchables.h"

namespace game {
namespace {

constexpr double kHoldSeconds = 1;
constexpr double kAftermathSeconds = 0.5;  // for what a touch sets off a little later

}  // namespace

TouchAll::TouchAll(Play& play, std::vector<std::string> spared, std::function<void()> enter)
    : play(play), spared(std::move(spared)), enter(std::move(enter)) {}

void TouchAll::Run() {
  Reopen();
  Discover("");
  if (things.empty()) throw PlayFailure("there is nothing to touch");
  for (size_t i = 0; i < things.size(); ++i) {
    const Thing thing = things[i];  // the list grows meanwhile
    Touch(thing, false);
    if (thing.opener.empty() && screen == ScreenInFront()) Discover(thing.path);
    Reopen();
    Touch(thing, true);
    Reopen();
  }
}

void TouchAll::Discover(const std::string& opener) {
  for (const Touchable& one : TouchablesBelow(screen->GetObject())) {
    if (known.contains(one.path) || std::ranges::count(spared, one.object->Name())) continue;
    if (!one.Spot()) continue;
    known.insert(one.path);
    things.push_back({one.path, opener});
  }
}

void TouchAll::Touch(const Thing& thing, bool holds) {
  play.Doing((holds ? "holding " : "clicking ") + thing.Describe());
  if (!thing.opener.empty() && !Press(thing.opener, 0)) return;
  Press(thing.path, holds ? kHoldSeconds : 0);
}

/// Returns false if the thing is not there any more: an earlier touch may have used it up.
bool TouchAll::Press(const std::string& path, double seconds) {
  if (!screen) return false;
  const std::vector<Touchable> all = TouchablesBelow(screen->GetObject());
  const auto found = std::ranges::find(all, path, &Touchable::path);
  const auto spot = found == all.end() ? std::nullopt : found->Spot();
  if (!spot) return false;
  hand.Press(*spot);
  play.Pass(seconds);
  hand.Release();
  play.Pass(kAftermathSeconds);
  if (Engine::Get().QuitAsked()) {
    throw PlayFailure("it ends the client; spare it with \"touchall but NAME\"");
  }
  AwaitCalm(play);
  return true;
}

void TouchAll::Reopen() {
  if (wasInGame && !IsInGame()) enter();
  screen = stage.Restore(play);
}

}  // namespace game

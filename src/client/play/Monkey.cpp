#include "client/play/Monkey.h"

#include "client/play/Stage.h"
#include "engine/draw/Window.h"
#include "engine/play/Play.h"
#include "engine/play/Touchables.h"
#include "engine/text/Format.h"

namespace game {
namespace {

constexpr float kShareOfBlindMoves = 0.1f;
constexpr float kShareOfDrags = 0.15f, kShareOfLongPresses = 0.1f;
constexpr float kLongestDrag = 400;  // pixels
constexpr float kLongestPress = 1.5f, kLongestPause = 0.4f;
constexpr int kMovesBetweenRests = 10;
constexpr size_t kMovesTold = 3;

}  // namespace

Monkey::Monkey(Play& play, uint32_t seed) : play(play), hand([&play] { play.Frame(); }) {
  chance.Seed(seed);
}

void Monkey::Run(int moves) {
  for (int number = 1; number <= moves && !Engine::Get().QuitAsked(); ++number) {
    Move(number);
    play.Pass(chance.Float(0, kLongestPause));
    if (number % kMovesBetweenRests == 0 || number == moves) AwaitCalm(play);
  }
}

Monkey::Aim Monkey::PickAim() {
  const Ref<SpriteBase> screen = ScreenInFront();
  if (screen && chance.Float() >= kShareOfBlindMoves) {
    std::vector<Touchable> all = TouchablesBelow(screen->GetObject());
    while (!all.empty()) {
      const auto one = all.begin() + chance.Int(0, int(all.size()) - 1);
      if (const auto spot = one->Spot())
        return {*spot, screen->GetObject().Name() + "/" + one->path};
      all.erase(one);
    }
  }
  const Window& window = Service<Window>();
  const Vector2 spot{chance.Int(0, window.Width() - 1), chance.Int(0, window.Height() - 1)};
  return {spot, Format("{0},{1}", spot.x, spot.y)};
}

void Monkey::Move(int number) {
  const auto [spot, name] = PickAim();
  const float kind = chance.Float();
  if (kind < kShareOfDrags) {
    Announce(number, "drag " + name);
    const Vector2 way{chance.Float(-1, 1), chance.Float(-1, 1)};
    hand.Drag(spot, spot + way * kLongestDrag);
  } else if (kind < kShareOfDrags + kShareOfLongPresses) {
    Announce(number, "press " + name);
    hand.Press(spot);
    play.Pass(chance.Float(0, kLongestPress));
    hand.Release();
  } else {
    Announce(number, "click " + name);
    hand.Click(spot);
  }
}

void Monkey::Announce(int number, const std::string& move) {
  lastMoves.push_back(move);
  if (lastMoves.size() > kMovesTold) lastMoves.pop_front();
  std::string told;
  for (const std::string& one : lastMoves) told += (told.empty() ? "" : ", ") + one;
  play.Doing(Format("move {0} (the last were: {1})", number, told));
}

}  // namespace game

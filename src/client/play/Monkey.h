#pragma once
#include <deque>
#include <string>

#include "engine/base/Chance.h"
#include "engine/play/TestInput.h"

namespace engine {
class Play;
}

namespace game {

/// The step `monkey`: random taps, drags and long presses, which follow one another faster than
/// screens open and close. The same seed makes the same moves.
class Monkey {
 public:
  Monkey(engine::Play& play, uint32_t seed);
  void Run(int moves);

 private:
  struct Aim {
    engine::Vector2 spot;
    std::string name;
  };
  Aim PickAim();
  void Move(int number);
  void Announce(int number, const std::string& move);

  engine::Play& play;
  engine::TestInput hand;
  engine::Chance chance;  // its own, so that the game's draws stay as they are
  std::deque<std::string> lastMoves;
};

}  // namespace game

#pragma once
#include <chrono>

#include "engine/base/Vectors.h"

union SDL_Event;
struct SDL_Keysym;

namespace game {

/// Runs the client in its window for a person: 40 frames a second, also in the background, with
/// what the window tells as input.
class WindowLoop {
 public:
  /// Runs until the window is closed or the client has asked for its end.
  void Run();

  /// Hands over what has happened in the window since the last frame.
  void TakeEvents();
  /// Sleeps until the next frame is due; answers how long the last one was, in seconds.
  double WaitForFrame();

 private:
  void Take(const SDL_Event& event);
  void TakeKey(const SDL_Keysym& key, bool repeats);
  void TakeWindowNews(int news);
  void PlaceInputMethod();

  using Watch = std::chrono::steady_clock;
  Watch::time_point due = Watch::now(), last = due;
  engine::Vector2 writingPlace{0};
};

}  // namespace game

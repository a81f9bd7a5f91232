#pragma once
#include "client/play/Stage.h"
#include "client/play/Traffic.h"
#include "engine/play/Play.h"

namespace game {

/// The step `extremes`: hands the client each message that concerns the screen in front, with one
/// field at a time at its extremes. The client may log and drop; it may not hang, crash or throw.
class Extremes {
 public:
  /// Watches both servers' messages from now on.
  explicit Extremes(Play& play);

  /// The line may name further messages of the game server by number, or say "all".
  void Run(PlayLine& line);

 private:
  class Tolerance;
  void Vary(const Stage& stage, Traffic& traffic, int id);
  void Push(const Stage& stage, Traffic& traffic, const Answer& answer);

  Play& play;
  Traffic game, war;
  Ref<SpriteBase> screen;
  bool isRunning = false;
};

}  // namespace game

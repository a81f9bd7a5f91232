#pragma once
#include <fstream>
#include <map>
#include <vector>

#include "engine/objects/Owner.h"

namespace engine {
class Play;
}

namespace game {

/// Writes down which screens a play opens and what that costs, for `bench/screens`. Every frame is
/// painted, as in a window. The lines, with times in milliseconds:
///
///   SCREEN clicked|named first|again|more WALL MAIN OTHERS
///     the longest frame of an opening: by the wall clock, and the processor time of the main
///     thread and of all others. "more" is an opening that was not measured.
///   NAME mark WALL MEGABYTES
///     for the step `mark NAME`: how long a player would have waited since the last mark, and the
///     most memory that the client has held.
class ScreenLog : public engine::Owner {
 public:
  ScreenLog(engine::Play& play, const std::string& file);

 private:
  struct Times {
    double wall = 0, main = 0, others = 0;
  };
  struct Opening {
    std::string name;
    bool isFirst = false, isNamed = false, isMeasured = true;
    int frames = 0;
    Times longest;
  };
  Times Now() const;
  void Opened(std::string_view name);
  void EndFrame();
  void Write(const Opening& opening);

  engine::Play& play;
  std::ofstream out;
  std::map<std::string, int, std::less<>> timesOpened;
  std::vector<Opening> openings;
  Times begun;  // the frame, or the step that has opened a screen for it
  bool isInFrame = false, hasStepOpened = false;
  double sinceMark = 0, lastFrameEnded = 0;
};

}  // namespace game

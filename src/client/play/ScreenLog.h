#pragma once
#include <fstream>
#include <map>
#include <vector>

#include "engine/objects/Owner.h"

namespace engine {
class Play;
}

namespace game {

/// Writes down which screens a play opens and what that costs, for `bench/screens`. A line is the
/// screen's name, "first" or "again", and the milliseconds of the longest painted frame while it
/// opens. Without a time it says "named" if a step opened it by its name, else "clicked".
class ScreenLog : public engine::Owner {
 public:
  ScreenLog(engine::Play& play, const std::string& file);

 private:
  struct Opening {
    std::string name;
    bool isFirst = false, isNamed = false;
    int frames = 0;
    double longest = 0;
  };
  void Opened(std::string_view name);
  void EndFrame();

  std::ofstream out;
  std::map<std::string, int, std::less<>> timesOpened;
  std::vector<Opening> openings;
  std::optional<double> frameBegun;  // real seconds; none between frames
};

}  // namespace game

#pragma once
#include <string_view>

#include "engine/objects/Engine.h"

namespace game {

/// What happens in the game that the tutorial may be waiting for. It listens here.
struct GuideNotices {
  static GuideNotices& All() { return engine::Service<GuideNotices>(); }
  engine::Event<std::string_view, int> noticed;
};

/// `TellGuide("PassStage", stageId)`
inline void TellGuide(std::string_view notice, int data = -1) {
  GuideNotices::All().noticed.Raise(notice, data);
}

}  // namespace game

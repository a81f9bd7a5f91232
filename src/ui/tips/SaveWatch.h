#pragma once
#include "engine/objects/Owner.h"

namespace game {

/// Tells the player that nothing is saved any more, at once and again while it lasts, and which
/// saves had to be set aside.
class SaveWatch : public engine::Owner {
 public:
  SaveWatch();

 private:
  void Look();
  double nextTelling = 0;  // in real time
};

}  // namespace game

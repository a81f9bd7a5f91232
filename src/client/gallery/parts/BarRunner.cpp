#include "client/gallery/parts/BarRunner.h"

#include "engine/objects/Engine.h"
#include "engine/widgets/ProgressBar.h"

namespace game {

void BarRunner::Frame() {
  const double rounds = engine::Time().GameTime() / seconds;
  const double part = rounds - std::floor(rounds);
  Get<engine::ProgressBar>()->SetValue(float(part < 0.5 ? part * 2 : 2 - part * 2));
}

}  // namespace game

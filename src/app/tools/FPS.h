#pragma once
#include <string>

#include "engine/widgets/text/Label.h"

namespace game {

using namespace engine;

/// The frame rate in the upper left corner, for developers.
class FPS final : public Component {
 public:
  std::string otherInfos;  // a line above the rate
  int warnFps = 5;         // a lower rate is red and logged; 0 = never

  float Rate() const { return rate; }

 protected:
  void FirstFrame() override;
  void Frame() override;

 private:
  Ref<Label> label;
  double since = 0;
  int frames = 0;
  float rate = 0;
};

}  // namespace game

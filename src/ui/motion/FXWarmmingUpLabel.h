#pragma once
#include "engine/widgets/text/Label.h"

namespace game {
using namespace engine;

/// Words that rise and appear, and are gone: a gain, a bonus, an effect. Made from a template for
/// each showing.
class FXWarmmingUpLabel final : public Component {
 public:
  void InitData(const std::string& text, Color color);

  /// Moves templates that end otherwise: the words wait in the middle, then rise and fade away.
  void OnTweenPosCenter();
  void OnTweenPosFinish();

 protected:
  void Created() override;

 private:
  Ref<Label> words;
};

}  // namespace game

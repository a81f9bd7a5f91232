#pragma once
#include "ui/SceneBase.h"

namespace game {

/// The first picture of all: a few words to the player, and when they have faded, the way into the
/// game begins.
class SceneHealthAdvice final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneHealthAdvice,
                                  .skin = "Game/Entry/SceneHealthAdvice"};

 private:
  void OnShowDone() override;
  static void TweenFinish();

  Part<Object> label{this, "Advice/Label"};
};

}  // namespace game

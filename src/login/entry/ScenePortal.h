#pragma once
#include "ui/SceneBase.h"

namespace game {

/// The title picture. It stands behind all that leads into the game, and a logout comes back to it.
class ScenePortal final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::ScenePortal,
                                  .skin = "Game/Entry/ScenePortal",
                                  .music = "scene_02home_music"};

 private:
  void OnInitFront() override;
  void OnInitDone() override;

  Part<Object> entryBg{this, "EntryBg"};
};

}  // namespace game

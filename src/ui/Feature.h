#pragma once
#include "ui/Entrance.h"
#include "ui/Preload.h"
#include "ui/Screens.h"

namespace game {

/// Takes what a feature brings. Each registers itself once, at start-up, in its `Feature.cpp`.
struct Feature {
  Screens& screens;               // its dialogs and scenes
  engine::ComponentTypes& types;  // the components that its skins name
  Preload& preload;               // what is loaded for it after the login
  Entrance& entrance;             // what it does when the player enters the game
};

}  // namespace game

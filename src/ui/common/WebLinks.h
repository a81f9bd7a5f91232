#pragma once
#include "engine/input/Pointer.h"

namespace game {

using namespace engine;

/// Shows a page in the player's browser, or says that there is none.
void OpenWebPage(const std::string& address);

/// A click on a link in the label of the same object shows the page in the player's browser.
class WebLinks final : public Component, public PointerListener {
 public:
  void Clicked() override;
};

}  // namespace game

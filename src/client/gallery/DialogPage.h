#pragma once
#include "engine/objects/Component.h"

namespace game {

/// The dialog picture in motion: its window opens and closes, tabs change, and a press on the red
/// button brings experience.
class DialogPage final : public engine::Component {
 protected:
  void Created() override;

 private:
  void Close();
  void Choose(int tab);
  void AddExperience();
  int level = 36, experience = 12480;
};

}  // namespace game

#pragma once
#include "engine/objects/Component.h"

namespace game {

/// The battle picture in motion: the two in front exchange blows, and numbers rise.
class BattlePage final : public engine::Component {
 protected:
  void Created() override;

 private:
  engine::Routine Fight();
  void Strike(const std::string& striker, const std::string& struck);
  void ShowBlow();
  int hits = 11;
};

}  // namespace game

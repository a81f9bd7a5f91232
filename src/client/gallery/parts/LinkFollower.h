#pragma once
#include "engine/input/Pointer.h"

namespace game {

/// A click on a link in its label leads to the page that the link names.
class LinkFollower final : public engine::Component, public engine::PointerListener {
 public:
  void Clicked() override;
};

}  // namespace game

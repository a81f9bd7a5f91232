#pragma once
#include <utility>

#include "engine/base/Ref.h"

namespace engine {

/// Returns a callback that does nothing once its owner is gone. It is for what is handed to
/// something that may outlive the owner, such as a dialog:
///
///     dialog.onChosen = WhileAlive(this, [this](int card) { Wear(card); });
template <class Run>
auto WhileAlive(Referable* owner, Run run) {
  return [owner = Ref<Referable>(owner), run = std::move(run)](auto&&... args) {
    if (owner) run(std::forward<decltype(args)>(args)...);
  };
}

}  // namespace engine

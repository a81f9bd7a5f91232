#pragma once
#include <any>
#include <string_view>

#include "engine/objects/Owner.h"

namespace game {

using namespace engine;

/// One changed value of a model, for the few who listen to all of them at once.
struct ValueUpdateEventArgs {
  std::string_view key;
  std::any oldValue, newValue;
};

/// What a feature knows: the state that screens show. There is one of each class in a session,
/// found with `GetModel`. Its values are `Watched`s, its news are `Event`s.
class BaseModel : public Owner {
 public:
  Event<const ValueUpdateEventArgs&> ValueUpdateEvent;

  std::string Describe() const override;
};

}  // namespace game

#pragma once
#include "features/social/model/ChatModel.h"

namespace game {

/// What was said on the state war's channels since the login. Its private talks are in the
/// `ChatModel`, beside those of the zone.
class WarChatModel final : public BaseModel {
 public:
  ChatChannel chatListCountry{this, "unreadCountry"};
  ChatChannel chatListSystem{this, "unreadSystem"};

  /// Raised with a line "cityhp|city|country|hit points".
  Event<const std::string&> OnCityHpChange;
};

}  // namespace game

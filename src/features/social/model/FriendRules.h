#pragma once
#include <string>
#include <vector>

#include "engine/text/Dates.h"
#include "net/messages/Social.pb.h"

namespace game {

using FriendList = std::vector<ProtocolBuf::Friend>;

inline bool HasGiftToTake(const ProtocolBuf::Friend& one) {
  return one.gift() == 1 && one.gift_use() != 1;
}

/// Puts those with a gift to take first, then goes by falling level.
void SortFriends(FriendList& friends);

/// Returns applicants or recommended players as friends without gifts.
template <class Records>
FriendList AsFriends(const Records& strangers) {
  FriendList friends;
  for (const auto& stranger : strangers) {
    ProtocolBuf::Friend& one = friends.emplace_back();
    one.set_uid(stranger.uid());
    one.set_name(stranger.name());
    one.set_lv(stranger.lv());
    one.set_head(stranger.head());
    one.set_head_quality(stranger.head_quality());
    one.set_vip_lv(stranger.vip_lv());
    one.set_title(stranger.title());
  }
  return friends;
}

/// Says how long ago a login was, by the device's clock. Empty for a text that is no date.
std::string DateStringFromNow(const std::string& login, const engine::WallTime& now);

}  // namespace game

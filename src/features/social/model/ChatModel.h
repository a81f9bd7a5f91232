#pragma once
#include "app/session/Watched.h"
#include "features/social/model/PrivateTalks.h"

namespace game {

/// The latest lines of one channel.
class ChatChannel {
 public:
  static constexpr size_t kMostLines = 50;

  ChatChannel(BaseModel* model, std::string_view unreadKey) : unread(model, unreadKey) {}
  void Add(const ChatData& line);

  std::deque<ChatData> lines;
  Watched<int, Clamped> unread;
  Event<const ChatData&> onReceive;
};

/// What a system line says about the members of the player's guild.
enum class UnionMemChange { SelfLeft = 2, Joined, Left, StageFought, Applied };

/// All that was said in the chat since the login.
class ChatModel final : public BaseModel {
 public:
  ChatModel();

  ChatChannel chatListWorld{this, "unreadWorld"};
  ChatChannel chatListCountry{this, "unreadCountry"};
  ChatChannel chatListUnion{this, "unreadUnion"};
  ChatChannel chatListSystem{this, "unreadSystem"};
  /// These two also light the chat's red dot, the first only for a red gift.
  void AddUnion(const ChatData& line);
  void AddSystem(const ChatData& line);

  void MarkRedGiftTaken(int id);
  Event<> OnRedGiftChange;

  PrivateTalks talks, stateWarTalks{true};
  PrivateTalks& TalksOf(bool isStateWar) { return isStateWar ? stateWarTalks : talks; }
  bool CheckHaveNewMessage() const {
    return talks.CheckHaveNewMessage() || stateWarTalks.CheckHaveNewMessage();
  }

  // --- News that reaches other features through the chat

  /// A command of the country war, in the line's `data`.
  Event<const ChatData&> OnRecieveCountryWar;
  Event<UnionMemChange, const std::string&> onUnionMemChange;
  Event<bool> onLeftUnion;  // with whether he went by himself
};

}  // namespace game

#pragma once
#include <array>
#include <optional>

#include "features/shared/chat/PrivateSender.h"
#include "features/social/model/ChatModel.h"
#include "net/LogicBase.h"
#include "net/chat/ChatLink.h"
#include "net/chat/ChatServer.h"

namespace game {

/// The player's chat with his zone: in it from the login to the logout. What is said goes into the
/// `ChatModel`.
class LogicChat final : public LogicBase {
 public:
  LogicChat();

  /// Enters the chat, and from then on comes back to it by itself.
  void GetChatServer() { link.GetChatServer(); }
  void CloseReconnect() { link.CloseReconnect(); }
  bool IsValidated() const { return link.IsValidated(); }

  // --- Sending. Each returns false if the line did not go out, so that the screen can keep it.

  bool SendMsgWorld(const std::string& content);
  bool SendMsgCountry(const std::string& content);
  bool SendMsgUnion(const std::string& content);
  bool SendMsgPrivate(const std::string& content, const std::string& uid);
  /// Returns the text as it would be sent.
  static std::string ClearWords(const std::string& content);
  /// Returns the line in which the player says it now; nothing if all his words are taken out.
  static std::optional<ChatData> OwnLine(int channel, const std::string& content);

  /// Returns the seconds until the player may speak on a channel again.
  int SendCD(int channel) const;
  Event<> OnCDChange;

  // --- Receiving. A line of the history ends with its time, and only adds text.

  /// Takes a line "channel key|sender|payload".
  void DoResChatInfo(std::string_view line, bool isHistory = false);
  /// Takes a line "sender|payload[|time[|receiver]]".
  void DoResPrivateChatInfo(std::string_view line);

  /// Drops a player's lines until the logout. Returns false if they are dropped already.
  bool AddBlacklist(const std::string& uid);
  /// Listens to a country war: "30" and its id.
  void ChannelGameSet(std::string key) { gamesKey = std::move(key); }

  /// Goes to the friends scene and opens the private talk with a player.
  static void OpenTalkByUid(const std::string& uid, bool isStateWar = false);

 protected:
  void Paused(bool paused) override;

 private:
  /// What the server has said, and when.
  struct SystemLine {
    std::string_view text;
    int64_t time;
    bool isHistory;
  };

  std::optional<ChatData> Compose(int channel, const std::string& content) const;
  bool SendOnChannel(int channel, const std::string& key, const std::string& content);
  void Cooldown(int channel);

  void TakeHistory(const ProtocolBuf::Resgetchatinfo_Pb& history);
  void TakeProfile(const ProtocolBuf::Resuserinfo_Pb& profile);
  void AskProfile(const std::string& uid);

  // LogicChatSystem.cpp
  void ReceiveWorldSystem(const SystemLine& line);
  void ReceiveWorldSystemNotice(const SystemLine& line);
  void ReceiveUnionSystem(const SystemLine& line);
  void ReceiveRedGift(const SystemLine& line);
  void TellGuild(const TextParts& line);

  ChatModel& chat;
  ChatLink link;
  PrivateSender privateSender;
  std::optional<double> backTime;  // when the client went to the background
  std::string gamesKey;
  std::set<std::string, std::less<>> blacklist;
  std::vector<ChatData> waitingUnion;  // red gifts whose sender's profile is asked for
  std::array<double, Channel_Private + 1> lastSent{};  // server seconds, by channel
  Call cooling;
};

}  // namespace game

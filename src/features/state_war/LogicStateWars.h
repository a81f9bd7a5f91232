#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "features/shared/chat/PrivateSender.h"
#include "features/social/model/ChatData.h"
#include "net/LogicBase.h"
#include "net/chat/ChatLink.h"

namespace game {

/// Takes the player to the state war's own server and home again, hears that server's reports, and
/// keeps him in its chat until the logout. What is said there goes into the `WarChatModel`.
class LogicStateWars final : public LogicBase {
 public:
  LogicStateWars();

  /// Finds the war's server, and opens the map once that has answered.
  void SceneTostatewar();
  /// Returns whether that has happened since the login.
  bool HasEntered() const { return hasEntered; }
  /// Raised in place of opening the map if a link has opened it already; with whether he is new.
  Event<bool> onEntered;
  /// Goes home, and has the purses told anew: the war's server spends from them without a word.
  void ExitStateWar();

  // Report the battle that is on the screen, of a city and of JingZhou.
  void EndWar();
  void EndWarJZ();

  // --- The chat (LogicStateWarsChat.cpp)

  /// Enters the chat and asks for its history. Later calls do nothing.
  void StartConnectChatServer();
  bool IsInChat() const { return link.IsValidated(); }
  void CloseReconnect() { link.CloseReconnect(); }

  // These return false if the line did not go out, so that the screen can keep it.
  bool SendMsgCountry(const std::string& content);
  bool SendMsgPrivate(const std::string& content, const std::string& uid);
  /// Returns the seconds until the player may speak to his country again.
  int SendCD() const { return sendCD; }
  Event<> OnCDChange;

 protected:
  void Paused(bool paused) override;

 private:
  void AskIfFirst(const std::string& url);
  void HearReports();
  void TakeTrouble(const std::string& trouble);

  void HearChat();
  std::optional<ChatData> Compose(int channel, const std::string& content) const;
  void TakeChannelLine(std::string_view line, bool isHistory);
  void TakeSystemLine(std::string_view text, int64_t time, bool isHistory);
  void TakePrivateLine(std::string_view line);
  void TakeHistory(const PBCountry::Resgetchatinfo_Pb& history);

  WarLink war{this};
  bool isEntering = false, hasEntered = false;

  ChatLink link;
  PrivateSender privateSender;
  bool init_connect = false;
  bool isPaused = false;
  int sendCD = 0;
  Call cooling;
};

/// The body by which the war's server learns where the player comes from.
PBCountry::Reqgetusermain_Pb OwnZone();

}  // namespace game

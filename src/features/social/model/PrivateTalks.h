#pragma once
#include <deque>
#include <functional>
#include <map>
#include <set>
#include <vector>

#include "engine/base/Event.h"
#include "features/social/model/ChatData.h"

namespace game {

/// The player's private conversations in one chat: the zone's or the state war's.
class PrivateTalks {
 public:
  explicit PrivateTalks(bool isStateWar = false) : isStateWar(isStateWar) {}

  engine::Event<const ChatData&> OnReceivePrivate;  // also for the player's own lines
  engine::Event<> OnTalkerChange, OnUnreadChangePrivate;
  /// Raised when the profile that `Meet` has waited for is there.
  engine::Event<const Talker&> onMet;

  // --- The chat's controller sets these

  /// Returns false if the line could not be sent.
  std::function<bool(const std::string& text, const std::string& uid)> SendMsgPrivate =
      [](const auto&, const auto&) { return false; };
  /// Asks the server for a profile, which goes to `TakeProfile`.
  std::function<void(const std::string& uid)> askProfile = [](const auto&) {};

  // --- Partners

  /// Returns them in order of the last contact, the latest last.
  const std::vector<Talker>& ChatTalkers() const { return chatTalkers; }
  void AddTalker(Talker talker);
  /// The player's own old lines name their partner by his uid alone. Lists those among the friends.
  void AddUidPrivateChat(const std::vector<Speaker>& friends);
  /// Raises `onMet` for a player of whom only the uid is known, at once or when his profile comes.
  void Meet(const std::string& uid);
  void TakeProfile(const Speaker& profile);
  /// Returns null if the profile has not come yet.
  const Speaker* Profile(const std::string& uid) const;

  // --- Lines

  /// Stores a line that came from the server, and notes its partner.
  void ReceivePrivate(const ChatData& line);
  void AddPrivate(const ChatData& line);
  /// Returns null if nothing was said.
  const std::deque<ChatData>* GetTalkList(const std::string& uid) const;
  void DeleteTalk(const std::string& uid);

  bool HasNewFrom(const std::string& uid) const { return newMessageDic.contains(uid); }
  bool CheckHaveNewMessage() const { return !newMessageDic.empty(); }
  void ClearNewNumByKey(const std::string& uid);

 private:
  void PutLast(Talker talker);

  const bool isStateWar;
  std::vector<Talker> chatTalkers;
  std::map<std::string, std::deque<ChatData>> talkDic;
  std::map<std::string, int> newMessageDic;  // unread lines; no entry = all are read
  std::map<std::string, Speaker> userInfoDic;
  std::set<std::string> privateChatUid, waitingPrivate;
};

}  // namespace game

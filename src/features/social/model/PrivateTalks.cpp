/*
 * Files private lines by partner, counts the unread ones and keeps the partners in order of
 * contact. A received line is stored before its partner is listed, so listeners to OnTalkerChange
 * already find it. Partners known only by uid wait in privateChatUid for the friend list, or in
 * waitingPrivate for a profile.
 */
#include "features/social/model/PrivateTalks.h"

namespace game {

// Removing the old entry first keeps each uid listed once. No event is raised here.
void PrivateTalks::PutLast(Talker talker) {
  std::erase_if(chatTalkers, [&](const Talker& known) { return known.uid == talker.uid; });
  chatTalkers.push_back(std::move(talker));
}

void PrivateTalks::AddTalker(Talker talker) {
  PutLast(std::move(talker));
  OnTalkerChange.Raise();
}

void PrivateTalks::AddUidPrivateChat(const std::vector<Speaker>& friends) {
  for (const Speaker& one : friends) {
    if (privateChatUid.contains(one.uid)) PutLast(Talker::Of(one, isStateWar));
  }
  // Uids that matched no friend are forgotten too.
  privateChatUid.clear();
}

void PrivateTalks::Meet(const std::string& uid) {
  if (const Speaker* known = Profile(uid)) return onMet.Raise(Talker::Of(*known, isStateWar));
  // Being a set, it lets repeated calls for one uid end in a single onMet.
  waitingPrivate.insert(uid);
  askProfile(uid);
}

void PrivateTalks::TakeProfile(const Speaker& profile) {
  // A profile that is already known is not replaced.
  userInfoDic.try_emplace(profile.uid, profile);
  if (waitingPrivate.erase(profile.uid)) onMet.Raise(Talker::Of(profile, isStateWar));
}

const Speaker* PrivateTalks::Profile(const std::string& uid) const {
  const auto found = userInfoDic.find(uid);
  return found == userInfoDic.end() ? nullptr : &found->second;
}

void PrivateTalks::ReceivePrivate(const ChatData& line) {
  AddPrivate(line);
  if (line.IsOwn()) {
    privateChatUid.insert(line.target);
  } else {
    AddTalker(Talker::Of(line, isStateWar));
  }
}

void PrivateTalks::AddPrivate(const ChatData& line) {
  // Own lines go under their receiver, so both sides of a talk share one list.
  talkDic[line.IsOwn() ? line.target : line.uid].push_back(line);
  if (!line.IsOwn()) ++newMessageDic[line.uid];
  OnReceivePrivate.Raise(line);
  OnUnreadChangePrivate.Raise();
}

const std::deque<ChatData>* PrivateTalks::GetTalkList(const std::string& uid) const {
  const auto found = talkDic.find(uid);
  return found == talkDic.end() ? nullptr : &found->second;
}

void PrivateTalks::DeleteTalk(const std::string& uid) {
  talkDic.erase(uid);
  newMessageDic.erase(uid);
  if (std::erase_if(chatTalkers, [&](const Talker& known) { return known.uid == uid; })) {
    OnTalkerChange.Raise();
  }
  OnUnreadChangePrivate.Raise();
}

void PrivateTalks::ClearNewNumByKey(const std::string& uid) {
  if (newMessageDic.erase(uid)) OnUnreadChangePrivate.Raise();
}

}  // namespace game

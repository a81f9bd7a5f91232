/*
 * Stores the channels' lines and keeps the marks for unread messages up to date. Unread private
 * lines of either chat set one shared flag on the user, so both talks report to the same check.
 */
#include "features/social/model/ChatModel.h"

#include "app/session/Session.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"

namespace game {

void ChatChannel::Add(const ChatData& line) {
  // The oldest line goes first, so 50 stay.
  if (lines.size() == kMostLines) lines.pop_front();
  lines.push_back(line);
  unread += 1;
  onReceive.Raise(line);
}

ChatModel::ChatModel() {
  for (PrivateTalks* chat : {&talks, &stateWarTalks}) {
    On(chat->OnUnreadChangePrivate,
       [this] { GetModel<UserModel>().hasUnreadMess = CheckHaveNewMessage(); });
  }
}

void ChatModel::AddUnion(const ChatData& line) {
  chatListUnion.Add(line);
  if (line.IsRedGift()) GetModel<UserHintModel>().Set(hintChat, true);
}

void ChatModel::AddSystem(const ChatData& line) {
  chatListSystem.Add(line);
  GetModel<UserHintModel>().Set(hintChat, true);
}

void ChatModel::MarkRedGiftTaken(int id) {
  for (ChatData& line : chatListUnion.lines) {
    // The added field is what RedGift reads as isTaken.
    if (line.IsRedGift() && RedGift(line.data).id == id) line.data += "|1";
  }
  OnRedGiftChange.Raise();
}

}  // namespace game

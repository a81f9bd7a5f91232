// What the chat does with the server's own lines.
#include "app/Toolkit.h"
#include "app/start/AppData.h"
#include "features/social/LogicChat.h"
#include "features/social/model/SystemLines.h"
#include "login/model/SDKInterface.h"
#include "player/LogicNotice.h"
#include "player/model/UserModel.h"
#include "ui/SceneMgr.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kWelcomeToGuild{4077};
constexpr int kTipOfDrawnCard = 2;
constexpr int kRedGiftFields = 6;

// Only the first 200 bytes go into the log, so that one long line cannot fill it.
void LogUnreadable(std::string_view line) {
  Log::Error(Format("the system line \"{0}\" cannot be shown", std::string(line.substr(0, 200))));
}

}  // namespace

// The first field picks the way. A kind that is not named here is shown word for word, since
// `words` starts out as the whole line.
void LogicChat::ReceiveWorldSystem(const SystemLine& line) {
  const TextParts fields(line.text, '|');
  const std::string &kind = fields.Text(0), &ownUid = AppData::Get().uid;
  if (kind == "tips") return ReceiveWorldSystemNotice(line);
  if (kind == "cityhp") return;
  if (kind == "upnotice") {
    // A line replayed from the history must not ask for the notice again.
    if (!line.isHistory) GetLogic<LogicNotice>().ReqSystemNotice(true);
    return;
  }
  if (kind == "uppay") {
    // The history would report the same payment once more, and a line with another uid is about
    // somebody else's payment.
    if (line.isHistory || fields.Text(1) != ownUid || fields.Count() < 4) return;
    return SDKInterface::GetInstance().OnPayReceive(fields.Int(2), fields.Int(3), fields.Text(4));
  }
  std::optional<std::string> words(line.text);
  // If a builder returns nothing, that replaces the raw text, so the line is logged and not shown.
  if (kind == "study") words = StudyText(fields, ownUid);
  if (kind == "citychange") words = CityChangeText(fields);
  if (!words) return LogUnreadable(line.text);
  chat.AddSystem(ChatData::System(Channel_World, *words, line.time));
}

void LogicChat::ReceiveWorldSystemNotice(const SystemLine& line) {
  const TextParts fields(line.text, '|');
  const auto words = TipsText(fields);
  if (!words) return LogUnreadable(line.text);
  chat.AddSystem(ChatData::System(Channel_Union, *words, line.time));
  // The notice would give away his own draw before the card is turned.
  const bool isOwnDraw =
      fields.Int(1) == kTipOfDrawnCard && fields.Text(2) == GetModel<UserModel>().name;
  // The chat has the line by now in any case. Only the pop-up is held back, for the history as for
  // "tips|2|" with his own name.
  if (!line.isHistory && !isOwnDraw) GetLogic<LogicTips>().AddNotice(*words);
}

void LogicChat::ReceiveUnionSystem(const SystemLine& line) {
  const TextParts fields(line.text, '|');
  if (fields.Text(0) == "red") {
    return fields.Count() < kRedGiftFields ? LogUnreadable(line.text) : ReceiveRedGift(line);
  }
  const auto words = UnionSystemText(fields, AppData::Get().uid);
  // Leaves before `TellGuild`, so a line without words raises no event either.
  if (!words) return LogUnreadable(line.text);
  if (!line.isHistory) TellGuild(fields);
  if (fields.Text(0) == "apply") return;
  ChatData said = ChatData::System(Channel_Union, *words, line.time);
  said.data = line.text;
  chat.AddUnion(said);
}

// A gift from a player whose profile is not known yet waits in `waitingUnion` while the profile is
// asked for. One from the server itself goes in at once.
void LogicChat::ReceiveRedGift(const SystemLine& line) {
  const RedGift gift(line.text);
  ChatData said = ChatData::System(Channel_Union, gift.message, line.time);
  said.data = line.text;
  said.uid = gift.sender;
  if (const Speaker* sender = chat.talks.Profile(gift.sender)) {
    static_cast<Speaker&>(said) = *sender;
  } else if (gift.sender != kChatServerUid) {
    waitingUnion.push_back(said);
    return AskProfile(gift.sender);
  }
  chat.AddUnion(said);
}

// If the player's own uid is 7, "leave|7|x|1" raises `onLeftUnion` with true and then `SelfLeft`
// with "7". With another uid it raises only `Left`.
void LogicChat::TellGuild(const TextParts& line) {
  using enum UnionMemChange;
  const std::string &kind = line.Text(0), &uid = line.Text(1);
  const bool isOwn = uid == AppData::Get().uid;
  const auto tell = [this](UnionMemChange change, const std::string& about) {
    chat.onUnionMemChange.Raise(change, about);
  };
  if (kind == "apply") {
    tell(Applied, uid);
  } else if (kind == "leave") {
    if (isOwn) chat.onLeftUnion.Raise(line.Text(3) == "1");
    tell(isOwn ? SelfLeft : Left, uid);
  } else if (kind == "stage" && !isOwn) {
    tell(StageFought, line.Text(3) + '|' + line.Text(4));
  } else if (kind == "add" && !isOwn) {
    tell(Joined, uid + '|' + line.Text(2));
  } else if (kind == "add" && CurrentScene() == SceneType::SceneAddCorps) {
    // His own entry raises no event. It only moves him on if he is still on the scene
    // `SceneAddCorps`.
    Done(kWelcomeToGuild);
    SwitchTo(SceneType::SceneArmGroupMgr);
  }
}

}  // namespace game

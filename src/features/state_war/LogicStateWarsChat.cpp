// The state war's chat: its country channel, system lines and private talks.
#include "app/start/AppData.h"
#include "features/social/LogicChat.h"
#include "features/social/model/ChatFields.h"
#include "features/social/model/SystemLines.h"
#include "features/state_war/LogicStateWars.h"
#include "features/state_war/model/WarChatModel.h"
#include "net/chat/StateWarChatServer.h"
#include "net/messages/StateWar.pb.h"
#include "player/model/NoticeInfo.h"
#include "player/model/UserModel.h"
#include "ui/Toolkit.h"
#include "ui/common/WayOut.h"

namespace game {
namespace {

using ChatLine = ChatClient::ProtocolDef;

// This is the start value of sendCD: after a country line has gone out, the count runs from 5 down
// to 0.
constexpr int kSecondsBetweenLines = 5;
// A "tips" line is shown only if its second field is this id, which is also the id of the notice
// whose text it fills.
constexpr int kTipOfTheWar = 17;
constexpr std::string_view kWorldKey = "0";

// The key is "10" with the country's number behind it, so country 2 talks in "102". Sending and
// receiving both build it here, so the two cannot drift apart.
std::string CountryChannel() { return Format("10{0}", GetModel<UserModel>().stateWarCountry); }

PrivateTalks& WarTalks() { return GetModel<ChatModel>().stateWarTalks; }

// Works on a copy, so the caller's line keeps its own flag.
ChatData OfTheWar(ChatData line) {
  line.isStateWars = true;
  return line;
}

}  // namespace

// Wires the chat to its two sources: the war's server gives the chat's settings, the history and
// the profiles, while the chat socket brings the live lines.
void LogicStateWars::HearChat() {
  war.OnAny(WarMsg::Resgetchatconfig, [this](const auto* config) { link.Enter(config); });
  war.On(WarMsg::Resgetchatinfo_Pb, [this](const auto& history) { TakeHistory(history); });
  war.On(WarMsg::Resgetuserinfo, [](const PBCountry::Reschatuser_Pb& profile) {
    WarTalks().TakeProfile({profile.uid(), PlainName(profile.name()),
                            GetModel<UserModel>().stateWarCountry, profile.head_quality(),
                            profile.head()});
  });

  ChatClient& socket = StateWarChatServer::GetInstance();
  socket.Listen(*this, ChatLine::RES_CHAT_INFO,
                [this](auto& line) { TakeChannelLine(line, false); });
  socket.Listen(*this, ChatLine::RES_PRIVATE_CHAT_INFO,
                [this](auto& line) { TakePrivateLine(line); });
  On(link.onRefused, [](TextId<> text) { Warn(text); });

  // The talks reach the network only through these two functions. A profile asked for here comes
  // back as Resgetuserinfo and is stored by the handler above.
  WarTalks().SendMsgPrivate = [this](auto& text, auto& uid) { return SendMsgPrivate(text, uid); };
  WarTalks().askProfile = [this](const std::string& uid) {
    PBCountry::Reqonlyuid_Pb whom;
    whom.set_id(uid);
    war.Send(WarMsg::Reqgetuserinfo, whom);
  };
}

void LogicStateWars::StartConnectChatServer() {
  // The flag is set before anything is asked, so a second call cannot ask twice. Paused reads it
  // too, and does nothing until the chat has been started.
  if (std::exchange(init_connect, true)) return;
  link.GetChatServer();
  // The history comes from the war's server, not over the chat socket, and ends up in TakeHistory.
  war.Send(WarMsg::Reqgetchatinfo_Pb);
}

void LogicStateWars::Paused(bool paused) {
  // The exchange stores the new state and returns the old one, so a repeated call with the same
  // state stops here. Before the chat has started the state is not even stored.
  if (!init_connect || std::exchange(isPaused, paused) == paused) return;
  if (paused) return link.Pause();
  // A link that cannot be resumed ends in a full logout rather than in a session without chat.
  if (link.Resume()) return;
  Debugger::LogAddKey("SDK", "ChatServer Close!! Login Out!!");
  Service<WayOut>().logOut(true);
}

// --- Sending

/// Returns nothing while the player is not in the chat, or if nothing is left of his words.
std::optional<ChatData> LogicStateWars::Compose(int channel, const std::string& content) const {
  if (!link.IsValidated()) {
    Debugger::Log("未登录或未链接聊天服务器");
    return {};
  }
  auto line = LogicChat::OwnLine(channel, content);
  if (!line) return {};
  line->uCountry = GetModel<UserModel>().stateWarCountry;
  return OfTheWar(*line);
}

// The wait starts only once the package has gone out. A line that fails costs the player no time
// and can be sent again at once.
bool LogicStateWars::SendMsgCountry(const std::string& content) {
  const auto line = Compose(Channel_Country, content);
  if (!line || !StateWarChatServer::GetInstance().SendPackage(
                   ChatLine::REQ_CHANNEL, CountryChannel() + '|' + line->Payload())) {
    return false;
  }
  sendCD = kSecondsBetweenLines;
  OnCDChange.Raise();
  // Listeners hear 5 at once and then 4, 3, 2, 1 and 0. The count drops before the event is
  // raised, so they read the new value, and the timer is cancelled at 0.
  const auto countDown = [this] {
    if (--sendCD == 0) cooling.Cancel();
    OnCDChange.Raise();
  };
  cooling = Every(1, 1, countDown, CallClock::Real);
  return true;
}

// Private lines neither start nor change the countdown of the country channel.
bool LogicStateWars::SendMsgPrivate(const std::string& content, const std::string& uid) {
  const auto line = Compose(Channel_Private, content);
  return line && privateSender.Send(*line, uid);
}

// --- Receiving

/// Takes a line "channel key|sender|payload". A line of the history ends with its time, and only
/// adds text.
void LogicStateWars::TakeChannelLine(std::string_view line, bool isHistory) {
  // Each call cuts one field off the front, and the declarators run from left to right, so key has
  // to stand before sender. What remains in line begins with the payload.
  const std::string_view key = TakeField(line), sender = TakeField(line);
  if (key == kWorldKey) {
    // Lines under the world key count only if the chat server itself is the sender; those of
    // players are dropped.
    if (sender != kChatServerUid) return;
    // A system text has bars of its own, so it is not cut by TakeField. In the history only the
    // part after the last bar is removed: "tips|17|A|B|1700" gives the text "tips|17|A|B" and the
    // time 1700.
    return TakeSystemLine(isHistory ? line.substr(0, line.rfind('|')) : line,
                          TimeOrNow(isHistory ? LastField(line) : ""), isHistory);
  }
  if (key != CountryChannel()) return;
  const std::string_view payload = TakeField(line);
  auto said = sender == kChatServerUid ? ChatData::System(Channel_Country, std::string(payload), 0)
                                       : ChatData::Parse(Channel_Country, sender, payload);
  if (!said) return Log::Warn("a broken chat line is dropped");
  // With the payload gone, a history line has only its time left.
  said->time = TimeOrNow(TakeField(line));
  GetModel<WarChatModel>().chatListCountry.Add(OfTheWar(*said));
}

// Sorts a system text by how it begins: city health is passed on as an event, a tip is filled in
// from the notice table, and other texts go to the system list.
void LogicStateWars::TakeSystemLine(std::string_view text, int64_t time, bool isHistory) {
  WarChatModel& chat = GetModel<WarChatModel>();
  const TextParts fields(text, '|');
  // Health is raised only when live. From the history it would put an old value over the present
  // one, so it is dropped.
  if (text.starts_with("cityhp")) {
    if (!isHistory) chat.OnCityHpChange.Raise(std::string(text));
    return;
  }
  if (text.starts_with("tips")) {
    const NoticeInfo* tip =
        fields.Int(1) == kTipOfTheWar ? Find<NoticeInfo>(kTipOfTheWar) : nullptr;
    // Fields 2 and 3 fill the notice's text, so "tips|17|A|B" with its four fields is the shortest
    // line that passes.
    if (!tip || fields.Count() < 4) return;
    const std::string words =
        Format(tip->content, PlainLine(fields.Text(2)), PlainLine(fields.Text(3)));
    chat.chatListSystem.Add(ChatData::System(Channel_World, words, time));
    // Old tips still go into the list, but are not announced again when the history loads.
    if (!isHistory) GetLogic<LogicTips>().AddNotice(words);
    return;
  }
  const auto words = text.starts_with("citychange") ? CityChangeText(fields) : std::string(text);
  // Only a city change can fail here, because a plain text always has a value.
  if (!words) return Log::Warn("a broken chat line is dropped");
  chat.chatListSystem.Add(OfTheWar(ChatData::System(Channel_World, *words, time)));
}

void LogicStateWars::TakePrivateLine(std::string_view line) {
  if (const auto said = ReadPrivateLine(line)) WarTalks().ReceivePrivate(OfTheWar(*said));
}

void LogicStateWars::TakeHistory(const PBCountry::Resgetchatinfo_Pb& history) {
  for (const auto* lines : {&history.broadcast(), &history.channelinfo()}) {
    // Lines are added in the order they are taken, so each group is put in order of time first.
    // The key inside a line decides its list, not the group it came in.
    for (const std::string_view line : OldestFirst(*lines, LastField)) TakeChannelLine(line, true);
  }
  for (const std::string_view line : OldestFirst(history.privateinfo(), ThirdField)) {
    TakePrivateLine(line);
  }
}

}  // namespace game

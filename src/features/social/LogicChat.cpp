#include "features/social/LogicChat.h"

#include "app/Toolkit.h"
#include "app/start/AppData.h"
#include "app/text/ButtonTexts.h"
#include "features/social/LogicChina.h"
#include "features/social/friends/SceneFriends.h"
#include "features/social/model/ChatFields.h"
#include "features/social/model/Profiles.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Social.pb.h"
#include "player/model/UserModel.h"
#include "ui/PanelMgr.h"
#include "ui/common/WayOut.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

using ChatLine = ChatClient::ProtocolDef;

constexpr TextId kAwayTooLongText{4220};
constexpr TextId kNoGuildChannel{4065}, kBlacklisted{4085};
constexpr int kLongestPause = 86400;  // seconds, unless the settings say otherwise
constexpr int kSecondsBetweenLines = 5;
constexpr double kCooldownBeat = 0.25;  // seconds
constexpr std::string_view kWorldKey = "0";

void LogOut() {
  Debugger::LogAddKey("SDK", "ChatServer Close!! Login Out!!");
  Service<WayOut>().logOut(true);
}

std::string CountryKey() { return Format("10{0}", GetModel<UserModel>().country); }

std::optional<std::string> UnionKey() {
  const int guild = GetModel<UserModel>().UnionId;
  return guild == 0 ? std::nullopt : std::optional(Format("20{0}", guild));
}

}  // namespace

LogicChat::LogicChat()
    : chat(GetModel<ChatModel>()),
      link(this, ChatServer::GetInstance(), [this] { server.Send(Msg::Reqchatconfig_Pb); }),
      privateSender(this, ChatServer::GetInstance(), link, chat.talks) {
  server.OnAny(Msg::Reschatconfig_Pb, [this](const auto* config) { link.Enter(config); });
  server.On(Msg::Resgetchatinfo_Pb, [this](const auto& history) { TakeHistory(history); });
  server.On(Msg::Resuserinfo_Pb, [this](const auto& profile) { TakeProfile(profile); });
  server.On(Msg::Resuniongetmoney_Pb, [this](const auto& reply, const Answer& answer) {
    chat.MarkRedGiftTaken(answer.Asked<Reqonlyidint_Pb>().id());
  });

  ChatServer& socket = ChatServer::GetInstance();
  socket.Listen(*this, ChatLine::RES_CHAT_INFO, [this](auto& line) { DoResChatInfo(line); });
  socket.Listen(*this, ChatLine::RES_PRIVATE_CHAT_INFO,
                [this](auto& line) { DoResPrivateChatInfo(line); });
  On(link.onRefused, [](TextId<> text) { Warn(text); });

  chat.talks.SendMsgPrivate = [this](auto& text, auto& uid) { return SendMsgPrivate(text, uid); };
  chat.talks.askProfile = [this](auto& uid) { AskProfile(uid); };
  server.Send(Msg::Reqgetchatinfo_Pb);
}

void LogicChat::Paused(bool paused) {
  if (paused) {
    backTime = Time().DeviceTime();
    return link.Pause();
  }
  if (!backTime) return;  // it was in the background already when the chat began
  const double away = Time().DeviceTime() - *std::exchange(backTime, {});
  if (away > ClientConfig::GetInt("appPauseReLogin", kLongestPause)) {
    PanelMgr::GetInstance().Alert(Text(kAwayTooLongText), Text(kOkText), true, &LogOut, {});
  } else if (!link.Resume()) {
    LogOut();
  }
}

// --- Sending

std::string LogicChat::ClearWords(const std::string& content) {
  return GetLogic<LogicChina>().ReplaceGagWord(PlainLine(content));
}

/// Returns nothing while the player is not in the chat, or if nothing is left of his words.
std::optional<ChatData> LogicChat::Compose(int channel, const std::string& content) const {
  if (!IsValidated()) {
    Debugger::Log(channel == Channel_World ? "未登录聊天服务器" : "未登录或未链接聊天服务器");
    return {};
  }
  return OwnLine(channel, content);
}

std::optional<ChatData> LogicChat::OwnLine(int channel, const std::string& content) {
  const UserModel& user = GetModel<UserModel>();
  ChatData line;
  static_cast<Speaker&>(line) = {AppData::Get().uid, PlainName(user.name), user.country,
                                 user.headQuality, user.headString};
  line.channel = channel;
  line.content = ClearWords(content);
  line.time = ServerNow().value;
  return line.content.empty() ? std::nullopt : std::optional(line);
}

bool LogicChat::SendMsgWorld(const std::string& content) {
  const auto line = Compose(Channel_World, content);
  if (!line) return false;
  Reqwordchat_Pb request;
  request.set_content(line->Payload());
  server.Send(Msg::Reqwordchat_Pb, request);
  Cooldown(Channel_World);
  return true;
}

bool LogicChat::SendMsgCountry(const std::string& content) {
  return SendOnChannel(Channel_Country, CountryKey(), content);
}

bool LogicChat::SendMsgUnion(const std::string& content) {
  if (const auto key = UnionKey()) return SendOnChannel(Channel_Union, *key, content);
  Warn(kNoGuildChannel);
  return false;
}

bool LogicChat::SendOnChannel(int channel, const std::string& key, const std::string& content) {
  const auto line = Compose(channel, content);
  if (!line) return false;
  if (!ChatServer::GetInstance().SendPackage(ChatLine::REQ_CHANNEL, key + '|' + line->Payload())) {
    return false;
  }
  Cooldown(channel);
  return true;
}

bool LogicChat::SendMsgPrivate(const std::string& content, const std::string& uid) {
  const auto line = Compose(Channel_Private, content);
  return line && privateSender.Send(*line, uid);
}

int LogicChat::SendCD(int channel) const {
  const double since = std::abs(Service<TimeMgr>().ServerTime() - lastSent.at(size_t(channel)));
  return since < kSecondsBetweenLines ? kSecondsBetweenLines - int(since) : 0;
}

void LogicChat::Cooldown(int channel) {
  lastSent.at(size_t(channel)) = Service<TimeMgr>().ServerTime();
  OnCDChange.Raise();
  cooling = Every(kCooldownBeat, kCooldownBeat, [this, channel] {
    if (SendCD(channel) == 0) cooling.Cancel();  // the other channels began earlier
    OnCDChange.Raise();
  });
}

// --- Receiving

void LogicChat::DoResChatInfo(std::string_view line, bool isHistory) {
  const std::string_view key = TakeField(line), sender = TakeField(line);
  if (blacklist.contains(sender)) return;
  int channel = Channel_World;
  if (key == CountryKey()) {
    channel = Channel_Country;
  } else if (key == UnionKey()) {
    channel = Channel_Union;
  } else if (key != kWorldKey) {
    if (key.empty() || key != gamesKey || sender != kChatServerUid || isHistory) return;
    ChatData command = ChatData::System(ToInt(gamesKey), "", ServerNow().value);
    command.data = line;
    return chat.OnRecieveCountryWar.Raise(command);
  }

  if (sender == kChatServerUid) {
    const SystemLine said{isHistory ? line.substr(0, line.rfind('|')) : line,
                          TimeOrNow(isHistory ? LastField(line) : ""), isHistory};
    if (channel == Channel_World) return ReceiveWorldSystem(said);
    if (channel == Channel_Union) return ReceiveUnionSystem(said);
    return chat.chatListCountry.Add(ChatData::System(channel, std::string(said.text), said.time));
  }

  auto said = ChatData::Parse(channel, sender, TakeField(line));
  if (!said) return Log::Warn("a broken chat line is dropped");
  said->time = TimeOrNow(LastField(line));
  if (channel == Channel_Union) return chat.AddUnion(*said);
  (channel == Channel_World ? chat.chatListWorld : chat.chatListCountry).Add(*said);
}

void LogicChat::DoResPrivateChatInfo(std::string_view line) {
  const auto said = ReadPrivateLine(line);
  if (said && !blacklist.contains(said->uid)) chat.talks.ReceivePrivate(*said);
}

void LogicChat::TakeHistory(const Resgetchatinfo_Pb& history) {
  for (const auto* lines : {&history.broadcast(), &history.channelinfo()}) {
    for (const std::string_view line : OldestFirst(*lines, LastField)) DoResChatInfo(line, true);
  }
  for (const std::string_view line : OldestFirst(history.privateinfo(), ThirdField)) {
    DoResPrivateChatInfo(line);
  }
}

void LogicChat::AskProfile(const std::string& uid) {
  server.Send(Msg::Requserinfo_Pb, AboutUser(uid));
}

void LogicChat::TakeProfile(const Resuserinfo_Pb& profile) {
  const Speaker speaker{profile.uid(), PlainName(profile.name()), profile.country(),
                        profile.head_quality(), profile.head()};
  for (ChatData& gift : std::exchange(waitingUnion, {})) {
    if (gift.uid == speaker.uid) {
      static_cast<Speaker&>(gift) = speaker;
      chat.AddUnion(gift);
    } else {
      waitingUnion.push_back(std::move(gift));
    }
  }
  chat.talks.TakeProfile(speaker);
}

bool LogicChat::AddBlacklist(const std::string& uid) {
  if (!blacklist.insert(uid).second) return false;
  Done(kBlacklisted);
  return true;
}

void LogicChat::OpenTalkByUid(const std::string& uid, bool isStateWar) {
  if (const Ref<SceneFriends> scene = SceneFriends::Enter()) scene->OpenTalkByUid(uid, isStateWar);
}

}  // namespace game

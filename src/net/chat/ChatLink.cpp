/*
 * Keeps a chat login alive on top of a ChatClient. GetChatServer calls `ask`, Enter connects with
 * what it is given, ShowKey sends the key, and the first success starts the heartbeat. A missing
 * host, a failed attempt or a closed connection leads to Reconnect, which starts over from
 * GetChatServer after a pause, unless `reconnectOn` is off.
 */
#include "net/chat/ChatLink.h"

#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "engine/text/Format.h"

namespace game {
namespace {

using Line = ChatClient::ProtocolDef;

constexpr double kHeartbeat = 50;  // seconds
constexpr float kLongestWait = 300;
constexpr std::string_view kNoSuchListener = "10003";

struct Refusal {
  const char* code;
  std::optional<TextId<>> text;  // without one the player is not told
  bool closes;
};
// 10003 is not here because TakeError handles it first; codes that are in neither place are
// ignored.
constexpr Refusal kRefusals[] = {
    {"10000", TextId{4066}, true},  {"10001", TextId{4067}, true},  {"10002", {}, true},
    {"10004", TextId{4070}, false}, {"10005", TextId{4071}, false}, {"10006", TextId{4072}, false},
    {"10007", TextId{4073}, false}};

}  // namespace

ChatLink::ChatLink(Owner* owner, ChatClient& client, std::function<void()> ask)
    : owner(*owner), client(client), ask(std::move(ask)) {
  owner->On(client.onConnectResult,
            [this](bool connected) { connected ? ShowKey() : Reconnect(); });
  owner->On(client.onConnectClose, [this] {
    validated = false;
    heartbeat.Cancel();
    Debugger::LogWarning("与聊天服务器断开链接,正在尝试重连");
    Reconnect();
  });
  client.Listen(*owner, Line::RES_SUCCESS, [this](const std::string&) { TakeSuccess(); });
  client.Listen(*owner, Line::RES_ERROR_INFO, [this](const std::string& code) { TakeError(code); });
}

void ChatLink::GetChatServer() {
  Debugger::LogWarning("GetChatServer");
  ask();
}

void ChatLink::Enter(const std::string& host, int port, const std::string& validationKey) {
  if (host.empty()) {
    Debugger::LogWarning("GetChatServerFaild");
    return Reconnect();
  }
  Debugger::LogWarning(Format("ConnectChatServer {0}:{1}", host, port));
  key = validationKey;
  client.Connect(host, port);
}

void ChatLink::ShowKey() { client.SendPackage(Line::REQ_VALIDATE, AppData::Get().uid + '|' + key); }

void ChatLink::TakeSuccess() {
  // One type of line reports both: the first success after connecting is the login, later ones are
  // private messages.
  if (validated) return onPrivateDelivered.Raise();
  Debugger::LogWarning("验证成功");
  validated = true;
  heartbeat =
      owner.Every(kHeartbeat, kHeartbeat, [this] { client.SendPackage(Line::REQ_HEARTBEAT); });
}

void ChatLink::TakeError(const std::string& code) {
  if (code == kNoSuchListener) return onPrivateRefused.Raise();
  const auto refusal = std::ranges::find(kRefusals, code, &Refusal::code);
  if (refusal == std::end(kRefusals)) return;
  if (refusal->text) onRefused.Raise(*refusal->text);
  // Raises onConnectClose, so this leads to Reconnect too.
  if (refusal->closes) client.Close();
}

void ChatLink::Reconnect() {
  if (!reconnectOn) return;
  // Four times as long with each call, up to the limit: 20, 80, then 300 instead of 320.
  wait = std::min(wait * 4, kLongestWait);
  again = owner.After(wait, [this] { GetChatServer(); });
}

void ChatLink::CloseReconnect() {
  reconnectOn = false;
  again.Cancel();
}

void ChatLink::Pause() {
  wasConnected = client.GetState() == ChatClient::State::Connected;
  CloseReconnect();
}

bool ChatLink::Resume() {
  const bool isClosed = client.GetState() == ChatClient::State::Closed;
  // A connection that was up at Pause and is gone now is not revived here: the result is false and
  // reconnecting stays off.
  if (wasConnected && isClosed) return false;
  reconnectOn = true;
  if (isClosed) Reconnect();  // the attempt that was due before is gone
  return true;
}

}  // namespace game

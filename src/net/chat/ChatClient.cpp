/*
 * Carries lines between a socket and the listeners, driven once per frame. Frame hands over one
 * received line, then works through the news of the connection, which moves `state` and raises the
 * events. A connection that is lost, fails to write or is closed by a caller ends in Close, which
 * raises onConnectClose at most once for an attempt.
 */
#include "net/chat/ChatClient.h"

#include "app/log/Debugger.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"

namespace game {

ChatClient::ChatClient() {
  Engine::Get().At(Phase::Frames, [this] { Frame(); });
}

void ChatClient::Connect(const std::string& host, int port) {
  if (state != State::Closed) return;
  if (host.empty()) return Debugger::LogError("Please make sure set ipstring before tryconect！");
  state = State::Connecting;
  owesClose = true;
  socket.Connect(host, port);
}

void ChatClient::Frame() {
  // One line a frame, so that a burst of them never holds up the game.
  if (const auto line = socket.TakeLine()) HandOver(*line);
  while (const auto news = socket.TakeNews()) {
    switch (*news) {
      case Socket::News::Connected:
        // Set before the event, since a handler may send at once and Send refuses in any other
        // state.
        state = State::Connected;
        Debugger::LogWarning("OnConnectComplete");
        onConnectResult.Raise(true);
        break;
      case Socket::News::Failed:
        state = State::Closed;
        Debugger::LogWarning("OnConnectFail");
        onConnectResult.Raise(false);
        break;
      case Socket::News::Lost:
        Close();
        break;
    }
  }
}

void ChatClient::HandOver(const std::string& line) {
  if (line.empty()) return Debugger::LogError("收到空数据包");
  const size_t bar = line.find('|');
  // "202|a|b" is type 202 with the content "a|b"; a bare "200" is all type.
  const bool hasContent = bar != line.npos && bar + 1 < line.size();
  const auto found = registers.find(hasContent ? line.substr(0, bar) : line);
  if (found == registers.end() || !found->second.owner) return;
  const auto run = found->second.run;  // the handler may close and forget everything
  Guarded([&] { run(hasContent ? line.substr(bar + 1) : ""); },
          [] { return "the handler of a chat line"; });
}

bool ChatClient::Send(const std::string& bytes) {
  if (state != State::Connected) return false;
  if (socket.Write(bytes)) return true;
  Close();
  return false;
}

void ChatClient::Close() {
  socket.Close();
  state = State::Closed;
  // Cleared before the event, so a handler that closes again raises no second one.
  if (std::exchange(owesClose, false)) onConnectClose.Raise();
}

void ChatClient::Listen(Referable& owner, const std::string& type,
                        std::function<void(const std::string&)> handler) {
  Debugger::LogAddKey("Server", "注册收听器:" + type);
  Listener& listener = registers[type];
  if (!listener.owner) listener = {owner, std::move(handler)};
}

void ChatClient::Destroy() {
  // Listeners go before Close, so that the close event reaches nobody and starts no new attempt.
  registers.clear();
  onConnectResult.Clear();
  onConnectClose.Clear();
  Close();
  socket.DropLines();
}

}  // namespace game

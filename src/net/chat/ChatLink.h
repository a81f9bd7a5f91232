#pragma once
#include <functional>
#include <string>

#include "app/text/TextId.h"
#include "engine/objects/Owner.h"
#include "net/chat/ChatClient.h"

namespace game {

/// Keeps a controller in a chat: finds the chat server, shows it the player's key, gives signs of
/// life, and comes back after a loss, each time after a longer wait.
class ChatLink {
 public:
  /// `ask` asks a protocol server for the chat server's address. The answer goes to `Enter`.
  ChatLink(Owner* owner, ChatClient& client, std::function<void()> ask);

  void GetChatServer();
  /// Goes where the answer says. Without one it asks again later.
  template <class Config>
  void Enter(const Config* config) {
    if (!config) return Enter("", 0, "");
    Enter(config->server(), config->port(), config->key());
  }

  /// Returns whether the server has let the player in.
  bool IsValidated() const { return validated; }
  /// Raised with the text that tells the player why the server refused.
  Event<TextId<>> onRefused;

  /// Raised when the server has passed the last private line on, and when it could not find whom it
  /// was for.
  Event<> onPrivateDelivered, onPrivateRefused;

  /// Stops reconnecting: a lost chat stays lost.
  void CloseReconnect();

  /// Called when the client goes to the background: nothing is tried there.
  void Pause();
  /// Called when it comes back. Returns false if the chat was lost meanwhile, and the login with
  /// it.
  bool Resume();

 private:
  void Enter(const std::string& host, int port, const std::string& validationKey);
  void ShowKey();
  void TakeSuccess();
  void TakeError(const std::string& code);
  void Reconnect();

  Owner& owner;
  ChatClient& client;
  std::function<void()> ask;
  std::string key;
  bool validated = false, reconnectOn = true;
  bool wasConnected = false;  // when the client went to the background
  float wait = 1;             // seconds, before the last attempt
  Call again, heartbeat;
};

}  // namespace game

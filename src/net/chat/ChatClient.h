#pragma once
#include <map>
#include <string>

#include "engine/base/Event.h"
#include "engine/web/Socket.h"

namespace game {

using namespace engine;

/// A connection to a chat server, which talks in lines: a type, and behind a "|" its content. Its
/// controller logs in, keeps the line alive and connects again; this class only carries.
class ChatClient {
 public:
  enum class State { Closed, Connecting, Connected };

  /// The types of lines, from the client and from the server.
  struct ProtocolDef {
    static constexpr const char* REQ_VALIDATE = "100";
    static constexpr const char* REQ_PRIVATE = "101";
    static constexpr const char* REQ_CHANNEL = "102";
    static constexpr const char* REQ_HEARTBEAT = "103";
    static constexpr const char* RES_SUCCESS = "200";
    static constexpr const char* RES_ERROR_INFO = "201";
    static constexpr const char* RES_CHAT_INFO = "202";
    static constexpr const char* RES_PRIVATE_CHAT_INFO = "203";
  };

  Event<bool> onConnectResult;  // once for every attempt
  Event<> onConnectClose;       // however it came to an end

  /// Does nothing while there is a connection, or one is being made.
  void Connect(const std::string& host, int port);
  void Close();
  State GetState() const { return state; }

  /// Returns false if it could not be sent; a broken connection is closed then.
  bool SendPackage(const std::string& type) { return Send(type); }
  bool SendPackage(const std::string& type, const std::string& content) {
    return Send(type + '|' + content);
  }

  /// Hears the content of every line of a type, "" if the line is empty. A type has one listener,
  /// the first, as long as its owner lives.
  void Listen(Referable& owner, const std::string& type,
              std::function<void(const std::string& content)> handler);

  /// Forgets all listeners and closes, for the next login.
  void Destroy();

 protected:
  ChatClient();
  ~ChatClient() = default;

 private:
  struct Listener {
    Ref<Referable> owner;
    std::function<void(const std::string&)> run;
  };

  bool Send(const std::string& bytes);
  void Frame();
  void HandOver(const std::string& line);

  Socket socket;
  State state = State::Closed;
  bool owesClose = false;  // from an attempt on, failed or not, until the next `Close`
  std::map<std::string, Listener> registers;
};

}  // namespace game

#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "net/ProtocolClient.h"
#include "ui/SpriteBase.h"

namespace game {

/// What a play has seen of one server: who listens to which message, and the last of each kind.
class Traffic final : public ProtocolClient::Observer {
 public:
  explicit Traffic(ProtocolClient& client) : client(client) { client.observer = *this; }

  /// The messages that a screen or one of its parts listens for, and those that came while a screen
  /// of its name was in front: its controllers may hear them in its place.
  std::set<int> MessagesOf(const SpriteBase& screen) const;
  /// The messages that anybody listens for.
  std::set<int> AllMessages() const;

  /// Returns the last answer of this number. If none has come, it is an empty message that reports
  /// success. Throws `PlayFailure` if the server has no such message.
  Answer Sample(int id) const;
  bool HasCome(int id) const { return lastAnswers.contains(id); }

  ProtocolClient& client;

 private:
  struct Listener {
    Ref<Referable> owner;
    int id;
  };
  void Listening(Referable& owner, int resId) override;
  void Delivering(const Answer& answer) override;

  std::vector<Listener> listeners;
  std::map<int, Answer> lastAnswers;
  std::map<std::string, std::set<int>> cameTo;  // by the name of the screen in front
};

}  // namespace game

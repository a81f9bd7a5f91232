#pragma once
#include <deque>
#include <map>
#include <typeindex>
#include <unordered_map>

#include "engine/base/Event.h"
#include "engine/web/WebRequest.h"
#include "net/Answer.h"
#include "net/ProtocolInfo.h"

namespace game {

using namespace engine;

/// The way to one server. It sends requests by the rules of the protocol table, and tells whoever
/// listens for a message's number. Features use it through a `ServerLink`.
class ProtocolClient {
 public:
  std::string url;

  /// Raised when a request failed or its reply made no sense. Its listeners are told of a missing
  /// reply next.
  Event<const std::string&> onNetworkAnomaly;

  /// Sends a request; the number of its answer means the same request. Gives the exchange that will
  /// bring the answer, which is the one under way when the table has this one dropped, or 0.
  uint64_t SendPackage(int id, std::shared_ptr<const Message> body = {});

  using Handler = std::function<void(const Answer&)>;
  /// Hears every message of this number, whichever request brings it, and each missing one.
  Subscription Listen(Referable& owner, int resId, Handler handler);
  /// Hears that message only, and only from one exchange. `line` tells handlers apart: the same
  /// line of code that asks twice while the table lets only one request through is told once.
  void ListenOnce(Referable& owner, uint64_t exchange, int resId, std::type_index line,
                  Handler handler);

  /// Lets nobody hear the answers to what has been asked so far.
  void AbandonRequests();
  /// Forgets its address, listeners and requests, for the next login; serial numbers begin anew.
  void Destroy();

  /// Lets a play see who listens and what arrives, so that it can repeat answers in changed form.
  struct Observer : Referable {
    virtual void Listening(Referable& owner, int resId) = 0;
    virtual void Delivering(const Answer& answer) = 0;
  };
  /// While there is one, `ListenOnce` also hears the repetitions of its answer.
  Ref<Observer> observer;
  /// Tells the listeners of this answer's number, as if it had just arrived.
  void Repeat(const Answer& answer);
  const ProtocolInfoList& Table() const { return table; }

 protected:
  ProtocolClient(const char* name, const char* table) : name(name), table(table) {}
  ~ProtocolClient() = default;

 private:
  /// A request under way, or one that waits for its turn.
  struct Requester {
    const ProtocolInfo* info = nullptr;
    std::shared_ptr<const Message> body;
    uint64_t exchange = 0;
    WebRequest web;
  };
  /// Who waits for the answer of one exchange.
  struct Question {
    uint64_t exchange;
    int resId;
    Ref<Referable> owner;
    std::type_index line;
    Subscription subscription;
  };

  void Start(Requester requester);
  void Finish(int serial, const WebAnswer& answer);
  void SendNextQueued(const ProtocolInfo& info);
  void Deliver(const Requester& requester, int id, std::shared_ptr<const Message> message);
  const Requester* FindExchange(uint64_t exchange) const;

  const char* name;
  ProtocolInfoList table;
  std::map<int, Requester> requesters;  // by serial number
  std::deque<Requester> packageStack;
  std::unordered_map<int, Event<const Answer&>> registers;  // by the number of the message
  std::vector<Question> questions;
  int serialNumber = 0;
  uint64_t lastExchange = 0;
};

}  // namespace game

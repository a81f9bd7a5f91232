#pragma once
#include <concepts>
#include <utility>

#include "engine/objects/Owner.h"
#include "net/GameServer.h"
#include "net/Messages.h"

namespace game {

/// How a controller or screen talks to a server. Its listeners end with it.
///
///     ServerLink server{this};
///     server.On<Resusercoin_Pb>(18, [this](auto& reply) { ShowCoin(reply.coin()); });
///     server.Ask<Rescommon_Pb>(919, OnlyId(day), [this](auto& reply) { ... });
///
/// A handler takes the reply and, if it wants to know more, the `Answer` around it.
class ServerLink {
 public:
  explicit ServerLink(Owner* owner, ProtocolClient& client = GameServer::GetInstance())
      : owner(*owner), client(client) {}
  ServerLink(const ServerLink&) = delete;

  void Send(int id) { client.SendPackage(id); }
  template <std::derived_from<Message> Body>
  void Send(int id, Body body, std::any followData = {}) {
    client.SendPackage(id, Share(std::move(body)), std::move(followData));
  }

  /// Hears every message of this number, as long as the owner lives. Missing ones and those of
  /// another class are skipped.
  template <class Reply, class Handler>
  Subscription On(int resId, Handler handler) {
    return client.Listen(owner, resId, SkipMissing<Reply>(std::move(handler)));
  }

  /// The same with a pointer, which is none when the expected message did not come.
  template <class Reply, class Handler>
  Subscription OnAny(int resId, Handler handler) {
    return client.Listen(owner, resId,
                         [handler = std::move(handler)](const Answer& answer) mutable {
                           Call(handler, answer.As<Reply>(), answer);
                         });
  }

  /// Sends and hears the one answer to this request.
  template <class Reply, class Handler>
  void Ask(int id, Handler handler) {
    ListenOnce<Reply>(client.SendPackage(id), std::move(handler));
  }
  template <class Reply, std::derived_from<Message> Body, class Handler>
  void Ask(int id, Body body, Handler handler) {
    ListenOnce<Reply>(client.SendPackage(id, Share(std::move(body))), std::move(handler));
  }

  /// Passes a reply on as news of a model, which has to outlive the owner.
  template <class Reply, class... More>
  Subscription Relay(int resId, Event<const Reply&, More...>& event) {
    return On<Reply>(resId, [&event](const Reply& reply, const Answer& answer) {
      if constexpr (sizeof...(More) == 0) {
        event.Raise(reply);
      } else {
        event.Raise(reply, answer);
      }
    });
  }

 private:
  template <class Body>
  static std::shared_ptr<const Message> Share(Body body) {
    return std::make_shared<const Body>(std::move(body));
  }

  template <class Handler, class Reply>
  static void Call(Handler& handler, Reply&& reply, const Answer& answer) {
    if constexpr (std::invocable<Handler&, Reply, const Answer&>) {
      handler(std::forward<Reply>(reply), answer);
    } else if constexpr (std::invocable<Handler&, Reply>) {
      handler(std::forward<Reply>(reply));
    } else {
      handler();
    }
  }

  template <class Reply, class Handler>
  static ProtocolClient::Handler SkipMissing(Handler handler) {
    return [handler = std::move(handler)](const Answer& answer) mutable {
      if (const Reply* reply = answer.As<Reply>()) Call(handler, *reply, answer);
    };
  }

  template <class Reply, class Handler>
  void ListenOnce(uint64_t exchange, Handler handler) {
    client.ListenOnce(owner, exchange, typeid(Handler), SkipMissing<Reply>(std::move(handler)));
  }

  Owner& owner;
  ProtocolClient& client;
};

}  // namespace game

#pragma once
#include <concepts>
#include <utility>

#include "engine/objects/Owner.h"
#include "net/GameServer.h"
#include "net/Messages.h"
#include "net/StateWarServer.h"

namespace game {

/// Sends requests for a controller or screen and hears the replies. Its listeners end with its
/// owner.
///
///     ServerLink server{this};
///     server.On(Msg::Resusercoin_Pb, [this](auto& reply) { ShowCoin(reply.coin()); });
///     server.Ask(Msg::Requseexchange, OnlyUid(code), [this](auto& reply) { ... });
///
/// A handler takes nothing, the reply, or the reply and the `Answer` that holds the request.
template <class Server>
class LinkTo {
 public:
  explicit LinkTo(Owner* owner) : owner(*owner), client(Server::GetInstance()) {}
  LinkTo(const LinkTo&) = delete;

  template <class... Replies>
  void Send(RequestId<Server, NoBody, Replies...> request) {
    client.SendPackage(request);
  }
  template <std::derived_from<Message> Body, class... Replies>
  void Send(RequestId<Server, Body, Replies...> request, Body body) {
    client.SendPackage(request, Share(std::move(body)));
  }

  /// Hears this message whenever it comes, whoever asked for it.
  template <class Reply, class Handler>
  Subscription On(ReplyId<Server, Reply> reply, Handler handler) {
    return client.Listen(owner, reply, SkipMissing<Reply>(std::move(handler)));
  }

  /// Like `On`, but the handler takes a pointer, which is null when a request expected this message
  /// and did not get it.
  template <class Reply, class Handler>
  Subscription OnAny(ReplyId<Server, Reply> reply, Handler handler) {
    return client.Listen(owner, reply, PassMissing<Reply>(std::move(handler)));
  }

  /// Sends a request and hears only the answer to it. A request that can get several replies takes
  /// a handler for each, in the order of its row in the protocol table.
  template <class... Replies, class... Handlers>
  void Ask(RequestId<Server, NoBody, Replies...> request, Handlers... handlers) {
    ListenOnce(client.SendPackage(request), request, std::move(handlers)...);
  }
  template <std::derived_from<Message> Body, class... Replies, class... Handlers>
  void Ask(RequestId<Server, Body, Replies...> request, Body body, Handlers... handlers) {
    ListenOnce(client.SendPackage(request, Share(std::move(body))), request,
               std::move(handlers)...);
  }

  /// Like `Ask`, but the handler takes a pointer, which is null when the answer did not come.
  template <std::derived_from<Message> Body, class Reply, class Handler>
  void AskAny(RequestId<Server, Body, Reply> request, Body body, Handler handler) {
    const uint64_t exchange = client.SendPackage(request, Share(std::move(body)));
    client.ListenOnce(owner, exchange, request.replies[0], typeid(Handler),
                      PassMissing<Reply>(std::move(handler)));
  }

  /// Raises a model's event with each such reply. The event has to outlive the owner.
  template <class Reply, class... More>
  Subscription Relay(ReplyId<Server, Reply> reply, Event<const Reply&, More...>& event) {
    return On(reply, [&event](const Reply& message, const Answer& answer) {
      if constexpr (sizeof...(More) == 0) {
        event.Raise(message);
      } else {
        event.Raise(message, answer);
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
  static ProtocolClient::Handler PassMissing(Handler handler) {
    return [handler = std::move(handler)](const Answer& answer) mutable {
      Call(handler, answer.As<Reply>(), answer);
    };
  }

  template <class Body, class... Replies, class... Handlers>
  void ListenOnce(uint64_t exchange, RequestId<Server, Body, Replies...> request,
                  Handlers... handlers) {
    static_assert(sizeof...(Handlers) == sizeof...(Replies),
                  "Ask takes one handler for each reply that the request can get");
    auto reply = request.replies.begin();
    (client.ListenOnce(owner, exchange, *reply++, typeid(Handlers),
                       SkipMissing<Replies>(std::move(handlers))),
     ...);
  }

  Owner& owner;
  ProtocolClient& client;
};

using ServerLink = LinkTo<GameServer>;
using WarLink = LinkTo<StateWarServer>;

}  // namespace game

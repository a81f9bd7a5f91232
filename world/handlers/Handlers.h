#pragma once
#include <functional>
#include <map>

#include "world/Visit.h"

namespace game::world {

/// The requests whose answer depends on what the player did.
///
///     handlers.On(Msg::Requseexchange, [](const Reqonlyuid_Pb& asked, Visit& visit) { ... });
class Handlers {
 public:
  explicit Handlers(const ProtocolInfoList& protocol) : protocol(protocol) {}

  template <class Server, std::derived_from<Message> Body, class... Replies>
  void On(RequestId<Server, Body, Replies...> request,
          std::type_identity_t<std::function<void(const Body&, Visit&)>> handle) {
    Add(request, &Body::default_instance(),
        [handle = std::move(handle)](const Message* body, Visit& visit) {
          handle(static_cast<const Body&>(*body), visit);
        });
  }
  template <class Server, class... Replies>
  void On(RequestId<Server, NoBody, Replies...> request, std::function<void(Visit&)> handle) {
    Add(request, nullptr,
        [handle = std::move(handle)](const Message*, Visit& visit) { handle(visit); });
  }

  void Run(int id, const Message* body, Visit& visit) const;
  std::vector<int> Ids() const;

 private:
  using Handle = std::function<void(const Message*, Visit&)>;
  void Add(int id, const Message* body, Handle handle);

  const ProtocolInfoList& protocol;
  std::map<int, Handle> handlers;
};

/// One line a feature: its file in this folder.
void AddGameHandlers(Handlers& handlers);
void AddWarHandlers(Handlers& handlers);

}  // namespace game::world

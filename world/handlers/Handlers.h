#pragma once
#include <functional>
#include <map>

#include "world/Visit.h"

namespace game::world {

/// The requests whose answer depends on what the player did.
///
///     handlers.On<Reqonlyuid_Pb>(606, [](const Reqonlyuid_Pb& asked, Visit& visit) { ... });
class Handlers {
 public:
  explicit Handlers(const ProtocolInfoList& protocol) : protocol(protocol) {}

  template <class Body>
  void On(int id, std::function<void(const Body&, Visit&)> handle) {
    Add(id, &Body::default_instance(),
        [handle = std::move(handle)](const Message* body, Visit& visit) {
          handle(static_cast<const Body&>(*body), visit);
        });
  }
  void On(int id, std::function<void(Visit&)> handle) {
    Add(id, nullptr, [handle = std::move(handle)](const Message*, Visit& visit) { handle(visit); });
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

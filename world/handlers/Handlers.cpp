#include "world/handlers/Handlers.h"

#include "engine/text/Format.h"

namespace game::world {

void AddLogin(Handlers&);
void AddPlayer(Handlers&);
void AddBag(Handlers&);
void AddPay(Handlers&);
void AddShop(Handlers&);
void AddCards(Handlers&);
void AddChat(Handlers&);
void AddWarChat(Handlers&);

void AddGameHandlers(Handlers& handlers) {
  AddLogin(handlers);
  AddPlayer(handlers);
  AddBag(handlers);
  AddPay(handlers);
  AddShop(handlers);
  AddCards(handlers);
  AddChat(handlers);
}

void AddWarHandlers(Handlers& handlers) { AddWarChat(handlers); }

void Handlers::Add(int id, const Message* body, Handle handle) {
  const ProtocolInfo* row = protocol.Find(id);
  if (!row || row->reqId != id || !row->RequestMatching(body)) {
    throw std::logic_error(engine::Format("request {0} has no such body", id));
  }
  handlers[id] = std::move(handle);
}

void Handlers::Run(int id, const Message* body, Visit& visit) const {
  const auto found = handlers.find(id);
  if (found != handlers.end()) found->second(body, visit);
}

std::vector<int> Handlers::Ids() const {
  std::vector<int> ids;
  for (const auto& [id, handle] : handlers) ids.push_back(id);
  return ids;
}

}  // namespace game::world

#include "world/handlers/Handlers.h"

#include "engine/text/Format.h"

namespace game::world {

// Each stands in the file of its name.
void AddLogin(Handlers&);
void AddPlayer(Handlers&);
void AddBag(Handlers&);
void AddPay(Handlers&);
void AddCards(Handlers&);
void AddBattle(Handlers&);
void AddCampaign(Handlers&);
void AddHome(Handlers&);
void AddEquipment(Handlers&);
void AddCampaignMap(Handlers&);
void AddSocial(Handlers&);
void AddGuild(Handlers&);
void AddPvp(Handlers&);
void AddCountryWar(Handlers&);
void AddStateWar(Handlers&);
void AddDraws(Handlers&);
void AddStarMansion(Handlers&);
void AddActivities(Handlers&);
void AddRewards(Handlers&);
void AddWarChat(Handlers&);
void AddStateWarServer(Handlers&);

void AddGameHandlers(Handlers& handlers) {
  AddLogin(handlers);
  AddPlayer(handlers);
  AddBag(handlers);
  AddPay(handlers);
  AddCards(handlers);
  AddBattle(handlers);
  AddCampaign(handlers);
  AddHome(handlers);
  AddEquipment(handlers);
  AddCampaignMap(handlers);
  AddSocial(handlers);
  AddGuild(handlers);
  AddPvp(handlers);
  AddCountryWar(handlers);
  AddStateWar(handlers);
  AddDraws(handlers);
  AddStarMansion(handlers);
  AddActivities(handlers);
  AddRewards(handlers);
}

void AddWarHandlers(Handlers& handlers) {
  AddWarChat(handlers);
  AddStateWarServer(handlers);
}

void Handlers::Add(int id, const Message* body, Handle handle) {
  const ProtocolInfo* row = protocol.Find(id);
  if (!row || row->reqId != id || !row->RequestMatching(body)) {
    throw std::logic_error(engine::Format("request {0} has no such body", id));
  }
  if (handlers.contains(id)) handledTwice.push_back(id);
  handlers[id] = std::move(handle);
}

void Handlers::Run(int id, const Message* body, Visit& visit) const {
  const auto [share, sharesEnd] = shares.equal_range(id);
  const bool isTaken =
      std::any_of(share, sharesEnd, [&](const auto& one) { return one.second(body, visit); });
  if (!isTaken && handlers.contains(id)) handlers.at(id)(body, visit);
  for (auto [at, end] = followers.equal_range(id); at != end && !visit.refused; ++at) {
    at->second(body, visit);
  }
}

std::vector<int> Handlers::Ids() const {
  std::vector<int> ids;
  for (const auto& [id, handle] : handlers) ids.push_back(id);
  for (const auto& [id, share] : shares) ids.push_back(id);
  return ids;
}

}  // namespace game::world

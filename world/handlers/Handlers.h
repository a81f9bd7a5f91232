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
  Handlers(const ProtocolInfoList& protocol, Hooks& hooks) : protocol(protocol), hooks(hooks) {}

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

  /// A feature's share of a request that several features answer, as all shops buy with one. It is
  /// asked before the request's plain handler.
  template <class Server, class Body, class... Replies>
  void OnSome(RequestId<Server, Body, Replies...> request,
              std::type_identity_t<std::function<bool(const Body&)>> isMine,
              std::type_identity_t<std::function<void(const Body&, Visit&)>> handle) {
    shares.emplace(request, [=](const Message* body, Visit& visit) {
      const auto& asked = static_cast<const Body&>(*body);
      return isMine(asked) && (handle(asked, visit), true);
    });
  }

  /// Runs after a request of any feature that was not refused: errands and achievements count so.
  template <class Server, class Body, class... Replies>
  void After(RequestId<Server, Body, Replies...> request, Hooks::Step step) {
    followers.emplace(request, [=](const Message*, Visit& visit) { step(visit); });
  }
  template <class Server, std::derived_from<Message> Body, class... Replies>
  void After(RequestId<Server, Body, Replies...> request,
             std::type_identity_t<std::function<void(const Body&, Visit&)>> step) {
    followers.emplace(request, [=](const Message* body, Visit& visit) {
      step(static_cast<const Body&>(*body), visit);
    });
  }

  // --- What happens without a request

  /// Runs when a role has been made; `visit.role.IsVeteran()` and `IsNewcomer()` tell his start.
  void OnStart(Hooks::Step step) { hooks.starts.push_back(std::move(step)); }
  /// Runs when he has logged in. The renewal of the login at midnight does not count.
  void OnLogin(Hooks::Step step) { hooks.logins.push_back(std::move(step)); }
  /// Runs when his day has turned: once, however many days have passed, which is
  /// `visit.daysPassed`. `role.today` is empty by then.
  void OnNewDay(Hooks::Step step) { hooks.days.push_back(std::move(step)); }
  /// Runs about once a second for each role that is being played. Clocks jump: ask `visit.Now()`.
  void OnBeat(Hooks::Step step) { hooks.beats.push_back(std::move(step)); }
  /// Runs when a request of his has changed something and was not refused.
  void OnChange(Hooks::Step step) { hooks.changes.push_back(std::move(step)); }
  /// Runs when he has been given an item or, with a negative count, has paid it.
  void OnGain(Hooks::Gain gain) { hooks.gains.push_back(std::move(gain)); }
  /// Runs when he has paid at the cashier what so much gold costs.
  void OnPay(Hooks::Payment payment) { hooks.payments.push_back(std::move(payment)); }

  // --- What makes him stronger

  /// Adds a feature's part to each card: attributes to its `record`, and what they are worth to its
  /// power. Life is `max_red`. Cards that differ only in their number have the same power.
  void AddBonus(Hooks::Bonus bonus) { hooks.bonuses.push_back(std::move(bonus)); }
  /// Adds to his side of each fight, as a goddess does.
  void AddSideBonus(Hooks::SideBonus bonus) { hooks.sideBonuses.push_back(std::move(bonus)); }

  // --- For the server

  void Run(int id, const Message* body, Visit& visit) const;
  std::vector<int> Ids() const;
  std::vector<int> handledTwice;  // a mistake: only the last handler runs

 private:
  using Handle = std::function<void(const Message*, Visit&)>;
  void Add(int id, const Message* body, Handle handle);

  const ProtocolInfoList& protocol;
  Hooks& hooks;
  std::map<int, Handle> handlers;
  std::multimap<int, std::function<bool(const Message*, Visit&)>> shares;
  std::multimap<int, Handle> followers;
};

/// One line a feature: its file in this folder.
void AddGameHandlers(Handlers& handlers);
void AddWarHandlers(Handlers& handlers);

}  // namespace game::world

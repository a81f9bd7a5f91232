#pragma once
#include <functional>
#include <map>
#include <span>

#include "app/session/Session.h"
#include "app/text/TextId.h"

namespace game {

/// What is loaded between the login and the home scene, in this order.
enum class PreloadStep {
  User,
  Privilege,
  Notices,
  Cards,
  Corps,
  Equipment,
  Bag,
  Handbook,
  Campaign,
  Daily,
  Expedition,
  Skins,
  Goddess,
  CardBag,
  Activities,
  City,
};

/// Loads what the player has before he enters the game. Each feature hands its part down when it is
/// registered:
///
///     preload.Set(PreloadStep::Bag, &LogicWarehouse::onRefreshPropWarehouseFinish,
///                 [](LogicWarehouse& bag) { bag.RefreshPropWarehouse(); });
class Preload {
 public:
  static Preload& Get() { return Service<Preload>(); }

  struct Row {
    PreloadStep step;
    int progress;   // of 15
    TextId<> text;  // what the player reads meanwhile
    const char* name;
  };
  static constexpr int kSteps = 15;
  static std::span<const Row> Rows();

  /// Starts loading, and has `finished` told of the end for as long as the owner and the
  /// subscription live. It can end within the call.
  using Load = std::function<Subscription(Owner& owner, std::function<void()> finished)>;
  void Set(PreloadStep step, Load load) { loads[step] = std::move(load); }

  template <class Logic, class... News>
  void Set(PreloadStep step, Event<News...> Logic::*end, std::function<void(Logic&)> start) {
    Set(step, [end, start = std::move(start)](Owner& owner, std::function<void()> finished) {
      Logic& logic = GetLogic<Logic>();
      const Subscription subscription = owner.On(logic.*end, std::move(finished));
      start(logic);
      return subscription;
    });
  }

  /// Returns null while the feature does not exist.
  const Load* Find(PreloadStep step) const;

 private:
  std::map<PreloadStep, Load> loads;
};

}  // namespace game

#pragma once
#include <google/protobuf/text_format.h>

#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "support/EngineTest.h"
#include "support/InSources.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Life.h"

namespace game::world {

/// The world's rules without its servers: a realm with all features, and a visit of one role.
class RealmTest : public engine::EngineTest {
 protected:
  static constexpr int kNoon = 1'600'056'000;  // of a Monday, in the servers' zone

  RealmTest() { Restart(); }

  /// Keeps only what is saved.
  void Restart() {
    handlers.reset();
    realm.reset();
    realm.emplace(InSources("world"), data.Path() + "/world");
    AddGameHandlers(handlers.emplace(realm->game.protocol, realm->hooks));
    SetClock(kNoon);
  }
  void SetClock(double now) { realm->clock.Set(now, 8 * 3600); }

  /// A new role in a zone: "s1" is the newcomer's, "s2" the veteran's.
  Visit Begin(const std::string& zone = "s3", int country = 2) {
    return Visit(*realm, BeginRole(*realm, {"account", zone}, "阿斗", country));
  }

  /// Returns the number of the refusal's text, or 0.
  template <class Body, class... Replies>
  int Send(Role& role, RequestId<GameServer, Body, Replies...> request,
           const std::string& text = "") {
    realm->roles.Save(role);
    Visit visit(*realm, role);
    if constexpr (std::is_same_v<Body, NoBody>) {
      handlers->Run(request, nullptr, visit);
    } else {
      Body body;
      google::protobuf::TextFormat::Parser parser;
      parser.AllowPartialMessage(true);
      EXPECT_TRUE(parser.ParseFromString(text, &body));
      handlers->Run(request, &body, visit);
    }
    if (visit.refused) role.Undo();
    return visit.refused.value_or(NoReport);
  }

  std::optional<Realm> realm;
  std::optional<Handlers> handlers;
};

}  // namespace game::world

#pragma once
#include "engine/play/Play.h"
#include "engine/web/WebClient.h"
#include "net/GameServer.h"
#include "net/ServerLink.h"
#include "net/messages/Common.pb.h"
#include "support/EngineTest.h"
#include "world/Commands.h"
#include "world/LocalWorld.h"

namespace game {

/// The client's own way of asking, against the local world.
class WorldTest : public engine::EngineTest {
 protected:
  WorldTest() { Begin(); }

  /// The servers as after a new start: only what they keep in their folder is still there.
  void Begin() {
    world.reset();
    world = std::make_unique<LocalWorld>(LocalWorld::Options{.data = data.Path() + "/world"});
    world->FollowEngine();
    GameServer::GetInstance().url = world->GameUrl();
  }

  /// The reply to one request; an empty one and a failed test when none came.
  template <class Body, class Reply, class... OneOrNone>
  Reply Ask(RequestId<GameServer, Body, Reply> request, const OneOrNone&... body) {
    Reply got;
    bool came = false;
    server.Ask(request, body..., [&](const Reply& reply) { got = reply, came = true; });
    StepUntilTold();
    EXPECT_TRUE(came) << "no answer to " << request.id;
    return got;
  }

  /// Frames until all that was asked is answered. The clock stands still meanwhile.
  void StepUntilTold() {
    while (!Service<WebClient>().IsIdle()) {
      while (WebRequest::InFlight() > 0) std::this_thread::yield();
      game.Step();
    }
  }

  std::unique_ptr<LocalWorld> world;
  engine::Owner screen;
  ServerLink server{&screen};
};

}  // namespace game

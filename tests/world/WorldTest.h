#pragma once
#include "app/start/AppData.h"
#include "engine/play/Play.h"
#include "engine/web/WebClient.h"
#include "net/GameServer.h"
#include "net/ServerLink.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"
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

  /// Returns the reply to one request. If no reply came, it is empty and the test has failed.
  template <class Body, class Reply, class... OneOrNone>
  Reply Ask(RequestId<GameServer, Body, Reply> request, const OneOrNone&... body) {
    Reply got;
    bool came = false;
    server.Ask(request, body..., [&](const Reply& reply) { got = reply, came = true; });
    StepUntilTold();
    EXPECT_TRUE(came) << "no answer to " << request.id;
    return got;
  }

  /// Logs a guest in with a role that is named as his device is, unless told. Returns its uid.
  std::string LogInNewRole(const std::string& device, const std::string& zone = "s3",
                           const std::string& name = "") {
    AppData& app = AppData::Get();
    app.uid = "";
    Reqnotuserlogin_Pb guest;
    guest.set_mac(device);
    guest.set_sid(zone);
    app.sess_id = Ask(Msg::Reqnotuserlogin_Pb, guest).sess_id();
    Reqactivation_Pb role;
    role.set_name(name.empty() ? device : name);
    role.set_country(2);
    Ask(Msg::Reqactivation_Pb, role);
    const auto login = Ask(Msg::Reqlogin_Pb, Reqlogin_Pb());
    app.verfy = login.verfiy();
    return app.uid = login.uid();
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

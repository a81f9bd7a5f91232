/*
 * Runs the web, game, war and chat servers around one shared realm and lets the client, plays and
 * tests steer them. Web questions are led by their path to the assets or the platform, while the
 * two message servers have doors of their own. Methods that reach into roles, orders or secrets
 * take the realm's lock first, since the servers' threads use them too. The constructor fills in
 * missing folders, builds the servers and opens them; the destructor closes them.
 */
#include "world/LocalWorld.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Resources.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/AssetHost.h"
#include "world/MessageServer.h"
#include "world/WebPlatform.h"
#include "world/handlers/Pay.h"
#include "world/handlers/campaign/Campaign.h"
#include "world/rules/Life.h"

namespace game {

using namespace world;

// The members are built in the order of their declaration: the realm first, since the others refer
// to it, and web last, since its answers come from assets and platform. Moving one can leave
// another with a reference to something not yet built.
struct LocalWorld::Servers {
  explicit Servers(const Options& options)
      : realm(std::make_shared<Realm>(options.files, options.data)),
        web(
            realm->trouble, [this](const HttpQuestion& question) { return ServeWeb(question); },
            options.port) {
    // The addresses are asked of the servers, not put together from the options, as port 0 stands
    // for a free one.
    realm->gameUrl = "http://" + game.door.Address() + "/";
    realm->picturesUrl = "http://" + web.Address() + "/assets/pictures/";
    realm->pagesUrl = "http://" + web.Address() + "/assets/pages/";
    realm->warUrl = "http://" + war.door.Address() + "/";
  }

  HttpAnswer ServeWeb(const HttpQuestion& question) {
    // One web question is served at a time, so two early ones cannot both start packing the
    // assets.
    const std::lock_guard held(realm->lock);
    const std::string& path = question.path;
    // Eight characters are "/assets/" with both slashes, so "/assets/version.xml" asks for
    // "version.xml". The platform's nine leave the next slash in place.
    if (path.starts_with("/assets/")) return assets.Serve(path.substr(8));
    if (path.starts_with("/platform")) return platform.Serve(path.substr(9), question);
    if (path.starts_with("/accounts")) return platform.ServeAccounts(question);
    return {.body = "there is no " + path, .status = 404};
  }

  /// Does a thing to one server or to all.
  void Each(const std::string& name, auto&& act) {
    const auto isMeant = [&](const char* one) { return name.empty() || name == one; };
    bool found = false;
    // The servers may differ in type: this is compiled anew for each, and act has to fit them all.
    const auto visit = [&](const char* one, auto& server) {
      if (isMeant(one)) found = true, act(server);
    };
    visit("web", web);
    visit("game", game.door);
    visit("war", war.door);
    visit("chat", realm->chat);
    visit("warchat", realm->warChat);
    // With an unknown name no server has been touched by now.
    if (!found) throw std::invalid_argument("there is no server \"" + name + "\"");
  }

  const std::shared_ptr<Realm> realm;  // the engine tells it the time, perhaps once too often
  AssetHost assets{realm->files};
  WebPlatform platform{*realm};
  MessageServer game{*realm, MessageServer::Game}, war{*realm, MessageServer::War};
  HttpServer web;
};

LocalWorld::LocalWorld() : LocalWorld(Options()) {}

LocalWorld::LocalWorld(Options options) {
  if (options.data.empty()) options.data = engine::Folders::Data() + "/world";
  if (options.files.empty()) options.files = engine::Resources::Folder() + "/../world";
  servers = std::make_unique<Servers>(options);
  Start();
}

// The servers are closed while everything their answers need still exists.
LocalWorld::~LocalWorld() { Stop(); }

std::string LocalWorld::Address() const { return servers->web.Address(); }
std::string LocalWorld::GameUrl() const { return servers->realm->gameUrl; }
std::string LocalWorld::WarUrl() const { return servers->realm->warUrl; }

void LocalWorld::FollowEngine() {
  // The engine may call this after the world is gone. The weak pointer then yields nothing;
  // otherwise the realm is kept alive until the call ends.
  const auto tell = [known = std::weak_ptr(servers->realm)] {
    const auto realm = known.lock();
    if (!realm) return;
    const double now = engine::Time().DeviceTime();
    realm->clock.Set(now, engine::Time().ZoneOffset(now));
    world::Beat(*realm);
  };
  // The first call is made at once, so that the world's clock is right before the next frame.
  tell();
  engine::Engine::Get().At(engine::Phase::Input, tell);
}

void LocalWorld::Beat() { world::Beat(*servers->realm); }

void LocalWorld::Give(const Items& items) {
  const std::lock_guard held(servers->realm->lock);
  for (Role* role : servers->realm->roles.All()) {
    if (!role->isPresent) continue;
    Visiting(*servers->realm, *role, [&](Visit& visit) {
      // CatchUp comes before the change, just as it does before a request is answered.
      CatchUp(visit);
      for (const ItemData& item : items) {
        // A count of -5 takes 5. If that fails, it is logged and the remaining items still have
        // their turn.
        if (item.num >= 0) {
          visit.Give(item);
        } else if (!visit.Take({{item.type, item.id, -item.num}})) {
          engine::Log::Error("the local world cannot take " + item.ToString());
        }
      }
      // No screen counts along here, and some purses have no message but the whole page.
      visit.Tell(Msg::Resusermain_Pb, ProtocolBuf::Resusermain_Pb(visit.Main()));
    });
  }
}

void LocalWorld::Reach(int stage) {
  const std::lock_guard held(servers->realm->lock);
  for (Role* role : servers->realm->roles.All()) {
    if (!role->isPresent) continue;
    Visiting(*servers->realm, *role, [=](Visit& visit) { ReachStage(stage, visit); });
  }
}

int LocalWorld::Has(const std::string& uid, ItemType currency) {
  const std::lock_guard held(servers->realm->lock);
  Role* role = servers->realm->roles.Find(uid);
  // An unknown role owns 0.
  return role ? Visit(*servers->realm, *role).Has(currency) : 0;
}

Items LocalWorld::Things(const std::string& uid) {
  const std::lock_guard held(servers->realm->lock);
  const Role* role = servers->realm->roles.Find(uid);
  if (!role) return {};
  Items things;
  for (const auto& record : role->game.Read(Msg::Requpstorageitem_Pb).storageitem()) {
    things.emplace_back(record.item_type(), record.item_id(), record.item_num());
  }
  for (const auto& card : role->game.Read(Msg::Resupgbagitem_Pb).gbagitem()) {
    // A card has a record to itself, so two equal cards give two entries of 1, while a record of
    // the bag keeps its count.
    things.emplace_back(ItemType::Card, card.c_id(), 1);
  }
  return things;
}

void LocalWorld::Pay(const std::array<std::string, 17>& texts) {
  const std::lock_guard held(servers->realm->lock);
  // Only the third text, the order, is used.
  PayOrder(*servers->realm, texts[2]);
}

void LocalWorld::Stop(const std::string& server) {
  // The flag is set before the name is checked, so even a stop that throws counts as a
  // disturbance.
  wasDisturbed = true;
  servers->Each(server, [](auto& one) { one.Close(); });
}

void LocalWorld::Start(const std::string& server) {
  // Trouble belongs to the realm and not to one server, so starting "chat" alone ends it for the
  // others too. The flag wasDisturbed stays.
  servers->realm->trouble.End();
  servers->Each(server, [](auto& one) { one.Open(); });
}

// Unlike the two below, this does not count as a disturbance.
void LocalWorld::Slow(double seconds) { servers->realm->trouble.Slow(seconds); }
void LocalWorld::TalkNonsense() {
  wasDisturbed = true;
  servers->realm->trouble.TalkNonsense();
}
void LocalWorld::FallSilent() {
  wasDisturbed = true;
  servers->realm->trouble.FallSilent();
}

bool LocalWorld::IsInTrouble() const {
  bool isStopped = false;
  // The empty name visits all five servers, and one that is closed is enough.
  servers->Each("", [&](auto& one) { isStopped |= !one.IsOpen(); });
  return isStopped || servers->realm->trouble.SpoilsAnswers();
}

void LocalWorld::Push(int id, const std::string& text) {
  wasDisturbed = true;
  servers->game.Push(id, text);
}
void LocalWorld::PushWar(int id, const std::string& text) {
  wasDisturbed = true;
  servers->war.Push(id, text);
}
void LocalWorld::Chat(const std::string& line) { servers->realm->chat.Say(line); }
void LocalWorld::WarChat(const std::string& line) { servers->realm->warChat.Say(line); }

std::vector<std::string> LocalWorld::Secrets() const {
  const std::lock_guard held(servers->realm->lock);
  return servers->realm->secrets.All();
}

int LocalWorld::UnderWay() {
  Realm& realm = *servers->realm;
  // Only the chats are counted. If both count 1 and one thing is kept waiting on purpose, 1 is
  // left.
  return realm.chat.IsBusy() + realm.warChat.IsBusy() - realm.trouble.KeptWaiting();
}

}  // namespace game

#pragma once
#include <google/protobuf/text_format.h>

#include "engine/text/Format.h"
#include "net/MessageCodec.h"
#include "net/Reply.h"
#include "world/MessageServer.h"

namespace game::world {

/// Asks the servers of a realm as the client of one player does.
class Device {
 public:
  /// The realm has to outlive it.
  Device(Realm& realm, std::string zone) : realm(realm), zone(std::move(zone)) {}

  /// Logs in as a guest; the first time that creates the role.
  void LogIn();
  Role& GetRole() const { return *realm.roles.Find(uid); }
  int LastRequest() const { return lastRequest; }

  /// Returns false if it was refused.
  template <class Server, class Body, class... Replies>
  bool Ask(RequestId<Server, Body, Replies...> request, const std::string& text = "") {
    MessageServer& server = std::is_same_v<Server, GameServer> ? game : war;
    const Answers& answers = std::is_same_v<Server, GameServer> ? realm.game : realm.war;
    if constexpr (std::is_same_v<Body, NoBody>) {
      return Send(server, answers, request, "");
    } else {
      Body body;
      google::protobuf::TextFormat::Parser parser;
      parser.AllowPartialMessage(true);
      if (!parser.ParseFromString(text, &body)) throw std::runtime_error("no request: " + text);
      return Send(server, answers, request, Encode(body));
    }
  }
  /// Returns the answer, or an empty one.
  template <class Server, class Body, class Reply, class... Others>
  Reply Get(RequestId<Server, Body, Reply, Others...> request, const std::string& text = "") {
    Ask(request, text);
    for (const Arrival& one : arrivals) {
      if (one.id == request.replies[0]) return dynamic_cast<const Reply&>(*one.message);
    }
    return {};
  }

 private:
  bool Send(MessageServer& server, const Answers& answers, int id, const std::string& body);

  Realm& realm;
  const std::string zone;
  MessageServer game{realm, MessageServer::Game}, war{realm, MessageServer::War};
  std::string session, uid;
  int lastRequest = 0;
  std::vector<Arrival> arrivals;  // its reply
};

}  // namespace game::world

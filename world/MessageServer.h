#pragma once
#include "world/handlers/Handlers.h"
#include "world/servers/HttpServer.h"

namespace game::world {

/// A server that speaks in messages: the game server, and that of the country war.
class MessageServer {
 public:
  enum Kind { Game, War };
  MessageServer(Realm& realm, Kind kind);

  HttpAnswer Serve(const HttpQuestion& question);
  /// The next player who asks something is told this too.
  void Push(int id, const std::string& text);

  HttpServer door;

 private:
  HttpAnswer AnswerTo(const ProtocolBuf::Order_Pb& head, const Message* body);
  /// Returns null if the uid is not that of the session.
  Role* WhoAsks(const ProtocolBuf::Order_Pb& head) const;
  void AddReport(Report why, Visit& visit) const;
  void Answer(const Message* body, Visit& visit);
  void AnswerRefused(Visit& visit);
  void AddPushes(Visit& visit);

  Realm& realm;
  const Kind kind;
  const Answers& answers;
  Handlers handlers;
  std::vector<std::pair<int, std::unique_ptr<Message>>> pushes;
};

}  // namespace game::world

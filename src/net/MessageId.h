#pragma once
#include <array>

// The build makes a constant of these types for each row of the protocol tables: `Msg::NAME` for
// the game server, `WarMsg::NAME` for that of the country war. A constant carries its server and
// its classes, so a wrong pair does not compile. It passes as its number; no number passes as it.
namespace game {

class GameServer;
class StateWarServer;

/// The body of a request that is sent without one.
struct NoBody {};

/// A message that a server sends: as an answer, or unasked.
template <class Server, class Reply>
struct ReplyId {
  int id;

  constexpr explicit ReplyId(int id) : id(id) {}
  constexpr operator int() const { return id; }
};

/// A request, and the replies of which one answers it. Nearly all requests have only one.
template <class Server, class Body, class... Replies>
struct RequestId {
  int id;
  std::array<int, sizeof...(Replies)> replies;

  constexpr operator int() const { return id; }
};

}  // namespace game

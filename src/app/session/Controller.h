#pragma once
#include "engine/objects/Component.h"

namespace game {

using namespace engine;

/// What a feature does: it talks to the server and keeps its models up to date. There is one of
/// each class in a session, found with `GetLogic`; a re-login ends them all. Features derive from
/// the network floor's `LogicBase`, which adds the link to the server.
class Controller : public Component {
 public:
  std::string Describe() const override;

 protected:
  bool MayRunRoutines() const override { return IsAlive(); }  // already while it is constructed
};

}  // namespace game

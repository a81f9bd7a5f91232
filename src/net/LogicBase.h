#pragma once
#include "app/session/Controller.h"
#include "net/ServerLink.h"

namespace game {

/// The base of every feature's controller, with its link to the game server.
class LogicBase : public Controller {
 protected:
  ServerLink server{this};
};

}  // namespace game

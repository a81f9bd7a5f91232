#include "app/session/LogicMgr.h"

#include "app/log/Debugger.h"
#include "engine/objects/Engine.h"

namespace game {

std::string Controller::Describe() const {
  return std::string("controller ") + typeid(*this).name();
}

Object& LogicMgr::Holder() {
  if (holder) return *holder;
  if (Engine::IsQuitting()) throw std::logic_error("no controller is made while the client ends");
  holder = Object::Make("LogicMgr");
  return *holder;
}

void LogicMgr::Destroy() {
  if (!holder) return;
  Debugger::Log("LogicMgr.OnDestroy");
  holder->Destroy();
  controllers.clear();
}

}  // namespace game

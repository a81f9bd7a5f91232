#pragma once
#include <concepts>

#include "app/session/LogicMgr.h"
#include "app/session/ModelMgr.h"
#include "engine/objects/Engine.h"

// The session: controllers and models live from their first use until the player logs out. Screens
// end earlier, so that they may keep references to these.
namespace game {

/// The one controller of a class, made on first use.
template <std::derived_from<Controller> T>
T& GetLogic() {
  return Service<LogicMgr>().GetLogic<T>();
}

/// The one model of a class, made on first use.
template <std::derived_from<BaseModel> T>
T& GetModel() {
  return Service<ModelMgr>().GetModel<T>();
}

/// Returns the controller or model, or null if it has not been created. For tear-down code.
template <class T>
T* Alive() {
  if (!Engine::Exists()) return nullptr;
  if constexpr (std::derived_from<T, BaseModel>) {
    return Service<ModelMgr>().Find<T>();
  } else {
    return Service<LogicMgr>().Find<T>();
  }
}

}  // namespace game

#pragma once
#include <typeindex>
#include <unordered_map>

#include "app/session/Controller.h"
#include "app/session/UnderConstruction.h"

namespace game {

/// Keeps the one controller of each class. They hang on one scene object, so that a reset ends
/// them together.
class LogicMgr {
 public:
  /// Returns the controller, made on first use. Fails once the application ends, and when two
  /// controllers need each other to be constructed.
  template <class T>
  T& GetLogic() {
    if (T* known = Find<T>()) return *known;
    const UnderConstruction construction(underway, typeid(T));
    T& made = Holder().template Attach<T>();
    controllers[typeid(T)] = made;
    return made;
  }

  /// Returns null if it has not been created.
  template <class T>
  T* Find() const {
    const auto found = controllers.find(typeid(T));
    return found == controllers.end() ? nullptr : static_cast<T*>(found->second.Get());
  }

  /// Ends every controller; the next `GetLogic` begins anew.
  void Destroy();

 private:
  Object& Holder();

  Ref<Object> holder;
  std::unordered_map<std::type_index, Ref<Controller>> controllers;
  UnderConstruction::Types underway;
};

}  // namespace game

#pragma once
#include <set>
#include <stdexcept>
#include <string>
#include <typeindex>

namespace game {

/// Turns two things that need each other to be constructed into an error instead of endless calls.
class UnderConstruction {
 public:
  using Types = std::set<std::type_index>;
  UnderConstruction(Types& types, std::type_index type) : types(types), type(type) {
    if (types.insert(type).second) return;
    throw std::logic_error(std::string(type.name()) + " is asked for while it is constructed");
  }
  ~UnderConstruction() { types.erase(type); }

 private:
  Types& types;
  std::type_index type;
};

}  // namespace game

#pragma once
#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>

#include "engine/objects/Fields.h"

namespace engine {

class Component;

/// What the engine knows of a component class: how to make one, and its fields.
struct ComponentType {
  std::string name;
  size_t number = 0;                               // counts the classes
  std::unique_ptr<Component> (*make)() = nullptr;  // null if the constructor needs arguments
  Fields fields;

  template <class T>
  static const ComponentType& Of();

 private:
  static inline size_t count = 0;
};

/// The names under which skins ask for components. One function per folder fills it.
class ComponentTypes {
 public:
  /// `Add<Sprite>("Sprite")`
  template <class T>
  void Add(std::string name) {
    byName[std::move(name)] = &ComponentType::Of<T>();
  }
  const ComponentType* Find(const std::string& name) const {
    const auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
  }

 private:
  std::unordered_map<std::string, const ComponentType*> byName;
};

template <class T>
const ComponentType& ComponentType::Of() {
  static const ComponentType type = [] {
    ComponentType made;
    made.name = typeid(T).name();
    made.number = count++;
    if constexpr (std::is_default_constructible_v<T>) {
      made.make = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
    }
    T::DescribeFields(made.fields);
    return made;
  }();
  return type;
}

}  // namespace engine

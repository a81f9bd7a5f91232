#pragma once
#include <concepts>
#include <map>
#include <memory>
#include <set>
#include <vector>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/text/Format.h"

namespace game {

using namespace engine;

struct NoOptions {};

/// Classes that are chosen by a number or name of a table: screens, skills, tutorial steps. One
/// named function per folder fills it, so that a search for the class finds its place.
template <class Key, class Base, class Options = NoOptions>
class Registry {
 public:
  static constexpr bool kOnObjects = std::derived_from<Base, Component>;
  using Made = std::conditional_t<kOnObjects, Ref<Base>, std::unique_ptr<Base>>;

  /// `what` names the family in the log: "skill 12 has no class".
  explicit Registry(std::string what) : what(std::move(what)) {}

  template <std::derived_from<Base> T>
  void Add(Key key, Options options = {}) {
    Entry entry{{}, std::move(options)};
    if constexpr (kOnObjects) {
      entry.make = [](Object* at) -> Made { return Ref<Base>(at->Attach<T>()); };
    } else {
      entry.make = [](Object*) -> Made { return std::make_unique<T>(); };
    }
    if (entries.insert_or_assign(key, std::move(entry)).second) return;
    Log::Error(Format("{0} {1} has two classes", what, KeyText(key)));
  }

  /// Constructs and then starts, when the base has an `Init` for these arguments: virtual work
  /// never runs in a constructor. Returns null for an unknown key, which is logged once.
  template <class... Args>
    requires(!kOnObjects)
  Made Make(Key key, Args&&... args) {
    return Begin(Construct(key, nullptr), std::forward<Args>(args)...);
  }
  /// The same for components, which are attached to an object.
  template <class... Args>
    requires kOnObjects
  Made Make(Object& at, Key key, Args&&... args) {
    return Begin(Construct(key, &at), std::forward<Args>(args)...);
  }

  bool Has(Key key) const { return entries.contains(key); }
  const Options* Find(Key key) const {
    const auto found = entries.find(key);
    return found == entries.end() ? nullptr : &found->second.options;
  }
  std::vector<Key> Keys() const {
    std::vector<Key> keys;
    for (const auto& [key, entry] : entries) keys.push_back(key);
    return keys;
  }

 private:
  struct Entry {
    Made (*make)(Object*) = nullptr;
    Options options;
  };

  static auto KeyText(const Key& key) {
    if constexpr (std::is_enum_v<Key>) {
      return static_cast<int>(key);
    } else {
      return key;
    }
  }

  Made Construct(const Key& key, Object* at) {
    const auto found = entries.find(key);
    if (found != entries.end()) return found->second.make(at);
    if (unknown.insert(key).second) Log::Error(Format("{0} {1} has no class", what, KeyText(key)));
    return {};
  }

  template <class... Args>
  static Made Begin(Made made, Args&&... args) {
    if constexpr (requires(Base& base) { base.Init(std::forward<Args>(args)...); }) {
      if (made) made->Init(std::forward<Args>(args)...);
    } else {
      static_assert(sizeof...(Args) == 0, "the base has no Init for these arguments");
    }
    return made;
  }

  std::string what;
  std::map<Key, Entry> entries;
  std::set<Key> unknown;
};

}  // namespace game

#pragma once
#include "engine/base/Log.h"
#include "engine/text/Format.h"

namespace game {

/// The numbered classes of one base. Each is constructed from what the base is given, so that its
/// members can read their arguments.
template <class Base, class Given>
class Family {
 public:
  /// `what` names the family in the log: "buff 12 has no class".
  explicit Family(std::string what) : what(std::move(what)) {}

  template <std::derived_from<Base> Class>
  void Add(int id) {
    // `make_shared` would double the time that these folders take to compile.
    const auto make = [](const Given& given) -> Base* { return new Class(given); };
    if (!makers.emplace(id, make).second) Complain(id, "two classes");
  }

  /// Returns null for an unknown id, which is logged once.
  std::unique_ptr<Base> Make(int id, const Given& given) {
    const auto found = makers.find(id);
    if (found != makers.end()) return std::unique_ptr<Base>(found->second(given));
    if (unknown.insert(id).second) Complain(id, "no class");
    return nullptr;
  }

  std::set<int> Ids() const {
    std::set<int> ids;
    for (const auto& [id, make] : makers) ids.insert(id);
    return ids;
  }

 private:
  void Complain(int id, std::string_view has) const {
    engine::Log::Error(engine::Format("{0} {1} has {2}", what, id, has));
  }

  std::string what;
  std::unordered_map<int, Base* (*)(const Given&)> makers;
  std::set<int> unknown;
};

}  // namespace game

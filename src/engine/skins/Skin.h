#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"

namespace engine {

/// Object trees written down as XML under `assets/`: `<node>` is a child, any other element a
/// component by its class name, its attributes the fields.
class Skin {
 public:
  /// Makes a new tree with the authored active flags, placed before any hook runs. Returns an empty
  /// reference, with one log line, if there is no such skin. Each thing in it that is unknown is
  /// logged with file and line.
  static Ref<Object> Make(const std::string& path, Ref<Object> parent = {}, Vector3 position = {});
  static bool Exists(const std::string& path);

  /// Every skin file, for the tests that make them all.
  static std::vector<std::string> AllPaths();
};

}  // namespace engine

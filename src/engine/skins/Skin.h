#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"

namespace engine {

/// Object trees written down as XML under `assets/`: `<node>` is a child, any other element a
/// component by its class name, its attributes the fields.
class Skin {
 public:
  /// A new tree with the authored active flags, placed before any hook runs. None and one log line
  /// when there is no such skin; what is unknown in it is one error line with file and line.
  static Ref<Object> Make(const std::string& path, Ref<Object> parent = {}, Vector3 position = {});
  static bool Exists(const std::string& path);

  /// Every skin file, for the tests that make them all.
  static std::vector<std::string> AllPaths();
};

}  // namespace engine

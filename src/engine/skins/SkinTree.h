#pragma once
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/objects/ComponentType.h"
#include "engine/text/Xml.h"

namespace engine {

/// A line of a skin file, for the log.
struct SkinPlace {
  std::shared_ptr<const std::string> file;
  int line = 0;
  void Complain(const std::string& text) const;
};

/// One attribute of a component.
struct SkinValue {
  const Field* field = nullptr;
  std::string text;
  int home = 0;  // how deep in the tree "@/" stands: a skin used inside another keeps its own root
  SkinPlace place;
};

/// A component as a skin asks for it.
struct SkinPart {
  const ComponentType* type = nullptr;
  std::string className;
  bool enabled = true;
  std::vector<SkinValue> values;
};

/// A skin ready to be made: classes and fields are looked up, and base skins merged in.
struct SkinNode {
  std::string name, tag;
  Vector3 position{0}, scale{1}, turn{0};
  std::optional<int> layer;  // empty = the parent's
  bool active = true;
  std::vector<SkinPart> parts;
  std::vector<SkinNode> children;
};

/// Reads each skin file once and keeps it ready.
class SkinLibrary {
 public:
  SkinLibrary();

  /// Returns null, with one log line, if there is no such skin.
  const SkinNode* Find(const std::string& path);

 private:
  class Reader;
  std::unordered_map<std::string, std::unique_ptr<SkinNode>> skins;
  std::vector<std::string> beingRead;
  const SkinNode* defaults = nullptr;  // what `Defaults.skin.xml` gives each new component
};

}  // namespace engine

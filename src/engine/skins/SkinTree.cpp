#include "engine/skins/SkinTree.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/skins/EngineTypes.h"
#include "engine/skins/Skin.h"
#include "engine/storage/Resources.h"

namespace engine {

void SkinPlace::Complain(const std::string& text) const {
  Log::Add({LogLevel::Error, text, *file + ":" + std::to_string(line)});
}

/// Turns the elements of one file into nodes.
class SkinLibrary::Reader {
 public:
  Reader(SkinLibrary& library, std::string file)
      : library(library), file(std::make_shared<const std::string>(std::move(file))) {}

  void ReadNode(const Xml& element, SkinNode& node, int depth) {
    const SkinPlace place{file, element.Line()};
    if (element.Has("base")) TakeBase(element.Get("base"), place, node, depth);
    for (const auto& [key, value] : element.Attributes()) {
      if (!ReadAttribute(key, value, node)) {
        place.Complain("a node cannot have " + key + "=\"" + value + "\"");
      }
    }
    ReadShortForms(element, node);
    // The second element of a name or class stands for the second one of the base skin.
    std::unordered_map<std::string, int> seen;
    for (const Xml& inner : element.Children()) {
      const bool isNode = inner.Name() == "node";
      const std::string name = isNode ? "node " + inner.Get("name") : std::string(inner.Name());
      int& before = seen[name];
      isNode ? ReadChild(inner, node, before, depth) : ReadPart(inner, node, before);
      if (inner.Get("remove") != "1") ++before;
    }
    ReadPlacement(element, node);
  }

 private:
  static bool ReadAttribute(const std::string& key, const std::string& value, SkinNode& node) {
    if (key == "base" || key == "remove") return true;
    if (key == "text" || key == "size" || key == "dock" || key == "inset") return true;
    if (key == "name") return node.name = value, true;
    if (key == "tag") return node.tag = value, true;
    if (key == "at") return ReadField(value, {}, node.position);
    if (key == "turn") return ReadTurn(value, node.turn);
    if (key == "scale") return ReadScale(value, node.scale);
    if (key == "active") return ReadField(value, {}, node.active);
    if (key == "layer") return ReadField(value, {}, node.layer.emplace());
    return false;
  }

  static bool ReadTurn(const std::string& text, Vector3& turn) {
    return ReadField(text, {}, turn.z) || ReadField(text, {}, turn);  // one number: in the plane
  }

  static bool ReadScale(const std::string& text, Vector3& scale) {
    float all = 1;
    if (!ReadField(text, {}, all)) return ReadField(text, {}, scale);
    scale = Vector3(all);
    return true;
  }

  /// `text` and `size` on a node stand for fields of the components that its base has brought.
  void ReadShortForms(const Xml& element, SkinNode& node) const {
    const SkinPlace place{file, element.Line()};
    if (element.Has("text")) {
      const auto labels = LabelsOf(node);
      if (labels.empty()) place.Complain("text needs a base skin with a label");
      for (SkinPart* label : labels) SetField(*label, "text", element.Get("text"), place);
    }
    if (element.Has("size")) {
      const auto sized = std::ranges::find_if(
          node.parts, [](const SkinPart& part) { return part.type->fields.Find("size"); });
      if (sized == node.parts.end()) return place.Complain("size needs a base skin with a widget");
      SetField(*sized, "size", element.Get("size"), place);
    }
  }

  /// Returns the node's own label, else that of "Label", else that of "Title", else those of all
  /// its children, such as both faces of a tab.
  static std::vector<SkinPart*> LabelsOf(SkinNode& node) {
    const auto own = std::ranges::find(node.parts, "Label", &SkinPart::className);
    if (own != node.parts.end()) return {&*own};
    for (const char* name : {"Label", "Title"}) {
      const auto child = std::ranges::find(node.children, name, &SkinNode::name);
      if (child != node.children.end()) return LabelsOf(*child);
    }
    std::vector<SkinPart*> all;
    for (SkinNode& child : node.children) std::ranges::copy(LabelsOf(child), back_inserter(all));
    return all;
  }

  /// `dock` and `inset` become components. A place or size given by hand ends those of the base.
  void ReadPlacement(const Xml& element, SkinNode& node) const {
    const SkinPlace place{file, element.Line()};
    const bool isPlaced = element.Has("at") || element.Has("dock") || element.Has("inset");
    const bool isSized =
        element.Has("size") || std::ranges::any_of(element.Children(), [](const Xml& inner) {
          return inner.Name() != "node" && inner.Has("size");
        });
    std::erase_if(node.parts, [&](const SkinPart& part) {
      return (part.className == "Dock" && isPlaced) ||
             (part.className == "Inset" && (isPlaced || isSized));
    });
    if (element.Has("dock")) {
      SkinPart& dock = AddPart(node, "Dock");
      SetField(dock, "side", element.Get("dock"), place);
      SetField(dock, "offset", element.Get("at", "0,0"), place);
    }
    if (element.Has("inset"))
      SetField(AddPart(node, "Inset"), "margins", element.Get("inset"), place);
  }

  void TakeBase(const std::string& path, const SkinPlace& place, SkinNode& node, int depth) {
    if (std::ranges::count(library.beingRead, path)) {
      return place.Complain("the skin " + path + " is its own base");
    }
    if (!Skin::Exists(path)) return place.Complain("there is no base skin " + path);
    const SkinNode* base = library.Find(path);
    if (!base) return;
    node = *base;
    MoveHome(node, depth);
  }

  static void MoveHome(SkinNode& node, int by) {
    for (SkinPart& part : node.parts) {
      for (SkinValue& value : part.values) value.home += by;
    }
    for (SkinNode& child : node.children) MoveHome(child, by);
  }

  void ReadChild(const Xml& element, SkinNode& parent, int before, int depth) {
    const std::string name = element.Get("name");
    const auto known =
        Nth(parent.children, before, [&](const auto& one) { return one.name == name; });
    if (element.Get("remove") == "1") return Remove(element, parent.children, known);
    SkinNode& child = known < 0 ? parent.children.emplace_back() : parent.children[size_t(known)];
    ReadNode(element, child, depth + 1);
  }

  void ReadPart(const Xml& element, SkinNode& node, int before) {
    const SkinPlace place{file, element.Line()};
    const std::string className(element.Name());
    if (!Engine::Get().Types().Find(className))
      return place.Complain("there is no component class " + className);
    const auto known =
        Nth(node.parts, before, [&](const auto& one) { return one.className == className; });
    if (element.Get("remove") == "1") return Remove(element, node.parts, known);
    SkinPart& part = known < 0 ? AddPart(node, className) : node.parts[size_t(known)];
    for (const auto& [key, text] : element.Attributes()) {
      if (key == "enabled") {
        part.enabled = text != "0";
      } else {
        SetField(part, key, text, place);
      }
    }
  }

  SkinPart& AddPart(SkinNode& node, const std::string& className) const {
    if (library.defaults) {
      const auto& given = library.defaults->parts;
      const auto found = std::ranges::find(given, className, &SkinPart::className);
      if (found != given.end()) return node.parts.emplace_back(*found);
    }
    node.parts.push_back({.type = Engine::Get().Types().Find(className), .className = className});
    return node.parts.back();
  }

  static void SetField(SkinPart& part, const std::string& key, const std::string& text,
                       const SkinPlace& place) {
    const Field* field = part.type->fields.Find(key);
    if (!field) return place.Complain(part.className + " has no field " + key);
    const auto old = std::ranges::find(part.values, field, &SkinValue::field);
    SkinValue& value = old == part.values.end() ? part.values.emplace_back() : *old;
    value = {field, text, 0, place};
    // Words go last, or each setting after them would lay them out again.
    std::ranges::stable_partition(part.values,
                                  [](const auto& value) { return value.field->name != "text"; });
  }

  template <class T>
  static int Nth(const std::vector<T>& all, int before, const auto& fits) {
    for (size_t i = 0; i < all.size(); ++i) {
      if (fits(all[i]) && before-- == 0) return int(i);
    }
    return -1;
  }

  template <class T>
  void Remove(const Xml& element, std::vector<T>& all, int index) {
    if (index >= 0) {
      all.erase(all.begin() + index);
    } else {
      SkinPlace{file, element.Line()}.Complain("the base skin has nothing to remove here");
    }
  }

  SkinLibrary& library;
  std::shared_ptr<const std::string> file;
};

SkinLibrary::SkinLibrary() {
  AddEngineTypes(Engine::Get().Types());
  if (Skin::Exists("Defaults")) defaults = Find("Defaults");
}

const SkinNode* SkinLibrary::Find(const std::string& path) {
  const auto found = skins.find(path);
  if (found != skins.end()) return found->second.get();
  auto& kept = skins[path];  // a missing one is looked for only once
  const auto document = Resources::ReadXml(path + ".skin");
  if (!document) return nullptr;

  auto made = std::make_unique<SkinNode>();
  beingRead.push_back(path);
  Reader(*this, path + ".skin.xml").ReadNode(*document, *made, 0);
  beingRead.pop_back();
  if (!document->Has("name")) made->name = path.substr(path.rfind('/') + 1);
  kept = std::move(made);
  return kept.get();
}

}  // namespace engine

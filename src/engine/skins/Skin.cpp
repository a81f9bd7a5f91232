#include "engine/skins/Skin.h"

#include "engine/objects/Engine.h"
#include "engine/skins/SkinTree.h"
#include "engine/storage/Resources.h"

namespace engine {
namespace {

constexpr const char* kEnding = ".skin.xml";

/// Makes the objects and components first and fills the fields afterwards, so that a reference
/// finds its target wherever it stands in the tree.
class SkinMaker {
 public:
  SkinMaker() { waiting.swap(spare); }
  ~SkinMaker() {
    waiting.clear();
    waiting.swap(spare);
  }

  void Make(const SkinNode& node, Object& object) {
    object.SetTag(node.tag);
    if (node.layer) object.SetRenderLayer(*node.layer);
    if (!node.active) object.SetActive(false);
    above.push_back(&object);
    for (const SkinPart& part : node.parts) {
      Component* component = object.Attach(*part.type);
      if (!component) continue;
      if (!part.enabled) component->SetEnabled(false);
      for (const SkinValue& value : part.values) {
        waiting.push_back({component, &value, {&object, above[size_t(value.home)]}});
      }
    }
    for (const SkinNode& child : node.children) {
      Object& made = Object::Make(child.name, object);
      Place(child, made, child.position);
      Make(child, made);
    }
    above.pop_back();
  }

  void FillFields() {
    for (const auto& [component, value, place] : waiting) {
      if (value->field->read(*component, value->text, place)) continue;
      value->place.Complain(value->field->name + "=\"" + value->text + "\" " +
                            (value->text.starts_with('@') ? "leads nowhere" : "cannot be read"));
    }
  }

  static void Place(const SkinNode& node, Object& object, Vector3 position) {
    object.SetPosition(position);
    if (node.turn != Vector3(0)) object.SetEuler(node.turn);
    object.SetScale(node.scale);
  }

 private:
  struct Waiting {
    Component* component;
    const SkinValue* value;
    FieldPlace place;
  };
  static inline std::vector<Waiting> spare;  // the memory that the last skin needed
  std::vector<Waiting> waiting;
  std::vector<Object*> above;
};

}  // namespace

Ref<Object> Skin::Make(const std::string& path, Ref<Object> parent, Vector3 position) {
  const SkinNode* skin = Service<SkinLibrary>().Find(path);
  if (!skin) return {};
  Object& root = Object::MakeAsleep(skin->name);
  if (parent) root.PutUnder(*parent);
  SkinMaker::Place(*skin, root, skin->position + position);
  SkinMaker maker;
  maker.Make(*skin, root);
  maker.FillFields();
  root.Wake();
  return root;
}

bool Skin::Exists(const std::string& path) { return !Resources::FindFile(path, {kEnding}).empty(); }

std::vector<std::string> Skin::AllPaths() { return Resources::List("", kEnding); }

}  // namespace engine

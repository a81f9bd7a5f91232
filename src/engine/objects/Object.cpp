/*
 * Keeps the tree of objects and leads their components from creation to destruction. Parents own
 * their children, and Adopt and Detach hand that ownership over. Each object caches whether it is
 * active in the tree; SyncActive spreads a change of that flag downwards, and SyncComponent turns
 * it into hook calls. Copies are built asleep, so that their hooks wait for Wake. Destruction
 * first retires everything, then takes it out of the tree and gives the memory to the engine.
 */
#include "engine/objects/Object.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"

namespace engine {
Object& Object::Make(std::string name, Ref<Object> parent) {
  std::unique_ptr<Object> made(new Object(std::move(name)));
  Object& object = *made;
  if (parent) object.layer = parent->layer;
  Object& above = parent ? *parent : *Engine::Get().tree;
  // Adoption comes before SyncActive, which derives the new object's state from its parent's.
  above.Adopt(std::move(made));
  object.SyncActive();
  return object;
}

Object& Object::MakeAsleep(std::string name) {
  std::unique_ptr<Object> made(new Object(std::move(name)));
  Object& object = *made;
  // While this is set, activeInTree stays false here and below, so attaching components runs no
  // hooks.
  object.asleep = true;
  Engine::Get().tree->Adopt(std::move(made));
  return object;
}

void Object::Wake() {
  asleep = false;
  SyncActive();
}

Object::~Object() = default;

// --- Tree

std::string Object::Path() const {
  // Parent() is empty for objects right under the tree's root, so the root's own name does not
  // appear in the path.
  const Ref<Object> above = parent ? Parent() : Ref<Object>();
  return above ? above->Path() + "/" + name : name;
}

Ref<Object> Object::Child(int index) const {
  if (index < 0 || index >= ChildCount()) return {};
  return children[size_t(index)].get();
}

std::vector<Ref<Object>> Object::Children() const {
  std::vector<Ref<Object>> all;
  all.reserve(children.size());
  for (const auto& child : children) all.emplace_back(child.get());
  return all;
}

Object& Object::Top() {
  // Stops one step below the root, the one object whose parent is null.
  Object* top = this;
  while (top->parent && top->parent->parent) top = top->parent;
  return *top;
}

bool Object::IsBelow(const Object& ancestor) const {
  for (const Object* at = this; at; at = at->parent) {
    if (at == &ancestor) return true;
  }
  return false;
}

int Object::SiblingIndex() const {
  if (!parent) return 0;
  const auto& all = parent->children;
  return int(std::ranges::find_if(all, [&](const auto& one) { return one.get() == this; }) -
             all.begin());
}

void Object::SetSiblingIndex(int index) {
  if (!parent) return;
  auto& all = parent->children;
  const int from = SiblingIndex(), to = std::clamp(index, 0, int(all.size()) - 1);
  if (from == to) return;
  if (from < to) {
    // Moving B from 1 to 3 in A B C D rotates the last three and gives A C D B; the others keep
    // their order. The branch below does the reverse: D from 3 to 1 gives A D B C.
    std::rotate(all.begin() + from, all.begin() + from + 1, all.begin() + to + 1);
  } else {
    std::rotate(all.begin() + to, all.begin() + from, all.begin() + from + 1);
  }
  TellRehung();
}

Ref<Object> Object::Find(std::string_view path) const {
  const size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (const auto& child : children) {
    if (child->name != first) continue;
    if (slash == std::string_view::npos) return child.get();
    // A failed search below one child goes on with the next of the same name, so "A/B" is found
    // even if only the second A has a B.
    if (const Ref<Object> found = child->Find(path.substr(slash + 1))) return found;
  }
  return {};
}

Ref<Object> Object::FindFromRoot(std::string_view path) { return Engine::Get().tree->Find(path); }

std::vector<Ref<Object>> Object::Descendants() const {
  std::vector<Ref<Object>> all;
  const auto visit = [&all](const Object& at, const auto& self) -> void {
    for (const auto& child : at.children) {
      all.emplace_back(child.get());
      self(*child, self);
    }
  };
  visit(*this, visit);
  return all;
}

void Object::Adopt(std::unique_ptr<Object> child) {
  child->parent = this;
  children.push_back(std::move(child));
}

std::unique_ptr<Object> Object::Detach() {
  auto& all = parent->children;
  const auto at = std::ranges::find_if(all, [&](const auto& one) { return one.get() == this; });
  // The pointer is moved out first, so that erase drops an empty slot and does not delete the
  // object. The cached place and active flag stay as they were; whoever hangs the object elsewhere
  // must bring them up to date.
  std::unique_ptr<Object> self = std::move(*at);
  all.erase(at);
  parent = nullptr;
  return self;
}

void Object::Hang(Object* newParent) {
  Object& above = newParent ? *newParent : *Engine::Get().tree;
  // Tested while the object still hangs in its old place, because adoption by its own descendant
  // would cut the branch off from the tree in a ring. A refusal changes nothing.
  if (above.IsBelow(*this)) {
    Log::Error(Path() + " cannot hang below itself");
    return;
  }
  above.Adopt(Detach());
}

// --- Active, opacity, layer

void Object::SetActive(bool value) {
  if (active == value) return;
  active = value;
  SyncActive();
}

void Object::SyncActive() {
  const bool now = IsAlive() && active && !asleep && parent && parent->activeInTree;
  if (now == activeInTree) return;
  std::vector<Component*> told;  // whoever is destroyed meanwhile keeps its memory for this frame
  const auto spread = [&told](Object& at, bool value, const auto& self) -> void {
    // An object that already has the value ends the walk on this branch. All flags below are set
    // before the first hook runs, so hooks see a settled tree.
    if (at.activeInTree == value) return;
    at.activeInTree = value;
    for (const auto& component : at.components) told.push_back(component.get());
    for (const auto& child : at.children)
      self(*child, value && child->active && !child->asleep, self);
  };
  spread(*this, now, spread);
  if (!now) {
    for (Component* one : told) one->StopRoutines();
  }
  for (Component* one : told) {
    // An earlier hook may have retired this component or switched its object again, so
    // SyncComponent goes by the present flag and not by the one spread above.
    if (one->IsAlive()) one->object->SyncComponent(*one);
  }
}

void Object::SyncComponent(Component& component) {
  const auto path = [&] { return component.Describe(); };
  if (activeInTree && !component.created) {
    // Set before the hook, so that a nested sync started from Created() does not create the
    // component twice.
    component.created = true;
    Engine::Get().fresh.push_back(&component);
    Guarded([&] { component.Created(); }, path);
    if (!component.IsAlive()) return;
  }
  // Read afresh, since Created() may have changed either flag. Comparing with toldEnabled makes
  // Enabled and Disabled alternate, however often a sync runs.
  const bool on = activeInTree && component.enabled;
  if (on == component.toldEnabled) return;
  component.toldEnabled = on;
  Guarded([&] { on ? component.Enabled() : component.Disabled(); }, path);
}

void Object::SetAlpha(float value) {
  if (alpha == value) return;
  alpha = value;
  // Opacity shares the notice for places: components below that want Moved() hear of it that way.
  PlaceChanged();
}

float Object::AlphaInTree() const {
  float all = 1;
  for (const Object* at = this; at; at = at->parent) all *= at->alpha;
  return all;
}

void Object::SetRenderLayer(int value, bool withAllBelow) {
  if (layer != value) {
    layer = value;
    for (const auto& component : components) {
      if (component->wantsRehung) component->Rehung();
    }
  }
  if (!withAllBelow) return;
  // Goes down even if this object's layer was already right, as those below may have others.
  for (const auto& child : children) child->SetRenderLayer(value);
}

// --- Components

Component& Object::Take(std::unique_ptr<Component> made, const ComponentType& type) {
  Component& component = *made;
  // Owner and type are set before registration and hooks, which may rely on them. On an active
  // object, Created() and Enabled() run before this returns.
  component.object = this;
  component.type = &type;
  if (components.empty()) components.reserve(4);  // most have two or three
  components.push_back(std::move(made));
  Engine::Get().Register(component);
  if (activeInTree) SyncComponent(component);
  return component;
}

Component* Object::Attach(const ComponentType& type) {
  if (type.make) return &Take(type.make(), type);
  Log::Error("a component of " + type.name + " cannot be made by name");
  return nullptr;
}

std::vector<Ref<Component>> Object::Components() const {
  std::vector<Ref<Component>> all;
  for (const auto& component : components) all.emplace_back(component.get());
  return all;
}

void Object::Send(std::string_view message, const std::string& text) {
  bool heard = false;
  // Works on a list of references and, for each component, on a copy of its handlers, because a
  // handler may attach, remove or register while the loops run. The reference is tested again
  // before each handler.
  for (const Ref<Component>& one : Components()) {
    if (!one || !one->messages) continue;
    const auto all = *one->messages;
    for (const auto& [name, handler] : all) {
      if (name != message || !one) continue;
      heard = true;
      Guarded([&, &run = handler] { run(text); }, [&] { return Path(); });
    }
  }
  if (!heard) Log::Warn(Path() + " knows no message \"" + std::string(message) + "\"");
}

void Object::Remove(Component& component) {
  component.Retire();
  const auto at =
      std::ranges::find_if(components, [&](const auto& one) { return one.get() == &component; });
  // The component must belong to this object, as the search result is used untested. Ownership
  // moves out before the erase, so the component outlives its slot.
  std::unique_ptr<Component> self = std::move(*at);
  components.erase(at);
  Engine::Get().Bury(nullptr, std::move(self), false);
}

// --- Copies and the end

Object& Object::Copy(Ref<Object> to) const {
  CopyMap map;
  Object& copy = MakeAsleep(name);
  // The whole tree is built before any field is copied, so the map is complete and a field may
  // refer to any object or component in the copy. Waking comes last, when hooks can find all
  // values in place.
  CopyInto(copy, map);
  if (to) {
    copy.PutUnder(*to);
  } else {
    // A source at the top has the root as parent, and null hangs the copy there too. Hang does not
    // announce the new place, hence the call that follows.
    copy.Hang(parent && parent->parent ? parent : nullptr);
    copy.PlaceChanged();
  }
  for (const auto& [from, made] : map.components) {
    for (const Field& field : from->type->fields.All()) {
      if (field.copy) field.copy(*from, *made, map);
    }
  }
  copy.Wake();
  return copy;
}

void Object::CopyInto(Object& target, CopyMap& map) const {
  map.objects[this] = &target;
  target.tag = tag;
  target.position = position;
  target.rotation = rotation;
  target.scale = scale;
  target.alpha = alpha;
  target.layer = layer;
  target.active = active;
  for (const auto& component : components) {
    // A component whose type cannot be made by name is left out of the copy and of the map, so
    // references to it still lead to the source.
    if (Component* made = target.Attach(*component->type)) {
      made->enabled = component->enabled;
      map.components[component.get()] = made;
    }
  }
  for (const auto& child : children) {
    std::unique_ptr<Object> made(new Object(child->name));
    Object& copy = *made;
    target.Adopt(std::move(made));
    child->CopyInto(copy, map);
  }
}

void Object::MarkGone() {
  // The entire branch is retired before any destroy hook runs, so no hook meets a half-living
  // tree.
  for (const auto& component : components) component->Retire();
  for (const auto& child : children) child->MarkGone();
  EndReferences();
}

void Object::TellEnd(Component& component) {
  // A component that was never active has had no Created() and gets no end hooks either. Otherwise
  // Disabled() comes before Destroyed().
  if (!component.created) return;
  const auto path = [&] { return Path(); };
  if (component.toldEnabled) {
    component.toldEnabled = false;
    Guarded([&] { component.Disabled(); }, path);
  }
  Guarded([&] { component.Destroyed(); }, path);
}

void Object::RunDestroyHooks() {
  // Counted by index with the size read each time, because a hook may add to these lists and so
  // invalidate iterators.
  for (size_t i = 0; i < components.size(); ++i) TellEnd(*components[i]);
  for (size_t i = 0; i < children.size(); ++i) children[i]->RunDestroyHooks();
}

void Object::Destroy() {
  // A second call does nothing, and the root, having no parent, cannot be destroyed this way.
  if (!IsAlive() || !parent) return;
  MarkGone();
  Engine::Get().Bury(Detach(), nullptr, false);
}

void Object::DestroyNow() {
  if (!IsAlive() || !parent) return;
  MarkGone();
  // Detached before the hooks, which therefore no longer find the object among its old siblings.
  std::unique_ptr<Object> self = Detach();
  self->RunDestroyHooks();
  Engine::Get().Bury(std::move(self), nullptr, true);
}

}  // namespace engine

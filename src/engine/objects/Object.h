#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Vectors.h"
#include "engine/objects/Component.h"
#include "engine/objects/ComponentType.h"

namespace engine {

/// The objects that a sweep over a tree visits.
enum class Sweep { ActiveOnly, All };

/// A thing in the scene: a name, a place, children, and components that make it look and act.
/// The tree owns it; everybody else holds a `Ref`.
class Object final : public Referable {
 public:
  /// A new active object, last among its siblings. Without a parent it stands alone at the top.
  static Object& Make(std::string name, Ref<Object> parent = {});
  ~Object() override;

  // --- Name and tree

  const std::string& Name() const { return name; }
  void SetName(std::string value) { name = std::move(value); }
  const std::string& Tag() const { return tag; }
  void SetTag(std::string value) { tag = std::move(value); }
  std::string Path() const;  // from the top of the tree, for logs

  Ref<Object> Parent() const { return parent && parent->parent ? parent : nullptr; }
  Object& Top();
  int ChildCount() const { return int(children.size()); }
  Ref<Object> Child(int index) const;
  std::vector<Ref<Object>> Children() const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  bool IsBelow(const Object& ancestor) const;  // or the same

  /// Finds "A/B/C": children by exact name, hidden ones included; the first whole match in child
  /// order.
  Ref<Object> Find(std::string_view path) const;
  static Ref<Object> FindFromRoot(std::string_view path);
  std::vector<Ref<Object>> Descendants() const;  // parents first, without the object itself
  /// Calls `visit` for this object and the active ones below, parents first; where it answers
  /// false, what lies below is left out. The tree must not change meanwhile.
  template <class F>
  void VisitActive(F&& visit);

  /// The place on the screen stays, and so do the render layers.
  void SetParent(Ref<Object> parent);
  /// No rotation, scale 1, and the parent's render layer for all below.
  void PutUnder(Object& parent, Vector3 position = {});

  // --- Active, opacity, layer

  bool IsActive() const { return active; }              // its own flag
  bool IsActiveInTree() const { return activeInTree; }  // all above it are active too
  void SetActive(bool value);

  float Alpha() const { return alpha; }  // multiplies all below
  void SetAlpha(float value);
  float AlphaInTree() const;

  int RenderLayer() const { return layer; }
  void SetRenderLayer(int value, bool withAllBelow = true);

  // --- Components

  template <class T, class... Args>
  T& Attach(Args&&... args);
  Component* Attach(const ComponentType& type);  // returns null if the type cannot be made by name
  template <class T>
  Ref<T> Get() const;
  template <class T>
  std::vector<Ref<T>> GetAll() const;
  template <class T>
  T& GetOrAttach();
  template <class T>
  std::vector<Ref<T>> Below(Sweep sweep = Sweep::ActiveOnly) const;  // the object itself included
  template <class T>
  Ref<T> FirstBelow(Sweep sweep = Sweep::ActiveOnly) const;
  template <class T>
  Ref<T> Nearest() const;  // on the object or above
  std::vector<Ref<Component>> Components() const;
  /// Calls `visit` for each component of a type on this object, which must not change meanwhile.
  template <class T, class F>
  void VisitAll(F&& visit) const;

  /// Reaches every component on the object that has registered the name; an unknown one is logged.
  void Send(std::string_view message, const std::string& text = {});

  // --- Place

  const Vector3& Position() const { return position; }
  const Quaternion& Rotation() const { return rotation; }
  const Vector3& Scale() const { return scale; }
  Vector3 Euler() const { return ToEuler(rotation); }
  void SetPosition(Vector3 value);
  void SetRotation(Quaternion value);
  void SetEuler(Vector3 degrees) { SetRotation(FromEuler(degrees)); }
  void SetScale(Vector3 value);
  void SetScale(float value) { SetScale(Vector3(value)); }

  const Matrix& World() const;
  Vector3 WorldPosition() const { return Vector3(World()[3]); }
  Quaternion WorldRotation() const;
  Vector3 WorldScale() const;
  void SetWorldPosition(Vector3 value);
  void SetWorldRotation(Quaternion value);

  Vector3 ToWorld(Vector3 local) const;
  Vector3 ToLocal(Vector3 world) const;  // finite even where a scale on the way is 0
  Vector3 ToLocal(Vector3 point, const Object& from) const { return ToLocal(from.ToWorld(point)); }
  Vector3 DirectionToWorld(Vector3 local) const { return WorldRotation() * local; }
  Vector3 Forward() const { return DirectionToWorld({0, 0, 1}); }

  void MoveBy(Vector3 way, bool alongOwnAxes = true);
  void TurnAbout(Vector3 worldPoint, Vector3 axis, float degrees);
  void LookAt(Vector3 worldPoint, bool yawOnly = false);

  // --- Copies and the end

  /// A deep copy with the present field values, beside the source or under `parent`. Handlers,
  /// subscriptions, routines and delayed calls are not copied.
  Object& Copy(Ref<Object> parent = {}) const;

  /// Gone for everybody from this call on; hooks run and memory goes at the end of the frame.
  void Destroy();
  /// The same with the hooks inside this call.
  void DestroyNow();

  /// Builds a tree whose hooks wait until all of it stands (skins and copies).
  static Object& MakeAsleep(std::string name);
  void Wake();

 private:
  friend class Engine;
  friend class Component;
  explicit Object(std::string name) : name(std::move(name)) {}

  template <class T>
  static T* As(Component* component);
  void Adopt(std::unique_ptr<Object> child);
  std::unique_ptr<Object> Detach();
  void Hang(Object* newParent);
  Component& Take(std::unique_ptr<Component> component, const ComponentType& type);
  void SyncActive();  // takes up the flags of those above, then tells the hooks below
  void SyncComponent(Component& component);
  void Remove(Component& component);
  void TellEnd(Component& component);
  void MarkGone();
  void RunDestroyHooks();
  void PlaceChanged();
  void TellRehung();
  void CopyInto(Object& target, CopyMap& map) const;

  std::string name, tag;
  Object* parent = nullptr;
  std::vector<std::unique_ptr<Object>> children;
  std::vector<std::unique_ptr<Component>> components;
  Vector3 position{0}, scale{1};
  Quaternion rotation{1, 0, 0, 0};
  mutable Matrix world{1};
  mutable bool worldKnown = false;
  float alpha = 1;
  int layer = 15;
  bool active = true, activeInTree = false, asleep = false;
};

// --- Templates

template <class T, class... Args>
T& Object::Attach(Args&&... args) {
  auto made = std::make_unique<T>(std::forward<Args>(args)...);
  return static_cast<T&>(Take(std::move(made), ComponentType::Of<T>()));
}

/// A `dynamic_cast` that is done once for each pair of classes, since trees are searched all the
/// time and most answers are no.
template <class T>
T* Object::As(Component* component) {
  if constexpr (!std::derived_from<T, Component>) {
    return dynamic_cast<T*>(component);
  } else {
    enum Answer : char { Unknown, No, Yes };
    static std::vector<Answer> answers;
    const size_t number = component->type->number;
    if (number >= answers.size()) answers.resize(number + 1);
    Answer& answer = answers[number];
    if (answer == Unknown) answer = dynamic_cast<T*>(component) ? Yes : No;
    return answer == Yes ? static_cast<T*>(component) : nullptr;
  }
}

template <class T>
Ref<T> Object::Get() const {
  for (const auto& component : components) {
    if (auto* found = As<T>(component.get()); found && found->IsAlive()) return found;
  }
  return {};
}

template <class T>
std::vector<Ref<T>> Object::GetAll() const {
  std::vector<Ref<T>> all;
  for (const auto& component : components) {
    if (auto* found = As<T>(component.get()); found && found->IsAlive()) {
      all.emplace_back(found);
    }
  }
  return all;
}

template <class F>
void Object::VisitActive(F&& visit) {
  if (!activeInTree || !visit(*this)) return;
  for (const auto& child : children) child->VisitActive(visit);
}

template <class T, class F>
void Object::VisitAll(F&& visit) const {
  for (const auto& component : components) {
    if (auto* found = As<T>(component.get()); found && found->IsAlive()) visit(*found);
  }
}

template <class T>
T& Object::GetOrAttach() {
  const Ref<T> found = Get<T>();
  return found ? *found : Attach<T>();
}

template <class T>
std::vector<Ref<T>> Object::Below(Sweep sweep) const {
  std::vector<Ref<T>> all;
  const auto visit = [&](const Object& at, const auto& self) -> void {
    if (sweep == Sweep::ActiveOnly && !at.activeInTree) return;
    for (const Ref<T>& one : at.GetAll<T>()) all.push_back(one);
    for (const auto& child : at.children) self(*child, self);
  };
  visit(*this, visit);
  return all;
}

template <class T>
Ref<T> Object::FirstBelow(Sweep sweep) const {
  if (sweep == Sweep::ActiveOnly && !activeInTree) return {};
  if (const Ref<T> own = Get<T>()) return own;
  for (const auto& child : children) {
    if (const Ref<T> found = child->template FirstBelow<T>(sweep)) return found;
  }
  return {};
}

template <class T>
Ref<T> Object::Nearest() const {
  for (const Object* at = this; at; at = at->parent) {
    if (const Ref<T> found = at->Get<T>()) return found;
  }
  return {};
}

template <class T>
Ref<T> Component::Get() const {
  return GetObject().template Get<T>();
}

}  // namespace engine

namespace engine {

template <std::derived_from<Component> T>
bool ReadField(std::string_view text, const FieldPlace& place, Ref<T>& value) {
  value = {};
  if (text.empty()) return true;
  const Ref<Object> target = ReferencedObject(text, place);
  if (target) value = target->Get<T>();
  return bool(value);
}

}  // namespace engine

#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Ref.h"
#include "engine/base/Vectors.h"

namespace engine {

class Component;
class Object;

/// The place of an attribute in its skin. References are looked up from here.
struct FieldPlace {
  Object* node = nullptr;  // "@path" starts here
  Object* root = nullptr;  // "@/path" starts here
};

/// Leads from each object and component of a copied tree to its copy.
struct CopyMap {
  std::unordered_map<const Object*, Object*> objects;
  std::unordered_map<const Component*, Component*> components;
};

/// An enumeration that skins write by name specialises this with `static constexpr std::string_view
/// names[]` in the order of its values.
template <class E>
struct EnumNames;

// --- How a value is read from an attribute. False when the text does not fit.

bool ReadField(std::string_view text, const FieldPlace&, int& value);
bool ReadField(std::string_view text, const FieldPlace&, float& value);
bool ReadField(std::string_view text, const FieldPlace&, double& value);
bool ReadField(std::string_view text, const FieldPlace&, bool& value);
bool ReadField(std::string_view text, const FieldPlace&, std::string& value);
bool ReadField(std::string_view text, const FieldPlace&, Vector2& value);
bool ReadField(std::string_view text, const FieldPlace&, Vector3& value);
bool ReadField(std::string_view text, const FieldPlace&, Color& value);
bool ReadField(std::string_view text, const FieldPlace&, Rect& value);  // "x,y,width,height"
bool ReadField(std::string_view text, const FieldPlace&, Ref<Object>& value);
Ref<Object> ReferencedObject(std::string_view text, const FieldPlace& place);
std::vector<std::string_view> SplitField(std::string_view text, char separator);

template <class E>
  requires std::is_enum_v<E>
bool ReadField(std::string_view text, const FieldPlace& place, E& value) {
  int index = 0;
  for (std::string_view name : EnumNames<E>::names) {
    if (name == text) {
      value = static_cast<E>(index);
      return true;
    }
    ++index;
  }
  if (!ReadField(text, place, index)) return false;
  value = static_cast<E>(index);
  return true;
}

template <std::derived_from<Component> T>
bool ReadField(std::string_view text, const FieldPlace& place, Ref<T>& value);

template <class V>
bool ReadField(std::string_view text, const FieldPlace& place, std::vector<V>& value) {
  value.clear();
  if (text.empty()) return true;
  for (std::string_view part : SplitField(text, '|')) {
    if (!ReadField(part, place, value.emplace_back())) return false;
  }
  return true;
}

// --- How a copied value is put right: references into the copied tree point into the copy.

template <class V>
void Remap(V&, const CopyMap&) {}
void Remap(Ref<Object>& value, const CopyMap& map);
template <std::derived_from<Component> T>
void Remap(Ref<T>& value, const CopyMap& map) {
  const auto found = map.components.find(value.Get());
  if (found != map.components.end()) value = static_cast<T*>(found->second);
}
template <class V>
void Remap(std::vector<V>& values, const CopyMap& map) {
  for (V& value : values) Remap(value, map);
}
inline void Remap(std::vector<bool>&, const CopyMap&) {}

struct Field {
  std::string name;
  std::function<bool(Component&, std::string_view text, const FieldPlace&)> read;
  std::function<void(const Component& from, Component& to, const CopyMap&)> copy;
};

/// The fields of a component class: what skins set by attribute and what copies take over.
class Fields {
 public:
  /// Adds a plain member.
  template <class C, class V>
  Fields& Add(std::string name, V C::*member) {
    return Put({std::move(name),
                [member](Component& at, std::string_view text, const FieldPlace& place) {
                  return ReadField(text, place, static_cast<C&>(at).*member);
                },
                [member](const Component& from, Component& to, const CopyMap& map) {
                  V value = static_cast<const C&>(from).*member;
                  Remap(value, map);
                  static_cast<C&>(to).*member = std::move(value);
                }});
  }

  /// Adds a value behind a getter and a setter.
  template <class C, class V, class G, class S>
  Fields& Add(std::string name, G (C::*get)() const, void (C::*set)(S)) {
    return Put({std::move(name),
                [set](Component& at, std::string_view text, const FieldPlace& place) {
                  V value{};
                  if (!ReadField(text, place, value)) return false;
                  (static_cast<C&>(at).*set)(std::move(value));
                  return true;
                },
                [get, set](const Component& from, Component& to, const CopyMap& map) {
                  V value = (static_cast<const C&>(from).*get)();
                  Remap(value, map);
                  (static_cast<C&>(to).*set)(std::move(value));
                }});
  }
  template <class C, class G, class S>
  Fields& Add(std::string name, G (C::*get)() const, void (C::*set)(S)) {
    return Add<C, std::remove_cvref_t<G>, G, S>(std::move(name), get, set);
  }

  /// Adds any other field. A field without `copy` is read from skins alone.
  Fields& Put(Field field) {
    std::erase_if(all, [&](const Field& known) { return known.name == field.name; });
    all.push_back(std::move(field));
    return *this;
  }

  const Field* Find(std::string_view name) const;
  const std::vector<Field>& All() const { return all; }

 private:
  std::vector<Field> all;
};

}  // namespace engine

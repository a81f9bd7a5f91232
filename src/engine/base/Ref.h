#pragma once
#include <concepts>
#include <cstddef>
#include <stdexcept>

namespace engine {

template <class T>
class Ref;

/// Something that others may point at with a `Ref`, which is empty once it is gone.
class Referable {
 public:
  Referable() = default;
  Referable(const Referable&) {}
  Referable& operator=(const Referable&) { return *this; }
  virtual ~Referable() { EndReferences(); }

  /// Returns false as soon as the object is destroyed, even while its memory still stands.
  bool IsAlive() const { return !gone; }

 protected:
  void EndReferences() {
    gone = true;
    if (!anchor) return;
    anchor->alive = false;
    if (--anchor->count == 0) delete anchor;
    anchor = nullptr;
  }

 private:
  template <class T>
  friend class Ref;
  struct Anchor {
    size_t count = 1;
    bool alive = true;
  };
  Anchor* Hold() const {
    if (gone) return nullptr;
    if (!anchor) anchor = new Anchor;
    ++anchor->count;
    return anchor;
  }

  mutable Anchor* anchor = nullptr;
  bool gone = false;
};

/// Thrown when something is asked of an empty `Ref`; the guard around each hook and handler logs
/// it.
struct EmptyRef : std::logic_error {
  EmptyRef() : std::logic_error("an object was used that is gone or was never there") {}
};

/// Points at an object without keeping it: empty as soon as the object is destroyed.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : pointer(target), anchor(target ? target->Hold() : nullptr) {}
  Ref(T& target) : Ref(&target) {}
  Ref(const Ref& other) : pointer(other.pointer), anchor(other.anchor) {
    if (anchor) ++anchor->count;
  }
  Ref(Ref&& other) noexcept : pointer(other.pointer), anchor(other.anchor) {
    other.anchor = nullptr;
  }
  template <std::derived_from<T> U>
    requires(!std::same_as<U, T>)
  Ref(const Ref<U>& other) : Ref(other.Get()) {}
  ~Ref() { Drop(); }

  Ref& operator=(Ref other) noexcept {
    std::swap(pointer, other.pointer);
    std::swap(anchor, other.anchor);
    return *this;
  }

  T* Get() const { return anchor && anchor->alive ? pointer : nullptr; }
  explicit operator bool() const { return Get() != nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    T* target = Get();
    if (!target) throw EmptyRef();
    return *target;
  }

  /// An empty reference equals no other, not even another empty one that pointed elsewhere.
  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() && a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a.Get(); }

 private:
  void Drop() {
    if (anchor && --anchor->count == 0) delete anchor;
    anchor = nullptr;
  }

  T* pointer = nullptr;
  Referable::Anchor* anchor = nullptr;
};

}  // namespace engine

#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"

namespace game {
using namespace engine;

class PartBase;

enum class PartNeed { Required, Optional };
inline constexpr PartNeed Optional = PartNeed::Optional;

/// A hidden object outside all screens, for stand-ins of missing parts and for spare templates.
Object& Nowhere();

/// Base of screens and list rows. The paths of their parts start at `PartRoot`.
class PartOwner {
 public:
  virtual ~PartOwner() = default;
  virtual Ref<Object> PartRoot() const = 0;
  virtual std::string PartOwnerName() const = 0;

  /// Looks up all parts. Logs the required ones that are missing and returns their number.
  int BindParts();
  /// The same for the parts of its lists' rows, tried on copies of their templates. For tests.
  int CheckRows();

 protected:
  /// Tells the parts of a row which entry it shows; -1 when it stands alone.
  void TellEntry(int entry);

 private:
  friend class PartBase;
  std::vector<PartBase*> parts;
};

class PartBase {
 public:
  PartBase(PartOwner* owner, std::string path, PartNeed need);
  PartBase(const PartBase&) = delete;
  virtual ~PartBase() = default;
  const std::string& Path() const { return path; }

 protected:
  friend class PartOwner;
  /// Looks up the part. Returns false if it is required and missing.
  virtual bool Bind() = 0;
  virtual int CheckRows() { return 0; }
  virtual void ShowsEntry(int) {}
  Ref<Object> FindObject() const;
  void LogMissing(const char* what) const;

  PartOwner* owner;
  std::string path;
  PartNeed need;
  bool bound = false;
};

/// A component or object of a skin, found by its path: `Part<Label> name{this, "Top/Name"}`.
/// A missing part is logged once; calls then go to a hidden stand-in and have no effect.
template <class T>
class Part final : public PartBase {
 public:
  Part(PartOwner* owner, std::string path, PartNeed need = PartNeed::Required)
      : PartBase(owner, std::move(path), need) {}

  bool Exists() {
    if (!bound) Bind();
    return found;
  }
  explicit operator bool() { return Exists(); }
  T* operator->() { return &**this; }
  T& operator*() {
    if (!bound || !target) Bind();
    return *target;
  }
  operator Ref<T>() { return Exists() ? target : Ref<T>(); }

 private:
  bool Bind() override {
    bound = true;
    target = {};
    if (const Ref<Object> object = FindObject()) {
      if constexpr (std::is_same_v<T, Object>) {
        target = object;
      } else {
        target = object->Get<T>();
        if (!target) LogMissing("component");
      }
    } else {
      LogMissing("child");
    }
    found = bool(target);
    if (found) return true;
    target = StandIn();
    return need == PartNeed::Optional;
  }

  /// All missing parts of a type share one stand-in, so that closed screens leave no objects.
  static Ref<T> StandIn() {
    static Ref<T> shared;
    if (shared) return shared;
    Object& object = Object::Make("missing", Nowhere());
    if constexpr (std::is_same_v<T, Object>) {
      shared = object;
    } else {
      shared = object.template Attach<T>();
    }
    return shared;
  }

  Ref<T> target;
  bool found = false;
};

/// Numbered parts: `Parts<Label> counts{this, "Frame_{0}/Label", 0, 2}`; `counts[0]` is the first.
template <class T>
class Parts {
 public:
  Parts(PartOwner* owner, const std::string& pattern, int first, int last,
        PartNeed need = PartNeed::Required) {
    const size_t at = pattern.find("{0}");
    for (int number = first; number <= last; ++number) {
      std::string path = pattern;
      if (at != std::string::npos) path.replace(at, 3, std::to_string(number));
      all.push_back(std::make_unique<Part<T>>(owner, path, need));
    }
  }
  Part<T>& operator[](int index) { return *all.at(size_t(index)); }
  int Count() const { return int(all.size()); }

 private:
  std::vector<std::unique_ptr<Part<T>>> all;
};

}  // namespace game

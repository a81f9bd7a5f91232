#pragma once
#include <memory>
#include <typeindex>
#include <unordered_map>

#include "app/session/BaseModel.h"
#include "app/session/UnderConstruction.h"

namespace game {

/// Keeps the one model of each class.
class ModelMgr {
 public:
  ~ModelMgr() { Clear(); }

  template <class T>
  T& GetModel() {
    if (T* known = Find<T>()) return *known;
    const UnderConstruction construction(underway, typeid(T));
    auto made = std::make_unique<T>();  // may read other models, so it is stored only now
    T& model = *made;
    models[typeid(T)] = std::move(made);
    return model;
  }

  /// Returns null if it has not been created.
  template <class T>
  T* Find() const {
    const auto found = models.find(typeid(T));
    return found == models.end() ? nullptr : static_cast<T*>(found->second.get());
  }

  template <class T>
  void DestroyModel() {
    if (auto node = models.extract(typeid(T))) node.mapped()->Retire();
  }

  /// Ends every model; the next `GetModel` begins anew.
  void Clear();

 private:
  std::unordered_map<std::type_index, std::unique_ptr<BaseModel>> models;
  UnderConstruction::Types underway;
};

}  // namespace game

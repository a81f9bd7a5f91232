#pragma once
#include <deque>

#include "engine/objects/Object.h"

namespace game {

using namespace engine;

/// Keeps spare copies of one object that comes and goes often, such as a floating number. Who
/// returns an object hides it himself; objects on loan are the borrower's.
class ObjectPool {
 public:
  explicit ObjectPool(Ref<Object> original) : original(original) {}
  ~ObjectPool() { Clear(); }
  ObjectPool(const ObjectPool&) = delete;

  /// The copy that was returned longest ago, or a new one.
  Object& BorrowObject();
  void ReturnObject(Object& object) { spare.emplace_back(object); }
  void Clear();  // destroys the spare copies
  size_t Length() const { return spare.size(); }

 private:
  Ref<Object> original;
  std::deque<Ref<Object>> spare;
};

}  // namespace game

#include "app/tools/ObjectPool.h"

namespace game {

Object& ObjectPool::BorrowObject() {
  while (!spare.empty()) {
    const Ref<Object> object = spare.front();
    spare.pop_front();
    if (object) return *object;  // a scene that has ended may have taken it along
  }
  return original->Copy();
}

void ObjectPool::Clear() {
  for (const Ref<Object>& object : spare) {
    if (object) object->Destroy();
  }
  spare.clear();
}

}  // namespace game

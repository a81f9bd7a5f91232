/*
 * Gathers layouts that are asked for and runs them together in the layout phase. A request sets
 * `isWaiting` and enters the list only while the component is active; otherwise Enabled enters it
 * later. A direct LayOut clears the flag, so the listed request then does nothing.
 */
#include "engine/widgets/layout/Arrangement.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"

namespace engine {

/// The layouts that are due before the next drawing.
class Arrangements {
 public:
  Arrangements() {
    Engine::Get().At(Phase::Layout, [this] { LayOutDue(); });
  }
  void Add(Arrangement& one) {
    if (std::ranges::find(due, &one) == due.end()) due.emplace_back(one);
  }

 private:
  static int LevelInTree(const Ref<Arrangement>& one) {
    int level = 0;
    for (Ref<Object> at = one->GetObject(); at; at = at->Parent()) ++level;
    return level;
  }

  void LayOutDue() {
    if (due.empty()) return;
    // Requests made during this run go into the emptied list, which leaves the loop undisturbed.
    auto now = std::exchange(due, {});
    std::erase_if(now, [](const Ref<Arrangement>& one) { return !one; });
    // The inner ones first, since they make the size of what lies around them.
    std::ranges::stable_sort(now, std::greater(), LevelInTree);
    for (const Ref<Arrangement>& one : now) {
      // Asked again here, since an earlier layout may have destroyed this one or laid it out
      // already.
      if (one && one->isWaiting) Guarded([&] { one->LayOut(); }, [&] { return one->Describe(); });
    }
  }

  std::vector<Ref<Arrangement>> due;
};

void Arrangement::DescribeFields(Fields& fields) {
  fields.Add("pivot", &Arrangement::pivot).Add("byName", &Arrangement::byName);
}

void Arrangement::Enabled() {
  if (isWaiting) LayOutLater();
}

void Arrangement::LayOutLater() {
  isWaiting = true;
  if (IsEnabledAndActive()) Service<Arrangements>().Add(*this);
}

void Arrangement::LayOut() {
  // Cleared before Place, which may itself ask for a later layout and set it again.
  isWaiting = false;
  Place(Cells());
}

std::vector<Ref<Object>> Arrangement::Cells() const {
  std::vector<Ref<Object>> cells = GetObject().Children();
  std::erase_if(cells, [](const Ref<Object>& one) { return !one->IsActive(); });
  if (byName)
    std::ranges::stable_sort(cells, {}, [](const Ref<Object>& one) { return one->Name(); });
  return cells;
}

void Arrangement::ShiftToPivot(const std::vector<Ref<Object>>& cells, Vector2 block) const {
  const Vector2 part = PartOf(pivot);
  // Cells run right and down from the object. For Center, a block of 200x100 moves by -100,50.
  const Vector2 shift(-block.x * part.x, block.y * part.y);
  if (shift == Vector2(0, 0)) return;
  for (const Ref<Object>& one : cells) one->SetPosition(one->Position() + Vector3(shift, 0));
}

}  // namespace engine

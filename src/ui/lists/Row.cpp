#include "ui/lists/Row.h"

#include "engine/widgets/layout/Arrangement.h"
#include "ui/buttons/ClickSound.h"

namespace game {
namespace {

Object& CopyWithPlace(const Object& model, Object& parent) {
  Object& copy = model.Copy(parent);
  copy.SetPosition(model.Position());
  copy.SetRotation(model.Rotation());
  copy.SetScale(model.Scale());
  return copy;
}

}  // namespace

std::string Row::PartOwnerName() const {
  const Ref<Object> parent = GetObject().Parent();
  return "a row of " + (parent ? parent->Path() : "no list");
}

void Row::FirstFrame() {
  if (index < 0) TellEntry(index);
  for (const Ref<TapBox>& box : GetObject().Below<TapBox>(Sweep::All)) {
    AddClickSound(box->GetObject());
  }
}

int RowCheck::CheckRows() {
  const Ref<Object> model = find();
  if (!model) return 0;
  Object& copy = model->Copy();
  copy.SetActive(false);
  PartOwner& row = attach(copy);
  const int missing = row.BindParts() + row.CheckRows();
  copy.DestroyNow();
  return missing;
}

Stencil::~Stencil() {
  if (kept) kept->Destroy();
}

void Stencil::Keep(const Object& model) {
  if (!kept) kept = CopyWithPlace(model, Nowhere());
}

Object& Stencil::CopyInto(Object& parent) const { return CopyWithPlace(*kept, parent); }

std::vector<Ref<Object>> FillUp(Object& parent, int count) {
  const Ref<Object> model = parent.Child(0);
  if (!model || parent.ChildCount() >= count) return parent.Children();
  while (parent.ChildCount() < count) model->Copy();
  return parent.Children();
}

void LayOutAgain(Object& parent) {
  if (const Ref<Arrangement> layout = parent.Get<Arrangement>()) layout->LayOut();
}

}  // namespace game

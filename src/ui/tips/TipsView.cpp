#include "ui/tips/TipsView.h"

#include "ui/tips/ToastLane.h"

namespace game {
namespace {

constexpr int kMarkGap = 20, kMargins = 160;
constexpr float kStand = 1.8f;  // seconds

void SetX(const Widget& widget, int x) {
  Object& object = widget.GetObject();
  object.SetPosition({float(x), object.Position().y, object.Position().z});
}

}  // namespace

void TipsView::Show(const std::string& content, TipsType type) {
  label->SetText(content);
  typeSprite->SetSpriteName(type == TipsType::Warning ? "label_78" : "label_79");

  const int words = label->Width(), mark = typeSprite->Width();
  SetX(*label, (mark + kMarkGap) / 2);
  SetX(*typeSprite, (-words - mark - kMarkGap) / 2);
  bg->SetWidth(words + mark + kMargins);

  line = 0;
  GetObject().SetPosition(PlaceOfLine());
  FoldToast(GetObject(), kStand);
}

void TipsView::MakeRoom() { MoveToast(GetObject(), ++line); }

Vector3 TipsView::PlaceOfLine() const {
  return {0, *HeightOfToast(line, *GetObject().Parent()), GetObject().Position().z};
}

}  // namespace game

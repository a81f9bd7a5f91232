#include "ui/tips/TipsView.h"

#include "engine/motion/Tween.h"

namespace game {
namespace {

constexpr int kMarkGap = 20, kMargins = 220;
constexpr float kRise = 150, kStand = 0.5f, kFade = 1.5f;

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

  const float z = GetObject().Position().z;
  Tween::Move(GetObject(), {0, kRise, z},
              {.from = Vector3(0, 0, z), .seconds = kFade, .delay = kStand});
  Tween::FadeTo(GetObject(), 0,
                {.from = Vector3(1), .seconds = kFade, .delay = kStand, .finished = [this] {
                   GetObject().SetActive(false);
                 }});
}

}  // namespace game

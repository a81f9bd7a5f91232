#include "ui/motion/FXWarmmingUpLabel.h"

#include "engine/motion/Tween.h"

namespace game {
namespace {

constexpr Vector3 kPlace{0, 100, 0};
constexpr float kRise = 100;  // below and above the place
constexpr float kRiseSeconds = 1.5f, kAppearSeconds = 0.5f;
constexpr float kRestSeconds = 1, kLeaveSeconds = 0.3f;

}  // namespace

void FXWarmmingUpLabel::Created() {
  OnMessage("OnTweenPosCenter", [this](const std::string&) { OnTweenPosCenter(); });
  OnMessage("OnTweenPosFinish", [this](const std::string&) { OnTweenPosFinish(); });
}

void FXWarmmingUpLabel::InitData(const std::string& text, Color color) {
  GetObject().SetPosition(kPlace);
  words = GetObject().FirstBelow<Label>(Sweep::All);
  if (!words) return;
  words->SetText(text);
  words->SetColor(color.WithAlpha(0));
  Object& object = words->GetObject();
  const float z = object.Position().z;
  Tween::Move(object, {0, kRise, z},
              {.from = Vector3(0, -kRise, z),
               .seconds = kRiseSeconds,
               .message = "OnTweenPosFinish",
               .listener = GetObject()});
  Tween::Paint(object, color.WithAlpha(1), {.seconds = kAppearSeconds});
}

void FXWarmmingUpLabel::OnTweenPosCenter() {
  if (!words) return;
  Object& object = words->GetObject();
  for (const TweenKind kind : {TweenKind::Position, TweenKind::WidgetColor}) {
    if (const Ref<Tween> running = Tween::Find(object, kind)) running->Destroy();
  }
  After(kRestSeconds, [this] {
    if (!words) return;
    Object& object = words->GetObject();
    const float z = object.Position().z;
    Tween::Move(object, {0, kRise, z},
                {.from = Vector3(0, 0, z),
                 .seconds = kLeaveSeconds,
                 .message = "OnTweenPosFinish",
                 .listener = GetObject()});
    Tween::Paint(object, words->GetColor().WithAlpha(0), {.seconds = kLeaveSeconds});
  });
}

void FXWarmmingUpLabel::OnTweenPosFinish() { GetObject().Destroy(); }

}  // namespace game

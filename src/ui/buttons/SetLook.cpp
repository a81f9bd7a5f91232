#include "ui/buttons/SetLook.h"

#include "engine/input/Pointer.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace game {
namespace {

const Color kPaleWords(0x5f / 255.0f, 0x50 / 255.0f, 0x40 / 255.0f, 1);

/// Keeps how a button's words were authored while they are pale.
struct AuthoredWords final : Component {
  static void DescribeFields(engine::Fields& fields) {
    fields.Put({"words", [](Component&, std::string_view, const FieldPlace&) { return false; },
                [](const Component& from, Component& to, const CopyMap&) {
                  static_cast<AuthoredWords&>(to).color =
                      static_cast<const AuthoredWords&>(from).color;
                  static_cast<AuthoredWords&>(to).gradient =
                      static_cast<const AuthoredWords&>(from).gradient;
                }});
  }
  Color color;
  std::optional<Gradient> gradient;
};

void SetPale(Label& words, bool pale) {
  const Ref<AuthoredWords> known = words.Get<AuthoredWords>();
  if (!pale) {
    if (!known) return;
    words.SetColor(known->color);
    words.SetGradient(known->gradient);
    known->Destroy();
    return;
  }
  if (known) return;
  auto& kept = words.GetObject().Attach<AuthoredWords>();
  kept.color = words.GetColor();
  kept.gradient = words.GetGradient();
  words.SetColor(kPaleWords);
  words.SetGradient({});
}

}  // namespace

void SetLook(Ref<Object> button, const std::string& family, ButtonLook look) {
  if (!button) return;
  const char* const endings[] = {"_n", "_d", "_s"};
  const bool isNormal = look == ButtonLook::Normal;
  const Ref<Sprite> sprite = button->Get<Sprite>();
  if (sprite) sprite->SetSpriteName(family + endings[int(look)]);
  if (const Ref<TapBox> box = button->Get<TapBox>()) box->SetEnabled(isNormal);
  const Ref<Label> words = button->FirstBelow<Label>(Sweep::All);
  if (words) SetPale(*words, !isNormal);
}

}  // namespace game

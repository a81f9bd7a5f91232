#include "ui/dialogs/DialogKeys.h"

#include "engine/input/Input.h"
#include "engine/input/Tell.h"
#include "engine/play/Touchables.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/TextInput.h"

namespace game {
namespace {

constexpr std::string_view kMainButton = "btn_1_n";  // while it can be pressed

bool IsInReach(Object& object) {
  return engine::Touchable{.path = "", .object = object}.Spot().has_value();
}

Ref<Object> MainButton(const Object& dialog) {
  for (const Ref<Sprite>& sprite : dialog.Below<Sprite>()) {
    if (sprite->SpriteName() == kMainButton && IsInReach(sprite->GetObject())) {
      return sprite->GetObject();
    }
  }
  return {};
}

/// Follows the text field on the same object, which lets go of the caret on Enter.
class EnterGoesOn final : public Component, public engine::TextListener {
 public:
  void Typed(const std::string&) override {}
  void Composing(const std::string&) override {}
  void Edited(engine::EditKey key) override {
    // An input method may have needed the key; then the caret is still here.
    if (key != engine::EditKey::Enter || GetObject().Get<TextInput>()->IsSelected()) return;
    if (const Ref<PanelBase> dialog = GetObject().Nearest<PanelBase>()) GoOn(dialog->GetObject());
  }
  Vector3 WritingPlace() const override { return GetObject().WorldPosition(); }

 private:
  void GoOn(const Object& dialog) {
    Input& input = Service<Input>();
    bool isBehind = false;
    for (const Ref<TextInput>& field : dialog.Below<TextInput>()) {
      Object& place = field->GetObject();
      if (isBehind && field->Value().empty() && IsInReach(place)) return input.Select(place);
      if (&place == &GetObject()) isBehind = true;
    }
    const Ref<Object> own = GetObject(), button = MainButton(dialog);
    if (button) engine::TellClick(*button, false);
    if (own && !input.Selected() && IsInReach(*own)) input.Select(own);  // for another try
  }
};

/// Some fields have a use of their own for Enter.
bool IsTakenByField(const Object& field) {
  return std::ranges::count_if(field.Components(), [](const Ref<Component>& one) {
           return dynamic_cast<const engine::TextListener*>(one.Get()) != nullptr;
         }) > 1;
}

}  // namespace

void BeginWriting(const PanelBase& dialog) {
  const auto fields = dialog.GetObject().Below<TextInput>(Sweep::All);
  Ref<TextInput> first;
  for (const Ref<TextInput>& field : fields) {
    Object& place = field->GetObject();
    if (!IsTakenByField(place)) place.Attach<EnterGoesOn>();
    if (!place.IsActiveInTree() || !IsInReach(place)) continue;
    if (!first || (!first->Value().empty() && field->Value().empty())) first = field;
  }
  if (first) Service<Input>().Select(first->GetObject());
}

}  // namespace game

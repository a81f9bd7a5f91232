#include "ui/buttons/EButton.h"

namespace engine {

template <>
struct EnumNames<game::EButton::EButtonState> {
  static constexpr std::string_view names[] = {"Normal", "Disabled"};
};
template <>
struct EnumNames<game::EButton::EButtonClickFunc> {
  static constexpr std::string_view names[] = {"None", "Select", "Toggle"};
};

}  // namespace engine

namespace game {
namespace {

/// A value of one face, under the face's name and its own.
template <class Face, class V>
void AddValue(engine::Fields& fields, std::string name, Face EButton::*face, V Face::*value) {
  fields.Put({std::move(name),
              [=](Component& at, std::string_view text, const FieldPlace& place) {
                Face& changed = static_cast<EButton&>(at).*face;
                if constexpr (!std::is_same_v<V, std::string>) changed.hasWords = true;
                return ReadField(text, place, changed.*value);
              },
              [=](const Component& from, Component& to, const CopyMap&) {
                static_cast<EButton&>(to).*face = static_cast<const EButton&>(from).*face;
              }});
}

}  // namespace

void EButton::DescribeFace(engine::Fields& fields, const std::string& name, Face EButton::*face) {
  AddValue(fields, name + "SN", face, &Face::sprite);
  AddValue(fields, name + "Color", face, &Face::color);
  AddValue(fields, name + "ApplyGradient", face, &Face::applyGradient);
  AddValue(fields, name + "GradientBottom", face, &Face::gradientBottom);
  AddValue(fields, name + "GradientTop", face, &Face::gradientTop);
  AddValue(fields, name + "EffectStyle", face, &Face::effectStyle);
  AddValue(fields, name + "EffectColor", face, &Face::effectColor);
}

void EButton::DescribeFields(engine::Fields& fields) {
  fields.Add("uiSprite", &EButton::uiSprite)
      .Add("uiLabel", &EButton::uiLabel)
      .Add("pixelSnap", &EButton::pixelSnap)
      .Add("enableOnDisabledState", &EButton::enableOnDisabledState)
      .Add("selectable", &EButton::selectable)
      .Add("clickFunc", &EButton::clickFunc)
      .Add("state", &EButton::_state)
      .Add("selected", &EButton::_selected);
  DescribeFace(fields, "normal", &EButton::normal);
  DescribeFace(fields, "disabled", &EButton::disabled);
  DescribeFace(fields, "selNormal", &EButton::selNormal);
  DescribeFace(fields, "selDisabled", &EButton::selDisabled);
}

void EButton::Clicked() {
  if (_state == Disabled || !selectable || clickFunc == None) return;
  SetSelected(clickFunc == Select || !_selected);
}

void EButton::SetState(EButtonState to) {
  if (to == _state) return;
  const EButtonState before = std::exchange(_state, to);
  if (const Ref<TapBox> box = Get<TapBox>()) {
    box->SetEnabled(to == Normal || enableOnDisabledState);
  }
  UpdateView();
  onStateChange.Raise(to, before);
}

void EButton::SetSelected(bool value) {
  if (value == _selected) return;
  SetSelectedWithoutEvent(value);
  onSelectedChange.Raise();
}

void EButton::SetSelectedWithoutEvent(bool value) {
  if (value == _selected) return;
  _selected = value;
  UpdateView();
}

// --- Looks

void EButton::UpdateView() {
  const Face& face =
      _state == Normal ? (_selected ? selNormal : normal) : (_selected ? selDisabled : disabled);
  SetSprite(face.sprite);
  if (face.hasWords && !normal.hasWords) KeepOwnWords();
  if (normal.hasWords) SetLabel(face.hasWords ? face : normal);
}

/// If the skin gives the normal state no look for its words, that state takes the label's own.
void EButton::KeepOwnWords() {
  if (!uiLabel) return;
  normal.hasWords = true;
  normal.color = uiLabel->GetColor();
  const auto& gradient = uiLabel->GetGradient();
  normal.applyGradient = gradient.has_value();
  if (gradient) {
    normal.gradientTop = gradient->top;
    normal.gradientBottom = gradient->bottom;
  }
  normal.effectStyle = uiLabel->Effect();
  normal.effectColor = uiLabel->EffectColor();
}

void EButton::SetSprite(const std::string& name) {
  if (!uiSprite || !uiSprite->GetAtlas() || !uiSprite->GetAtlas()->Has(name)) return;
  uiSprite->SetSpriteName(name);
  // A stretched picture keeps the size that it was stretched to.
  if (pixelSnap && uiSprite->Type() == SpriteType::Simple) uiSprite->MakeNativeSize();
}

void EButton::SetLabel(const Face& face) {
  if (!uiLabel) return;
  uiLabel->SetColor(face.color);
  uiLabel->SetGradient(face.applyGradient
                           ? std::optional(Gradient{face.gradientTop, face.gradientBottom})
                           : std::nullopt);
  uiLabel->SetEffect(face.effectStyle, face.effectColor);
}

}  // namespace game

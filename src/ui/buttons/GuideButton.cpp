#include "ui/buttons/GuideButton.h"

#include "engine/input/Pointer.h"
#include "engine/objects/Engine.h"

namespace game {

void GuideButtons::RegisteBtn(BtnId id, Ref<Object> button) {
  const Ref<Object> before = GetBtn(id);
  if (before && before == button) return;
  if (buttons.contains(int(id))) UnregisteBtn(id);
  if (!button) return;
  buttons[int(id)] = button;
  PointerEvents::Of(*button).frontClick = [this, button] {
    const auto all = buttons;  // one button may stand for several ids
    for (const auto& [number, one] : all) {
      if (one == button) clicked.Raise(BtnId(number));
    }
  };
  registered.Raise(id, *button);
}

void GuideButtons::UnregisteBtn(BtnId id) {
  unregistered.Raise(id);
  const Ref<Object> button = GetBtn(id);
  buttons.erase(int(id));
  const bool hasOtherId =
      std::ranges::any_of(buttons, [&](const auto& one) { return one.second == button; });
  if (button && !hasOtherId) PointerEvents::Of(*button).frontClick = nullptr;
}

Ref<Object> GuideButtons::GetBtn(BtnId id) const {
  const auto found = buttons.find(int(id));
  return found == buttons.end() ? nullptr : found->second;
}

GuideButton::GuideButton(PartOwner* owner, BtnId id, std::string path)
    : PartBase(owner, std::move(path), PartNeed::Required), id(id) {}

GuideButton::~GuideButton() {
  if (!Engine::IsQuitting()) Withdraw();
}

bool GuideButton::Bind() {
  if (path.empty() || std::exchange(bound, true)) return true;
  const Ref<Object> button = FindObject();
  if (!button) LogMissing("button");
  Bind(button);
  return bool(button);
}

void GuideButton::ShowsEntry(int entry) {
  if (path.empty()) return;
  if (entry > 0) return Withdraw();
  bound = false;
  Bind();
}

void GuideButton::Bind(Ref<Object> button) {
  if (!button) return Withdraw();
  isShown = true;
  shown = button;
  GuideButtons::All().RegisteBtn(id, button);
}

void GuideButton::Withdraw() {
  if (!std::exchange(isShown, false)) return;
  const Ref<Object> present = GuideButtons::All().GetBtn(id);
  if (present && present != shown) return;  // another screen has taken the id over
  GuideButtons::All().UnregisteBtn(id);
}

}  // namespace game

#include "ui/buttons/Tabs.h"

namespace game {
namespace {

Ref<Object> FindBelow(const Object& root, const std::string& name) {
  if (const Ref<Object> found = root.Find(name)) return found;
  const auto all = root.Descendants();
  const auto found = std::ranges::find(all, name, [](const auto& one) { return one->Name(); });
  return found == all.end() ? nullptr : *found;
}

}  // namespace

Tabs::Tabs(PartOwner* owner, std::string group, std::vector<std::string> names, TabLook look)
    : PartBase(owner, std::move(group), PartNeed::Required),
      names(std::move(names)),
      look(std::move(look)) {}

bool Tabs::Bind() {
  if (std::exchange(bound, true)) return true;
  const Ref<Object> root = owner->PartRoot();
  bool complete = true;
  for (const std::string& name : names) {
    Tab& tab = tabs.emplace_back();
    const Ref<Object> object = root ? FindBelow(*root, name) : nullptr;
    if (!object) {
      LogMissing(("tab " + name + " of").c_str());
      complete = false;
      continue;
    }
    tab.button = object->GetOrAttach<ERadioButton>();
    tab.words = object->FirstBelow<Label>(Sweep::All);
    if (tab.words) tab.font = tab.words->FontSize();
    if (tab.words) tab.color = tab.words->GetColor();
    if (tab.button->groupName.empty()) tab.button->groupName = path;
    ERadioButton::GroupAdd(tab.button);  // a hidden one has not joined by itself
    Show(tab);
  }
  ERadioButton::AddLisenter(listener, path, [this](ERadioButton& chosen) {
    for (const Tab& tab : tabs) Show(tab);
    const auto found = std::ranges::find(tabs, Ref(chosen), &Tab::button);
    if (found != tabs.end()) selected.Raise(int(found - tabs.begin()));
  });
  return complete;
}

void Tabs::Select(int tab) {
  if (!bound) Bind();
  if (tab < 0 || tab >= Count() || !tabs[size_t(tab)].button) return;
  tabs[size_t(tab)].button->SetSelected(true);
}

int Tabs::Selected() const {
  for (int i = 0; i < Count(); ++i) {
    const Ref<ERadioButton>& button = tabs[size_t(i)].button;
    if (button && button->selected()) return i;
  }
  return -1;
}

void Tabs::Show(const Tab& tab) const {
  if (!tab.button) return;
  const bool on = tab.button->selected();
  Object& object = tab.button->GetObject();
  const auto show = [&](const std::string& child, bool shows) {
    const Ref<Object> found = child.empty() ? nullptr : object.Find(child);
    if (found) found->SetActive(shows);
  };
  show("On", on);
  show("Off", !on);
  show(look.mark, on);

  const Ref<Sprite> sprite = object.Get<Sprite>();
  if (sprite && look.depth != std::array{0, 0}) sprite->SetDepth(look.depth[on]);
  if (!tab.words) return;
  if (look.selectedFont > 0) tab.words->SetFontSize(on ? look.selectedFont : tab.font);
  if (look.selectedColor) tab.words->SetColor(on ? *look.selectedColor : tab.color);
}

}  // namespace game

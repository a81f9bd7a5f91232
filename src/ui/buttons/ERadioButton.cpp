#include "ui/buttons/ERadioButton.h"

#include <unordered_map>

#include "app/log/Debugger.h"
#include "engine/objects/Engine.h"

namespace game {

struct ERadioButton::Group {
  std::vector<Ref<ERadioButton>> buttons;  // in the order in which they joined
  Event<ERadioButton&> selected;
};

/// The groups of all screens, by name.
struct ERadioButton::Groups {
  /// Returns null if no button of that name is left.
  static std::shared_ptr<Group> Find(const std::string& name) {
    auto& all = Service<Groups>().byName;
    const auto found = all.find(name);
    if (found == all.end()) return nullptr;
    std::erase_if(found->second->buttons, [](const Ref<ERadioButton>& button) { return !button; });
    if (!found->second->buttons.empty()) return found->second;
    all.erase(found);
    return nullptr;
  }
  std::unordered_map<std::string, std::shared_ptr<Group>> byName;
};

void ERadioButton::DescribeFields(engine::Fields& fields) {
  EButton::DescribeFields(fields);
  fields.Add("groupName", &ERadioButton::groupName);
}

void ERadioButton::Created() {
  EButton::Created();
  if (!groupName.empty()) GroupAdd(this);
}

void ERadioButton::SetSelected(bool value) {
  if (value == selected()) return;
  value ? GroupSelect(this) : SetSelectedSelf(false);
}

Subscription ERadioButton::AddLisenter(Owner& owner, const std::string& group,
                                       std::function<void(ERadioButton&)> run) {
  if (group.empty()) {
    Debugger::LogWarning("ERadioButton.AddLisenter:参数为null");
    return {};
  }
  const auto found = Groups::Find(group);
  if (!found) {
    Debugger::LogWarning(
        "没有找到该groupName对应的单选按钮,请先实例化RadioButton，再addLisenter。groupName=" +
        group);
    return {};
  }
  return owner.On(found->selected, std::move(run));
}

void ERadioButton::GroupAdd(Ref<ERadioButton> button) {
  if (!button) return Debugger::LogWarning("ERadioButton.GroupAdd:参数为null");
  const std::string& name = button->groupName;
  if (name.empty()) {
    return Debugger::LogWarning("ERadioButton.GroupAdd:ERadioButton.groupName为null");
  }
  auto group = Groups::Find(name);
  if (!group) group = Service<Groups>().byName[name] = std::make_shared<Group>();
  if (std::ranges::find(group->buttons, button) == group->buttons.end()) {
    group->buttons.push_back(button);
  }
}

void ERadioButton::GroupRemove(Ref<ERadioButton> button) {
  if (!button) return Debugger::LogWarning("ERadioButton.GroupRemove:参数为null");
  if (button->groupName.empty()) {
    return Debugger::LogWarning("ERadioButton.GroupRemove:ERadioButton.groupName为null");
  }
  const auto group = Groups::Find(button->groupName);
  if (!group) {
    return Debugger::LogWarning("ERadioButton.GroupRemove:试图从group中remove不存在的btn");
  }
  std::erase(group->buttons, button);
}

void ERadioButton::GroupSelect(Ref<ERadioButton> target) {
  if (!target) return Debugger::LogWarning("ERadioButton.GroupSelect:参数为null");
  const std::string name = target->GetObject().Name();
  if (target->groupName.empty()) {
    return Debugger::LogWarning(
        "ERadioButton.GroupSelect:ERadioButton.groupName为null！target.name:" + name);
  }
  const auto group = Groups::Find(target->groupName);
  if (!group) {
    return Debugger::LogWarning("ERadioButton.GroupSelect:target不在group中！target.name:" + name);
  }
  if (GroupGetSelected(target->groupName) == target) return;
  const auto buttons = group->buttons;  // a handler may open or close a screen
  for (const Ref<ERadioButton>& button : buttons) {
    if (button) button->SetSelectedSelf(button == target);
  }
  if (target) group->selected.Raise(*target);
}

void ERadioButton::GroupSelectRandom(const std::string& name) {
  if (name.empty()) return Debugger::LogWarning("ERadioButton.GroupSelectRandom:参数为null");
  const auto buttons = GetGroup(name);
  if (buttons.empty()) return;
  const int picked = Random().Int(0, std::max(int(buttons.size()) - 2, 0));  // never the last one
  for (size_t i = 0; i < buttons.size(); ++i) {
    if (buttons[i]) buttons[i]->SetSelected(int(i) == picked);
  }
}

Ref<ERadioButton> ERadioButton::GroupGetSelected(const std::string& name) {
  for (const Ref<ERadioButton>& button : GetGroup(name)) {
    if (button->selected()) return button;
  }
  return {};
}

std::vector<Ref<ERadioButton>> ERadioButton::GetGroup(const std::string& name) {
  const auto group = Groups::Find(name);
  return group ? group->buttons : std::vector<Ref<ERadioButton>>();
}

}  // namespace game

#pragma once
#include <array>
#include <optional>

#include "ui/Part.h"
#include "ui/buttons/ERadioButton.h"

namespace game {

/// How the chosen tab of a window differs from the others, beside what its skin says. Children
/// named "On" and "Off" are shown by themselves.
struct TabLook {
  std::array<int, 2> depth{0, 0};  // of the sprite: unchosen, chosen; {0, 0} leaves it as it is
  int selectedFont = 0;            // of the words; 0 = as in the skin
  std::optional<Color> selectedColor = {};
  std::string mark = {};  // a child that only the chosen tab shows
};

/// The tabs of a window: one is chosen, and a choice of another one is news. None is chosen at
/// first, so that the screen hears of its first page like of any other.
///
///     Tabs tabs{this, "PanelArenaBox.rBtn", {"BtnAll", "BtnMe"}, {.depth = {1, 20}}};
///     On(tabs.selected, [this](int tab) { ShowPage(tab); });
///     tabs.Select(0);
class Tabs final : public PartBase {
 public:
  /// The buttons are found by name or path below the owner's skin. Those that are no radio buttons
  /// there become some, in the group of this name.
  Tabs(PartOwner* owner, std::string group, std::vector<std::string> names, TabLook look = {});

  Event<int> selected;

  void Select(int tab);
  int Selected() const;  // -1 before the first choice
  int Count() const { return int(tabs.size()); }
  Object& Button(int tab) { return tabs.at(size_t(tab)).button->GetObject(); }

 private:
  struct Tab {
    Ref<ERadioButton> button;
    Ref<Label> words;
    int font = 0;  // of the words while it is not chosen
    Color color;
  };
  bool Bind() override;
  void Show(const Tab& tab) const;

  const std::vector<std::string> names;
  const TabLook look;
  std::vector<Tab> tabs;
  Owner listener;
};

}  // namespace game

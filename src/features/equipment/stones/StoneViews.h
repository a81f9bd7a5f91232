#pragma once
#include "cards/model/EffectInfoConfig.h"
#include "features/equipment/model/Stones.h"
#include "ui/Toolkit.h"

namespace game {

/// A stone in its frame, and how many of it there are.
struct ItemStone : Row {
  void Show(const StoneInfo& stone);
  void InitData(const StoneStack& stack);

  Part<Sprite> iconBG{this, "bg"};
  Part<Sprite> icon{this, "icon"};
  Part<Label> labelNum{this, "num", Optional};
};

/// A tab for all stones, and one for each affix.
class AffixTabs {
 public:
  AffixTabs(PartOwner* owner, std::string path) : tabs(owner, std::move(path)) {}

  /// Makes the tabs, with the first one chosen.
  void Show(std::function<void()> changed);
  /// Returns 0 for all stones.
  int Affix() const { return curTabIndex > 0 ? listTabs[size_t(curTabIndex - 1)].id : 0; }

 private:
  void Fill(SideItem& tab, int index);

  std::vector<General_stone_affixConfig> listTabs = General_stone_affixInfoList::GetAllAff();
  int curTabIndex = 0;
  std::function<void()> changed;
  Copies<SideItem> tabs;
};

}  // namespace game

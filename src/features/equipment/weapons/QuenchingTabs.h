#pragma once
#include "cards/widgets/CostCell.h"
#include "features/equipment/weapons/WeaponTab.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/buttons/DoubleTap.h"

namespace game {

/// A quenched property, in the colour of its grade.
struct QuenchedLine : Row {
  void Show(const QuenchedValue& property);

  Part<Label> name{this, "name"};
  Part<Label> value{this, "value"};
  Part<Label> cap{this, "cap", Optional};
  Part<Object> lock{this, "lock", Optional};
  Part<Object> lockMark{this, "lock/mark", Optional};
};

/// The properties that quenching has given a weapon; the pane offers the materials of the bag.
class QuenchingTab final : public WeaponTab {
 private:
  struct ItemPropCL : Row {
    Part<Sprite> frame{this, "bg"};
    Part<Sprite> icon{this, "icon"};
    Part<Label> count{this, "num"};
  };

  void Created() override;
  void Draw() override;
  void TogglePane();
  void ListMaterials();

  std::vector<PropModeAndInfo> materials;

  Part<Label> levelNow{this, "LevelNow"};
  Part<Label> levelNext{this, "LevelNext"};
  Part<Label> neededLevel{this, "NeedLv"};
  Part<Label> experience{this, "Exp"};
  Copies<QuenchedLine> properties{this, "Items"};
  Part<Object> btnOpen{this, "btnOpen"};
  Part<Label> openCaption{this, "btnOpen/Label"};
  List<ItemPropCL> wrap{this, "Pane/View/Items", {.perLine = 5}};
};

/// Rolls the values of a weapon's unlocked properties anew; the player takes them or keeps the old.
class WashingTab final : public WeaponTab {
 private:
  void Created() override;
  void Draw() override;
  void Forget() override { locks = {}; }
  std::vector<QuenchedValue> Properties() const;
  void DrawPane();
  void TogglePane();
  void ToggleLock(size_t index);
  int LockCount() const { return int(std::ranges::count(locks, true)); }
  void Wash();

  std::array<bool, 5> locks{};
  DoubleTap tap;  // washing and the choices after it have their buttons in one place

  Copies<QuenchedLine> properties{this, "Items"};
  Part<Object> btnOpen{this, "btnOpen"};
  Part<Label> openCaption{this, "btnOpen/Label"};
  Copies<QuenchedLine> current{this, "Pane/Current"};
  Copies<QuenchedLine> pending{this, "Pane/Pending"};
  Part<Object> washing{this, "Pane/Wash"};
  Part<Object> cost{this, "Pane/Wash/Cost"};
  Part<Object> btnWash{this, "Pane/Wash/btnWash"};
  Part<Object> deciding{this, "Pane/Decide"};
  Part<Object> btnTake{this, "Pane/Decide/btnTake"};
  Part<Object> btnKeep{this, "Pane/Decide/btnKeep"};
};

}  // namespace game

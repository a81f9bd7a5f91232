#pragma once
#include "features/equipment/pieces/ItemNEquip.h"

namespace game {

/// Lets the player tick unworn pieces and take them apart. Optional argument: the `EquipRecords` to
/// offer in place of all unworn ones.
class PanelNewEquipRelase final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelNewEquipRelase,
                                   .skin = "Game/CardLibrary/NewCardEquip/PanelNewEquipRelase",
                                   .maskStyle = BlackAlpha};

 private:
  static constexpr int lieShu = 6;

  void OnInitDone() override;
  void OnShowDone() override;
  bool IsTicked(const EquipRecord& piece) const { return std::ranges::count(hadSelect, piece) > 0; }
  void ClickAll();
  void SetAll(bool value);
  void Preview();

  EquipRecords listModel, hadSelect;
  bool _isAll = false;

  List<ItemNEquip> wrap{this, "panelGrid/uiwrapContent", {.perLine = lieShu}};
  Part<Label> allCaption{this, "panelBG/Foot/BtnAll/Label"};
};

}  // namespace game

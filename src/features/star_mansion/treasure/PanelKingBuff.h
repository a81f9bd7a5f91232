#pragma once
#include "features/star_mansion/model/TreasureTables.h"
#include "ui/Toolkit.h"

namespace game {

struct ItemKingBuff final : Row {
  /// `bought` is the id of the buff that he has; 0 = no buff.
  void Show(const TreasureBuffInfo& buff, int bought);

  Part<Sprite> icon{this, "icon"};
  Part<Label> title{this, "labelTitle"}, content{this, "labelContent"}, price{this, "value"};
  Part<Object> btnAttach{this, "BtnAttach"};
  Part<Object> boughtMark{this, "rewardlabel"};
};

/// Sells one buff for the next fight of the treasure hunt, for supplies.
class PanelKingBuff final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelKingBuff,
                                   .skin = "Game/KingRiches/PanelKingBuff",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void Buy(const TreasureBuffInfo& buff);
  void Bought(const Rescommon_Pb* reply, int buffId);

  List<ItemKingBuff> buffs{this, "PanelScrollView/Child", {.disableDragIfFits = true}};
};

}  // namespace game

#pragma once
#include "features/equipment/pieces/ItemNEquip.h"

namespace game {

/// Lets the player choose the piece to enchant, among those of one general of the line-up or the
/// unworn ones. Argument: the record of the general to begin with.
class PaneEnchantSelectNeq final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PaneEnchantSelectNeq,
                                   .skin = "Game/CardLibrary/NewCardEquip/PaneEnchantSelectNeq",
                                   .maskStyle = BlackAlpha};

  std::function<void(int record)> selectBack;

 private:
  static constexpr int kUnworn = 0;
  struct General : Row {
    Part<Object> card{this, "Card"};
    Part<Object> select{this, "Select"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Choose(int type);
  void ShowPieces();

  CardRecords listCard;
  int currentType = 1;  // a place in the line-up, from 1, or `kUnworn`

  Copies<General> listItem{this, "rightPanel/groupItem"};
  Part<Object> btnOther{this, "rightPanel/BtnOther"};
  Part<Object> noPieces{this, "leftPanel/NoPieces"};
  List<ItemNEquip> wrap{this, "leftPanel/ScrollView/UIwrapContent", {.perLine = 2}};
};

}  // namespace game

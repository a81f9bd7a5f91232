#pragma once
#include "features/equipment/stones/StoneViews.h"

namespace game {

/// Combines stones of one kind into stones of the next level. Optional argument: the bag's record
/// of the stone to begin with.
class PanelStoneCompose final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelStoneCompose,
                                   .skin = "Game/CardLibrary/PanelStoneCompose",
                                   .maskStyle = BlackAlpha};

 private:
  static constexpr int EACH_NUM = 7;

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ListStones();
  void ShowFromTop();
  void Choose(std::optional<StoneStack> stone);
  void SetCount(int count);
  int64_t Price() const;
  void Compose();

  std::vector<StoneStack> showList;
  std::optional<StoneStack> curSelectModel;
  int curNum = 0;
  const int configSetNum = std::max(DBConfig::GetInt("general_stone_make_need"), 1);
  bool onlyShowCanDo = true;

  AffixTabs tabs{this, "panelTab/grid"};
  List<ItemStone> wrap{this, "panelScroll/wrapContent", {.perLine = EACH_NUM}};
  EmptyNote nothing{this, "panelContent", {-150, 0}};
  Part<Object> tick{this, "panelContent/BtnReturn/Tick"};
  Part<Object> curStone{this, "panelContent/RightInfo/itemStone"};
  Part<Label> labelName{this, "panelContent/RightInfo/labelName"};
  Part<Label> labelLv{this, "panelContent/RightInfo/labelLv"};
  Part<Label> labelEffect{this, "panelContent/RightInfo/labelEffect"};
  Part<Label> labelrule{this, "panelContent/RightInfo/labelRule"};
  Part<Label> labelNumber{this, "panelContent/Operation/label_number"};
  Part<Label> labelPay{this, "panelContent/Operation/label_use"};
  Part<Object> btnDel{this, "panelContent/Operation/btn_del"};
  Part<Object> btnAdd{this, "panelContent/Operation/btn_add"};
  Part<Object> btnDo{this, "panelContent/Operation/BtnDo"};
};

}  // namespace game

#pragma once
#include "features/equipment/pieces/ItemNEquip.h"

namespace game {

/// The unworn equipment by slot, beside the equipment tab. It marks what the shown general cannot
/// wear, and what is better than his own.
class PanelNewEquipLib final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelNewEquipLib,
                                   .skin = "Game/CardLibrary/NewCardEquip/PanelNewEquipLib",
                                   .showStyle = LeftToSlide,
                                   .maskStyle = None,
                                   .isCache = true,
                                   .endsWithScene = true};
  static constexpr size_t kPerLine = 5;

 private:
  struct Line : Row {
    Copies<ItemNEquip> pieces{this, "Items"};
    Part<Label> title{this, "Title"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnHideFront() override { whileOpen.Clear(); }
  void InitData();
  void Fill(Line& line, const GroupNeqLib& group);

  int selected = 0;  // the record of the piece whose tip is open
  Listeners whileOpen{this};
  List<Line> wrap{this, "panelGrid/uiwrapContent"};
  EmptyNote nothing{this, "panelBG"};
};

}  // namespace game

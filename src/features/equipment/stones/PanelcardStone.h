#pragma once
#include "features/equipment/stones/StoneViews.h"

namespace game {

/// The stones of the bag, beside the stone tab: a tap sets one. Arguments: the card's record, the
/// slot, and whether that is empty.
class PanelcardStone final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelcardStone,
                                   .skin = "Game/CardLibrary/PanelCardStoneLib",
                                   .showStyle = LeftToSlide,
                                   .maskStyle = None,
                                   .endsWithScene = true};

  std::function<void(const StoneStack&)> onChosen;

 private:
  struct StoneItemInit : ItemStone {
    Part<Label> name{this, "name"};
    Part<Label> level{this, "lv"};
    Part<Label> value{this, "value"};
    Part<Label> rule{this, "rule"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnHideFront() override;
  void ListStones();
  void ShowFromTop();
  void Fill(StoneItemInit& item, const StoneStack& stone);

  int cardID = 0;
  std::vector<StoneStack> stoneList;
  int guideStoneId = 0;  // the record of the first stone that the general can wear
  Ref<StoneItemInit> guideStoneBtn;

  AffixTabs tabs{this, "PanelTab/grid"};
  List<StoneItemInit> wrap{this, "panelGrid/grid", {.perLine = 2}};
  EmptyNote noStones{this, "panelBG"};
  GuideButton guideStone{this, BtnId::SceneCardInfo_StoneProp};
};

}  // namespace game

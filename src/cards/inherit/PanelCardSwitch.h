#pragma once
#include "cards/inherit/InheritSide.h"

namespace game {

/// Passes one general's growth on to another: shows both now and afterwards, and the price.
/// Argument 0: the first card.
class PanelCardSwitch final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCardSwitch,
                                   .skin = "Game/CardLibrary/PanelCardSwitch",
                                   .maskStyle = BlackAlpha};

 private:
  /// What the server has said about a pair of cards.
  struct Preview {
    CardRecord modelRight;
    CardStanding leftSw, rightSw;
    int general_return = 0, coins = 0;
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  void PickHeir();
  void SelectBack(const CardRecord& heir);
  void TakePreview(const CardRecord& heir, const Resginheritinfo_Pb& reply);
  void InitNeed();
  void Inherit();
  void Finish(const Preview& done);

  CardRecord modelLeft;
  int lastAsked = 0;  // the record of the heir whose preview counts
  std::optional<Preview> preview;

  Part<Object> leftGroup{this, "LeftGroup"};
  Part<Object> rightGroup{this, "RightGroup"};
  Ref<InheritSide> left, right;
  Part<Object> btnSelect{this, "RightGroup/HeadAdd"};
  Parts<Label> prices{this, "LabelNeed/pay{0}/Price", 1, 2};  // souls, coins
  Parts<Object> placeholders{this, "LabelNeed/pay{0}/Unknown", 1, 2};
  Part<Object> btnDo{this, "BtnDo"};
};

}  // namespace game

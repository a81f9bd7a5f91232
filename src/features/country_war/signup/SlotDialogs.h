#pragma once
#include "engine/widgets/PictureWidget.h"
#include "net/messages/CountryWar.pb.h"
#include "ui/Toolkit.h"

namespace game {

/// Who has joined a slot, and the button to join it. Arguments: the slot, the one joined before.
class PanelCWIntegralAdd final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCWIntegralAdd,
                                   .skin = "Game/CampWar/PanelCWIntegralAdd",
                                   .maskStyle = BlackAlpha};

  Event<int, int> addFinish;  // the slot joined and the one left

 private:
  struct PlayerRow : Row {
    Part<Label> name{this, "NameLabel"};
    Part<Label> level{this, "Integral"};
    Part<Label> score{this, "Score"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowPlayers(const Rescwgetgamesuser_Pb& reply);
  void AskToJoin();
  void Join();

  int curWar = 0, myWar = 0;

  Part<Label> title{this, "PanelContent/LabelTitle"};
  Part<PictureWidget> picture{this, "PanelContent/View/Picture"};
  Part<Object> nobody{this, "PanelContent/LabelTip"};
  Part<Object> headings{this, "PanelContent/TranLabel"};
  Part<Object> btnEnter{this, "PanelContent/BtnEnter"};
  List<PlayerRow> players{this, "PanelMove/Warp"};
};

/// Asks whether the player wants to watch a war. Arguments: the theater, the slot.
class PanelCWLook final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCWLook,
                                   .skin = "Game/CampWar/PanelCWLook",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Label> question{this, "LabelText"};
  Part<Label> slot{this, "game"};
  Part<PictureWidget> picture{this, "Picture"};
};

/// How all wars of a theater have ended. Argument: the theater.
class PanelWarZoneResult final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelWarZoneResult,
                                   .skin = "Game/CampWar/PanelWarZoneEnd",
                                   .maskStyle = BlackAlpha};

 private:
  struct SlotRow : Row {
    void ShowSide(bool isLeft, const Cwtresult& result);

    Part<Label> name{this, "Name"};
    Part<PictureWidget> leftIcon{this, "LeftIcon"}, rightIcon{this, "RightIcon"};
    Part<Label> leftValue{this, "LeftValue"}, rightValue{this, "RightValue"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Show(const Rescwgettheaterresult_Pb& reply);

  Part<Label> leftName{this, "LeftName"}, rightName{this, "RightName"};
  Part<Label> leftScore{this, "LeftScore"}, rightScore{this, "RightScore"};
  Part<Object> win{this, "Top/Win"}, fail{this, "Top/Fail"}, draw{this, "Top/Draw"};
};

}  // namespace game

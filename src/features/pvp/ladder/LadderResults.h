#pragma once
#include "app/text/UnitTexts.h"
#include "battle/screens/BattleDialog.h"
#include "battle/screens/results/SettlementPanel.h"
#include "engine/widgets/PictureWidget.h"
#include "features/pvp/PvpScreens.h"
#include "ui/items/ItemStrip.h"

// How a fight on the ladder has ended, and what that means for the player's tier.

namespace game {

inline constexpr TextId<1> kPromotionTo{4050};

/// A won fight; it credits the honor among the spoils. Arguments: the credit, its change, the
/// `Items`.
class PanelBestKingWarWin final : public SettlementPanel {
 public:
  static constexpr DialogSpec spec =
      OverBattle(PanelName::PanelBestKingWarWin, "Game/BestKing/PanelChallengeWin",
                 CenterScaleBigNomal, false);

  std::function<void()> clickCallback;  // called when the player leaves

 private:
  void OnInitDone() override;
  void Settle(Player& battle, const Args& args) override;

  Part<Label> credit{this, "PanelContent/InfoSprite/Interal"};
  Part<Label> change{this, "PanelContent/InfoSprite/Change"};
  ItemStrip gItemCommonview{
      this, "PanelContent/InfoSprite/Rewards", {.perLine = 5, .pivot = Pivot::Center}};
};

/// A lost fight. Arguments: the credit and its change.
class PanelBestKingWarFail final : public PanelBase {
 public:
  static constexpr DialogSpec spec =
      OverBattle(PanelName::PanelBestKingWarFail, "Game/BestKing/PanelChallengeFail",
                 CenterScaleBigNomal, false);

  std::function<void()> clickCallback;  // called when the player leaves

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Label> credit{this, "PanelContent/Failure/Interal"};
  Part<Label> change{this, "PanelContent/Failure/Change"};
};

/// Tells that the challenge for the next tier has opened.
class PanelBestKingOpenNewLv final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBestKingOpenNewLv, "Game/BestKing/PanelShowDes");

 private:
  void OnInitDone() override { CloseOn("BtnOk"); }
  void OnSetArgs(const Args& args) override;

  Part<Label> label{this, "Label"};
};

/// The challenge is passed. Argument 0: the new tier.
class PanelBestKingRiseSuccess final : public PanelBase {
 public:
  static constexpr DialogSpec spec = OverBattle(PanelName::PanelBestKingRiseSuccess,
                                                "Game/BestKing/PanelRiseSuccess", Nomal, false);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Label> lvNameLabel{this, "LvName"};
  Part<PictureWidget> lvIcon{this, "Icon"};
};

/// The challenge is lost. Arguments: the credit and its change.
class PanelBestKingRiseFail final : public PanelBase {
 public:
  static constexpr DialogSpec spec =
      OverBattle(PanelName::PanelBestKingRiseFail, "Game/BestKing/PanelRiseFail", Nomal, false);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Label> credit{this, "PanelContent/Failure/Integral"};
  Part<Label> change{this, "PanelContent/Failure/Change"};
};

/// Adds the honor among some rewards to the player's. No message of the server does that.
void CreditHonor(const Items& rewards);

}  // namespace game

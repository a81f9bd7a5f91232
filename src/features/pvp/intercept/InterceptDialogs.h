#pragma once
#include "battle/screens/results/SettlementPanel.h"
#include "engine/widgets/PictureWidget.h"
#include "features/pvp/escort/EscortWidgets.h"

// The dialogs from the tap on a carriage to the end of the ambush.

namespace game {

/// A carriage on the road: whose it is, what it holds, and whether it may be robbed. Arguments: its
/// `HorseData`, and whether it is the player's own.
class PanelInterceptPlayerInfo final : public PvpDialog {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelInterceptPlayerInfo,
                                   .skin = "Game/Escort/PanelInterceptPlayerInfo",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha,
                                   .isCache = true,
                                   .endsWithScene = true};

  std::function<void(const std::string& uid)> startIntercept;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnHideFront() override { startIntercept = {}; }
  void OnSecondUpdate() override;

  void ShowNpc();
  void Show(const Resinterceptinfo_Pb& carriage, const std::string& mostRobberies);
  void Intercept();

  HorseData horseData;
  // What the server has told of a player's carriage; until then, what the road shows.
  int robberies = 0, endTime = 0;
  int attackCdTime = 0;  // until when it is protected

  Part<Object> labels{this, "Labels"};
  EscortPortrait portrait{this, "Labels/Txbg"};
  Part<Label> LblName{this, "Labels/name"};
  Part<Label> LblLv{this, "Labels/UserLv"};
  Part<Label> LblEscortLv{this, "Labels/EscortLv"};
  Part<Label> LblHorse{this, "Labels/style"};
  Part<PictureWidget> picture{this, "Labels/Carriage"};
  Part<Label> LblSupplyNum{this, "Labels/ResNum"};
  Part<Label> LblInterceptTimes{this, "Labels/InterceptTimes"};
  Part<Label> LblTime{this, "Labels/Time"};
  Part<Label> LblInterceptNum{this, "Labels/InterceptNum"};
  Part<Label> lblHelpName{this, "Labels/HelpName"};
  ItemStrip list{this, "Labels/List", {.scale = 0.8f, .perLine = 5, .pivot = Pivot::Center}};
  Part<Object> cdLbl{this, "CD"};
  Part<Label> lblCDTime{this, "CD/Time"};
  Part<Object> btn{this, "Btn"};
};

/// Offers to end the rest between two ambushes for gold.
class PanelInterceptCD final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelInterceptCD, "Game/Escort/PanelInterceptCD", CenterScaleBigNomal);

  /// The price of so many seconds, in gold.
  static int Carry_clear_intercept_time(float seconds) {
    return ToInt32(std::ceil(seconds * 25 / 30720));
  }

 private:
  void OnInitDone() override;
  void OnSecondUpdate() override;

  Part<Label> lblNum{this, "num"};
};

/// A carriage has been robbed; the loot shows once the server has answered.
class PanelInterceptSuccess final : public SettlementPanel {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelInterceptSuccess,
                                   .skin = "Game/Escort/PanelResultInterceptSucc",
                                   .layerType = LayerType::PanelUpperPlayer,
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

  std::function<void()> CloseCallback;

 private:
  void OnInitDone() override;
  void Settle(Player& battle, const Args& args) override;

  Part<Label> lblNum{this, "PanelContent/Info/Num"};
  ItemStrip rewardList{this, "PanelContent/Info/RewardList", kEscortGrid};
};

/// An ambush has failed, or has been given up.
class PanelInterceptFail final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelInterceptFail,
                                   .skin = "Game/Escort/PanelResultInterceptFail",
                                   .layerType = LayerType::PanelUpperPlayer,
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

  std::function<void()> CloseCallback;

 private:
  void OnInitDone() override;
};

}  // namespace game

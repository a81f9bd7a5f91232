#pragma once
// The rankings by the gold that is bought, and spent, during an event.
#include "features/rewards/model/EventValues.h"
#include "features/rewards/widgets/RewardPage.h"
#include "features/shared/players/RankMark.h"

namespace game {

/// A page with the rewards and the holders of the first three ranks.
class GoldRankingPage : public RewardPage {
 protected:
  struct RankReward : Row {
    Part<Label> name{this, "name"};
    ItemStrip rewards{this, "Rewards", {.scale = 0.8f, .perLine = 3, .pivot = Pivot::Center}};
  };

  /// Shows the event's rewards and its period.
  void ShowEvent(const ActivityView& event, std::string_view dash);
  /// Gold counts until a day before the event's end.
  static UnixSeconds Closing(const ActivityView& event);
  /// Returns null if nobody holds the rank.
  static const Aprtop3* HolderOf(int rank, const Resaggetpayrank_Pb& reply);

  Copies<RankReward> rankRewards{this, "PanelContent/Slots"};
  Part<Label> payValue{this, "Banner/Total/totalValue"};
};

class PanelPayRank final : public GoldRankingPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelPayRank, "Game/Activity/PanelPayRank");

 private:
  struct TopRow : Row {
    Part<Label> name{this, "Name"};
    Part<Label> num{this, "Value"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowRanks(const Resaggetpayrank_Pb& reply);

  Part<Object> btnPay{this, "Banner/BtnPay"};
  Part<Object> btnRank{this, "Banner/BtnRank"};
  Part<Object> panelRank{this, "PanelRank"};
  Part<Object> panelRankBG{this, "PanelRank/Texture"};
  Copies<TopRow> itemRanks{this, "PanelRank/Items"};
  Part<Label> myRank{this, "PanelRank/Own/Index"};
  Part<Label> myName{this, "PanelRank/Own/Name"};
};

class PanelConsumeRankMain final : public GoldRankingPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelConsumeRankMain, "Game/Activity/PanelConsumeRankMain");

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args&) override;

  std::string rank = "0", cNum = "0";
};

/// The whole ranking by spending. Arguments: the player's rank and his spending, as texts.
class PanelConsumeRank final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelConsumeRank,
                                   .skin = "Game/Activity/PanelConsumeRank",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  struct ItemConsumeRank : Row {
    RankMark mark{this, "Medal", "Index", "Bg"};
    Part<Label> name{this, "Name"};
    Part<Label> num{this, "Value"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Label> myRank{this, "Own/Index"};
  Part<Label> myName{this, "Own/Name"};
  Part<Label> myNum{this, "Own/Value"};
  List<ItemConsumeRank> places{this, "List/Items"};
};

/// What each band of ranks wins by spending.
class PanelConsumeResward final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelConsumeResward,
                                   .skin = "Game/Activity/PanelConsumeResward",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  struct ItemConsumeResward : Row {
    RankMark mark{this, "TopSprite", "TxtRank"};
    ItemStrip itemView{this, "Rewards", {.scale = 0.74f, .perLine = 0}};
  };

  void OnInitDone() override;

  List<ItemConsumeResward> bands{this, "List/Items"};
};

}  // namespace game

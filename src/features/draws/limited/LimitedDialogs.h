#pragma once
#include "features/shared/players/RankMark.h"
#include "ui/items/ItemStrip.h"

namespace game {

inline constexpr TextId<1> kTakesPoints{4422};

/// Returns the player's place in the limited draw, or that he has too few points for one.
std::string LimitedRankText(int rank, int points, int leastPoints);
Reqsportsrank_Pb LimitedRankingPage(int rows);

/// The whole ranking of the limited draw. Arguments: the player's rank and points, the points that
/// a place takes.
class PanelTimeLimitedRankingList final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelTimeLimitedRankingList,
                                   .skin = "Game/TimeLimited/PanelTimeLimitedRankingList",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  struct Place : Row {
    RankMark rank{this, "Medal", "Index"};
    Part<Label> name{this, "Name"};
    Part<Label> points{this, "Value"};
  };

  void OnInitDone() override {
    OnButton("BtnClose", [this] { Close(); });
  }
  void OnSetArgs(const Args& args) override;

  Part<Label> labelMyRank{this, "Own/Index"};
  Part<Label> labelMyName{this, "Own/Name"};
  Part<Label> labelMyNum{this, "Own/Value"};
  List<Place> wrap{this, "List/Items"};
};

/// What the ranks of the limited draw earn. Arguments: the `RankRewardInfo`s, the points that a
/// place takes.
class PanelTimeLimitedRankingListReward final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelTimeLimitedRankingListReward,
                                   .skin = "Game/TimeLimited/PanelTimeLimitedRankingListReward",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  struct ItemTimelimitedSpiritReward : Row {
    RankMark rank{this, "IcoRank", "TxtRank"};
    ItemStrip rewards{this, "Grid", {.scale = 0.9f, .perLine = 0, .showName = true}};
  };

  void OnInitDone() override {
    OnButton("BtnClose", [this] { Close(); });
  }
  void OnSetArgs(const Args& args) override;

  Part<Label> labelTips{this, "LabelTips"};
  List<ItemTimelimitedSpiritReward> wrap{this, "ScrollView/Child"};
};

/// The rules of the limited draw. Argument: the text.
class PanelDescriptionTime final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelDescriptionTime,
                                   .skin = "Game/TimeLimited/PanelDescriptionTime",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override {
    OnButton("BtnClose", [this] { Close(); });
  }
  void OnSetArgs(const Args& args) override;

  Part<Label> Description{this, "GroupLabel/Input/Content"};
};

}  // namespace game

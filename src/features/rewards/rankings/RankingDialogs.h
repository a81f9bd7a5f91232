#pragma once
// The two dialogs of a ranking of the opening week. Argument 0: the `OpeningRanking::Kind`.
#include "features/rewards/rankings/OpeningRanking.h"
#include "features/shared/players/RankMark.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The ranking itself, and the player's place in it.
class PanelScoreTopRanking final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelScoreTopRanking,
                                   .skin = "Game/Reward/PanelScoreTopRanking",
                                   .maskStyle = BlackAlpha};

  std::function<void()> onClosePanel;

 private:
  struct PlaceRow : Row {
    void ShowPlace(int rank, const std::string& who);

    RankMark mark{this, "Medal", "Index", "Bg"};
    RankedFace face{this, "Face"};
    Part<Label> name{this, "Name"};
    Part<Label> level{this, "CorpName"};
    Part<Label> value{this, "Value"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnDestroyDone() override;
  void ShowPlayers(const Resascorpsscoreten_Pb& reply);
  void ShowGuilds(const Resasunionscore_Pb& reply);
  void ShowPlaces(const auto& entries, auto fill);

  Part<Label> nameColumn{this, "Columns/Name"};
  Part<Label> levelColumn{this, "Columns/CorpName"};
  Part<Label> valueColumn{this, "Columns/Value"};
  Part<Label> rankCaption{this, "Mine/rank"};
  Part<Label> rankLabel{this, "Mine/rankLabel"};
  Part<Label> valueCaption{this, "Mine/value"};
  Part<Label> valueLabel{this, "Mine/valueLabel"};
  List<PlaceRow> places{this, "List/Items"};
  EmptyNote nobody{this, "Columns", {0, -200}};
};

/// What each band of ranks wins.
class PanelScoreTopRankReward final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelScoreTopRankReward,
                                   .skin = "Game/Reward/PanelScoreTopRankReward",
                                   .layerType = LayerType::PanelUpperPlayer,
                                   .maskStyle = BlackAlpha};

  std::function<void()> onClosePanel;

 private:
  struct BracketRow : Row {
    RankMark mark{this, "TopSprite", "TxtRank"};
    ItemStrip first{this, "Rewards", {.scale = 0.74f, .perLine = 0}};
    ItemStrip second{this, "MemberRewards", {.scale = 0.74f, .perLine = 0}};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnDestroyDone() override;

  Part<Label> labelTip{this, "PanelMenu/Labeltip"};
  Part<Object> unionTip{this, "PanelMenu/Uniontip"};
  List<BracketRow> brackets{this, "List/Items"};
  EmptyNote nothing{this, "PanelMenu", {0, -200}};
};

}  // namespace game

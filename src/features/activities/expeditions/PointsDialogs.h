#pragma once
#include "features/activities/model/Expeditions.h"
#include "features/shared/events/ActivityView.h"
#include "features/shared/events/ClaimButton.h"
#include "features/shared/players/RankMark.h"
#include "ui/generals/CommonHead.h"

// The three small lists of an event's chapter. The first argument of each is the chapter's id.
namespace game {

class PointsDialog : public PanelBase {
 protected:
  static constexpr DialogSpec Spec(PanelName name, const char* skin) {
    return {.panelSign = name, .skin = skin, .maskStyle = BlackAlpha};
  }

  void OnInitSkinDone() override {
    OnButton("BtnClose", [this] { Close(); });
  }

  EmptyNote emptyNote{this, "PanelMenu", {0, 60}};
};

/// The ranking by points. Second argument: 1 for that of the event before.
class PanelActivityTop final : public PointsDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelActivityTop, "Game/Activity/PanelActivityTop");

 private:
  struct Place : Row {
    RankMark rank{this, "Medal", "Index", "Bg"};
    Part<Object> head{this, "Head"};
    Part<Label> name{this, "Name"}, points{this, "Value"};
  };

  void OnSetArgs(const Args& args) override;

  Part<Label> title{this, "Title/Label"};
  List<Place> places{this, "List/Items"};
};

/// The rewards for points, claimed in order. Further arguments: the points up to which they have
/// been claimed, and the player's points.
class PanelActivityJiFenReward final : public PointsDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelActivityJiFenReward, "Game/Activity/PanelActivityJiFenReward");

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowSteps(int use_num, int points);
  void Claim();

  ActivityView event{ActivityId::Expedition};
  bool hasClaim = false;
  List<ClaimRow> steps{this, "PanelMove/Items"};
};

/// What the ranks earn.
class PanelActivityRankReward final : public PointsDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelActivityRankReward, "Game/Activity/PanelActivityRankReward");

 private:
  struct Band : Row {
    RankMark ranks{this, "Medal", "RankLabel"};
    ItemStrip rewards{this, "List", {.scale = 0.8f, .perLine = 0}};
  };

  void OnSetArgs(const Args& args) override;

  List<Band> bands{this, "PanelMove/Items"};
};

}  // namespace game

#pragma once
#include "engine/widgets/scrolling/ScrollView.h"
#include "features/campaign/CampaignDialog.h"
#include "features/campaign/widgets/DraggingStrip.h"

namespace game {

/// What sweeps have brought: one row after another, then the sum. Their experience and souls are
/// credited when it opens. Argument: the items of each sweep, a `std::vector<Items>`.
class PanelRaidsClearing final : public PanelBase {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(PanelName::PanelRaidsClearing, "Game/Pve/PanelRaidsClearing");

 private:
  struct SweepRow : Row {
    Part<Label> title{this, "TitleLabel"};
    DraggingStrip items{this, "scrollview", {.scale = 0.8f, .perLine = 0}};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void CreditSweeps();
  void ShowMove(size_t count);

  std::vector<Items> mRaidlist;
  bool fastEnd = false, credited = false;
  Call next;

  Part<Object> back{this, "PanelBack/Sprite"};
  Part<ScrollView> view{this, "PanelMove"};
  Copies<SweepRow> rows{this, "PanelMove/Items"};
  DraggingStrip total{this, "PanelMoveAll/Items", {.scale = 0.8f, .perLine = 0}};
};

}  // namespace game

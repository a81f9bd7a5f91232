#pragma once
#include "features/campaign/elite/EliteMode.h"
#include "features/campaign/map/PanelSelectPart.h"
#include "features/campaign/model/StageInfo.h"

namespace game {

/// The four parts of the elite or the hell campaign, with what the closed ones ask for.
class EliteSelection : public PanelBase {
 protected:
  explicit EliteSelection(const EliteMode& mode) : mode(mode) {}

 private:
  /// A choice that is under way cannot be left: the scene behind still shows another part.
  void Close() override {
    if (!hasChosen) PanelBase::Close();
  }

  struct Tile : PartView {
    Part<Object> closed{this, "Unlock"}, open{this, "Locking"};
    Part<Label> needPart{this, "Unlock/needTxt"}, needLevel{this, "Unlock/lvTxt"};
    Part<Label> level{this, "Locking/lvTxt"}, stars{this, "Locking/startTxt"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override;
  void ShowTile(Tile& tile, const ElitePartInfo& part);
  void Enter();

  const EliteMode& mode;
  bool hasChosen = false;
  Copies<Tile> tiles{this, "PanelScrollView/grid"};
};

class PanelSelectPartElites final : public EliteSelection {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(kEliteMode.selection, "Game/PveElites/PanelSelectPartElites");
  PanelSelectPartElites() : EliteSelection(kEliteMode) {}
};

class PanelSelectPartHell final : public EliteSelection {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(kHellMode.selection, "Game/PveHell/PanelSelectPartHell");
  PanelSelectPartHell() : EliteSelection(kHellMode) {}
};

}  // namespace game

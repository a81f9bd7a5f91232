#pragma once
#include "features/campaign/CampaignDialog.h"
#include "features/campaign/widgets/PaintedPlace.h"

namespace game {

/// A part as a hanging scroll.
struct PartView : Row {
  void Show(const std::string& pic, const std::string& title, const std::string& story) {
    picture.Show("ImgPart/" + pic);
    name->SetText(title);
    textDesc->SetText(story);
  }

  PaintedPlace picture{this, "Picture"};
  Part<Label> name{this, "Name"}, textDesc{this, "textDesc"};
};

/// The open parts of the normal campaign, to choose one.
class PanelSelectPart final : public PanelBase {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(PanelName::PanelSelectPart, "Game/Pve/PanelSelectPart");

 private:
  void OnSetArgs(const Args&) override;
  void Choose(int partId);

  Copies<PartView> tiles{this, "PanelScrollView/grid"};
};

}  // namespace game

/*
 * Declares a common base for star box dialogs and four concrete panels. The base holds the list,
 * the claim state and the record; a panel adds only its name and skin, the request to send and,
 * for two of them, a guide button. The reply to listen for is derived from the request, so a panel
 * needs no handler of its own.
 */
#pragma once
#include "features/campaign/CampaignDialog.h"
#include "features/campaign/Requests.h"
#include "features/campaign/boxes/ItemStarReward.h"
#include "features/campaign/model/Outlines.h"

namespace game {

/// The star boxes of a chapter. A tap claims every box up to that one; the scene behind shows what
/// they held. Arguments: the chapter's boxes, and the player's `ChapterRecord`, shared.
class StarBoxes : public PanelBase {
 protected:
  // Without a firstButton, guideFirst stays empty and no row is bound to a guide.
  StarBoxes(BoxRequest request, std::optional<BtnId> firstButton);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void InitItemData(ItemStarReward& row, const ChapterReward& box);
  Routine OpenBoxIEnum(int index);

  const BoxRequest request;
  std::vector<ChapterReward> boxes;
  // Not null once the arguments are set: a missing record is replaced by an empty one. Claims
  // write use_num here, where the opener sees it.
  std::shared_ptr<ChapterRecord> chapterData;
  bool isClaiming = false;
  // Requests sent but not yet answered; a tap claims nothing until this is back at 0.
  int unanswered = 0;

  List<ItemStarReward> wrap{this, "ItemView/Items"};
  std::optional<GuideButton> guideFirst;
  // The row that shows index 0 and carries the guide, or null.
  Ref<ItemStarReward> guideItem;
};

class PanelStarReward final : public StarBoxes {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(PanelName::PanelStarReward, "Game/Pve/PanelStarReward");
  PanelStarReward() : StarBoxes(Msg::Reqchapterreward_Pb, BtnId::PanelStarReward_First) {}
};

class PanelStarElitesReward final : public StarBoxes {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(PanelName::PanelStarElitesReward, "Game/PveElites/PanelStarElitesReward");
  PanelStarElitesReward() : StarBoxes(Msg::reqgetchapterreward, {}) {}
};

class PanelStarHellReward final : public StarBoxes {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(PanelName::PanelStarHellReward, "Game/PveHell/PanelStarHellReward");
  PanelStarHellReward() : StarBoxes(Msg::reqgetchapterreward, {}) {}
};

class PanelBiographyReward final : public StarBoxes {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(PanelName::PanelBiographyReward, "Game/Biography/PanelBiographyReward");
  PanelBiographyReward() : StarBoxes(Msg::Reqchapterreward_Pb, BtnId::PanelBiographyReward_First) {}
};

}  // namespace game

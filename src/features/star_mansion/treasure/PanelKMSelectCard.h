#pragma once
#include "cards/picker/PanelCardSelector.h"

namespace game {

/// The picker of the treasure hunt: it shows each card's wounds, and the fallen cannot be chosen.
class PanelKMSelectCard final : public PanelCardSelector {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelKMSelectCard,
                                   .skin = "Game/KingRiches/PanelKMSelectCard",
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false,
                                   .endsWithScene = true};

  /// Opens it over a battle's line-up, for all owned cards.
  static void Pick(const std::vector<int>& members,
                   std::function<void(const std::vector<int>&)> chosen);

 private:
  void Sort(CardRecords& cards, GROUP_TYPE grouping) const override;
  bool IsOut(const CardModel& card) const override;
  void Dress(CardItem& tile, const CardModel& card) const override;
  static int atk_num();
};

}  // namespace game

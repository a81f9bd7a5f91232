#pragma once
#include "features/draws/reveal/CardReveals.h"

namespace game {

/// Asks for a limited draw, or warns that the player lacks the gold. Without a price it is the free
/// one.
void SendLimitedDraw(ServerLink& server, bool isTen, std::optional<int> gold);

/// Reveals a single limited draw. Arguments: the reward, the gold that another draw costs.
class PanelTimeLimitedCard final : public TurningReveal {
 public:
  static constexpr DialogSpec spec =
      RevealSpec(PanelName::PanelTimeLimitedCard, "Game/TimeLimited/PanelTimeLimitedCard",
                 CenterScaleBigNomal);

 private:
  void OnSetArgs(const Args& args) override {
    ShowAgainPrice({ItemType::Gold, 0, args.Int(1)}, false);
  }
  void OnShowDone() override { ShowCardOne(args().Value<ItemData>(0)); }
  void DrawAgain() override { SendLimitedDraw(server, false, args().Int(1)); }
};

/// Reveals a tenfold limited draw. Arguments: the rewards, the gold that another ten cost.
class PanelTimeLimitedCardTen final : public DealingReveal {
 public:
  static constexpr DialogSpec spec = RevealSpec(PanelName::PanelTimeLimitedCardTen,
                                                "Game/TimeLimited/PanelTimeLimitedCardTen", Nomal);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void DrawAgain() override { SendLimitedDraw(server, true, args().Int(1)); }
};

}  // namespace game

#pragma once
#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// The three privilege cards: each is bought for money, and pays once a day while it runs.
class PanelWelfareCard final : public RewardPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelWelfareCard, "Game/Reward/PanelWelfareCard");

  void ReflashCardTime() { server.Send(Msg::Requserprivilege_Pb); }

 private:
  struct Card {
    Card(PartOwner* page, int id);
    void Show(int expiry, int lastClaim);
    Items Reward() const;

    const int id;  // its days; 999 is for good
    bool isRunning = false;
    bool isTake = false;  // today's reward waits

    Part<Object> area, button, take;
    Part<Label> label, timeLeft, price;
    ItemStrip rewards;
  };

  void OnInitDone() override;
  void OnShowDone() override { ReflashCardTime(); }
  void ShowCards(const Resuserprivilege_Pb& state);
  void ClickCard(const Card& card);
  void Claim(const Card& card);

  Card day7{this, 7}, day30{this, 30}, day999{this, 999};
};

}  // namespace game

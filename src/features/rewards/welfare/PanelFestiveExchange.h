#pragma once
#include "features/rewards/model/EventValues.h"
#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// Trades the tokens of a festival for rewards, each so many times.
class PanelFestiveExchange final : public RewardPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelFestiveExchange, "Game/Reward/PanelFestiveExchange");

 private:
  struct ItemFestiveExchange : Row {
    ItemStrip costs{this, "Costs", {.scale = 0.8f, .perLine = 0, .style = kWithStock}};
    Part<Object> deng{this, "deng"};
    ItemStrip gain{this, "deng/Gain", {.scale = 0.9f, .perLine = 0}};
    Part<Label> allnum{this, "allnum"};
    Part<Object> btnGet{this, "BtnGet"};
  };

  static constexpr auto kWithStock = ItemGridOptions::IconAddUnderNumber;

  void OnInitDone() override;
  void AskForTrades();
  void Fill(ItemFestiveExchange& row, const FestiveExchangeInfo& offer);
  void Trade(const FestiveExchangeInfo& traded);

  ActivityView activity{ActivityId::IdFestiveExchange};
  std::vector<FestiveExchangeInfo> list = FestiveExchangeInfo::AllOf(activity.Value());

  Part<Label> namedesc{this, "Banner/Title"};
  List<ItemFestiveExchange> rows{this, "List/Items"};
};

}  // namespace game

#pragma once
#include "features/rewards/widgets/Claiming.h"
#include "features/shared/events/ActivityView.h"
#include "features/shared/events/ClaimButton.h"
#include "features/shared/events/HubPage.h"

namespace game {

/// A page of one of the hubs.
class RewardPage : public HubPage {
 protected:
  /// Counts down in the banner, then says that the offer has ended.
  void CountDownTo(UnixSeconds end, std::function<void()> ended = {});
  /// The same to an event's end, which is then marked as over for all screens.
  void CountDownTo(const ActivityView& event);
  /// Runs `ask` when the day turns. If the offer ended with it while a claim still waited, the
  /// player hears where that has gone.
  void AskEachDay(std::function<void()> ask);

  std::optional<UnixSeconds> closing;  // the end of the offer, if it has one
  bool hasClaim = false;

  Part<Label> content{this, "Banner/Content"};
  Part<Label> time{this, "Banner/Time/Label", Optional};

 private:
  Countdown timeLeft{this};
};

/// One row of a `ClaimsPage`.
struct ClaimTier {
  int key = 0;  // what its claim names
  std::string title;
  Items reward;
  ClaimState state = ClaimState::Locked;
  std::optional<std::string> waiting = {};  // stands in place of the pale button
  bool isMissed = false;                    // those words are red
  std::string note = {};                    // stands beside the button
};

/// A page that is a list of claims. Its red dot is lit by the claimable rows that are in sight.
class ClaimsPage : public RewardPage {
 protected:
  virtual Hint Dot() const = 0;
  virtual std::vector<ClaimTier> Tiers() const = 0;
  virtual void Claim(const ClaimTier& tier) = 0;

  /// Draws the rows anew, and brings the first claimable one into sight.
  void ShowTiers();

  static bool Lists(const std::vector<int>& keys, int key) {
    return std::ranges::count(keys, key) > 0;
  }

 private:
  struct TierRow : ClaimRow {
    Part<Object> paleButton{this, "Locked"};
    Part<Label> labelStatus{this, "labelStatus"};
    Part<Label> labelTimes{this, "times"};
  };

  void Fill(TierRow& row, const ClaimTier& tier);

  bool hasRows = false;
  List<TierRow> rows{this, "List/Items"};
};

}  // namespace game

#pragma once
#include "ui/Toolkit.h"
#include "ui/items/ItemStrip.h"

namespace game {

enum class ClaimState { Locked, Claimable, Claimed };

/// What was claimed stays so, whether or not its condition still holds.
constexpr ClaimState ClaimStateOf(bool isEarned, bool isClaimed) {
  return isClaimed ? ClaimState::Claimed : isEarned ? ClaimState::Claimable : ClaimState::Locked;
}

/// Returns the place at which a list begins so that its first claim is in sight.
float FirstClaimable(const auto& entries, auto stateOf) {
  const auto first = std::ranges::find(entries, ClaimState::Claimable, stateOf);
  return first == entries.end() ? 0 : float(first - entries.begin());
}

/// The deed at the end of a row of "Common/ClaimRow": a pale button, a gold one, or a stamp. The
/// row's ground tells the same.
class ClaimButton {
 public:
  explicit ClaimButton(Row* row) : row(*row) {}

  void Show(ClaimState state, std::function<void()> claim);
  /// What a tap on the pale button does; nothing unless this is called.
  void OnLocked(std::function<void()> run) { row.OnTap(locked, std::move(run)); }

 private:
  Row& row;
  Part<Sprite> ground{&row, "bg"};
  Part<Object> btnGet{&row, "BtnGet"};
  Part<Object> locked{&row, "Locked"};
  Part<Object> stamp{&row, "get"};
};

/// A row of "Common/ClaimRow": a condition, its rewards and their claim.
struct ClaimRow : Row {
  void Show(const std::string& condition, Items items, ClaimState state,
            std::function<void()> claim) {
    label->SetText(condition);
    rewards.Show(std::move(items));
    button.Show(state, std::move(claim));
  }

  Part<Label> label{this, "Label"};
  ItemStrip rewards{this, "Rewards", {.scale = 0.8f, .perLine = 0}};
  ClaimButton button{this};
};

}  // namespace game

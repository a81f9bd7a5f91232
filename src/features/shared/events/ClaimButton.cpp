/*
 * Shows one claim state through the ground, button and stamp of a row.
 */
#include "features/shared/events/ClaimButton.h"

namespace game {

void ClaimButton::Show(ClaimState state, std::function<void()> claim) {
  // Indexed by ClaimState, so both must keep the same order.
  constexpr const char* kGrounds[] = {"row", "row-ready", "row-done"};
  ground->SetSpriteName(kGrounds[int(state)]);
  locked->SetActive(state == ClaimState::Locked);
  btnGet->SetActive(state == ClaimState::Claimable);
  stamp->SetActive(state == ClaimState::Claimed);
  row.OnTap(btnGet, std::move(claim));
}

}  // namespace game

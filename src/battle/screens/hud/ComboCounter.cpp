/*
 * Shows the current combo count and fades it out by the time left. A change of the count restarts
 * that time and may bring up a new title; a count of 0 hides everything.
 */
#include "battle/screens/hud/ComboCounter.h"

#include "battle/control/ComboRecoder.h"
#include "battle/model/BattleConstants.h"

namespace game {

void ComboCounter::Init(ComboRecoder& recoder) {
  On(recoder.countChange, [this, &recoder] { OnComboCountChange(recoder.count()); });
  OnComboCountChange(0);
}

void ComboCounter::OnComboCountChange(int count) {
  GetObject().SetActive(count != 0);
  UpdateComboTitle(count);
  if (count == 0) return;
  lastHit = Time().GameTime();
  GetObject().SetAlpha(1);
  comboLabel->SetText(count);
  Tween::Grow(comboLabel->GetObject(), Vector3(1), {.from = Vector3(1.5f), .seconds = 0.12f});
}

void ComboCounter::UpdateComboTitle(int count) {
  constexpr int kTitles = 4;
  Object& title = comboTitle->GetObject();
  if (count == 0) return title.SetActive(false);
  const std::vector<int>& counts = BattleConstants::Get().ComboTitle;
  const auto rank = std::ranges::find(counts, count) - counts.begin();
  // A count that isn't listed gets the list's size as its rank and leaves the title as it is, so a
  // word stays up between two thresholds.
  if (rank >= std::min<int>(kTitles, int(counts.size()))) return;
  title.SetActive(true);
  comboTitle->SetSpriteName(Format("combo_title_{0}", int(rank) + 1));
  if (const Ref<Tween> appear = title.Get<Tween>()) {
    // Rewinding lets the motion play again on a title that is already showing.
    appear->SetToStart();
    appear->Play();
  }
}

void ComboCounter::Frame() {
  constexpr double kFadeSeconds = 0.5;
  const double left = lastHit + BattleConstants::Get().combo_keep_time - Time().GameTime();
  // Opaque until half a second is left; at 0.25 seconds the alpha is 0.5.
  GetObject().SetAlpha(float(std::clamp(left / kFadeSeconds, 0.0, 1.0)));
}

}  // namespace game

/*
 * Plays the banners one after another: each slides in from the right, rests for three seconds,
 * slides out to the left and then calls ShowNext for the following one, until the list is used up
 * and the dialog closes.
 */
#include "features/rewards/achievements/PanelAchDoneDialog.h"

#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "features/rewards/achievements/ItemAch.h"

namespace game {

void PanelAchDoneDialog::OnSetArgs(const Args& args) {
  // New arguments restart the queue. A dwell left from the old list would otherwise send the first
  // new banner away too early.
  dwell.Cancel();
  achievementInfo = args.Value<std::vector<AchievementInfo>>(0);
  sortLable = 0;
  ShowNext();
}

void PanelAchDoneDialog::ShowNext() {
  constexpr float kOffScreen = 1136, kDwellSeconds = 3;
  if (sortLable >= achievementInfo.size()) return Close();

  const AchievementInfo& info = achievementInfo[sortLable++];
  mName->SetText(info.name);
  mDesc->SetText(info.desc);
  achValue->SetText(info.add_value);
  SetAchievementIcon(*mIcon, info.pic);

  const auto slideOut = [this] { Slide(0, -kOffScreen, [this] { ShowNext(); }); };
  Slide(kOffScreen, 0, [=, this] { dwell = After(kDwellSeconds, slideOut, CallClock::Real); });
}

void PanelAchDoneDialog::Slide(float from, float to, std::function<void()> then) {
  const float y = banner->Position().y;
  Tween::Move(*banner, {to, y, 0},
              {.from = Vector3(from, y, 0),
               .seconds = 0.5f,
               .curve = Ease::QuadOut,
               .finished = std::move(then)});
}

}  // namespace game

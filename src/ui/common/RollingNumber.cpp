#include "ui/common/RollingNumber.h"

namespace game {

void RollingNumber::Count(Label& label, int from, int to, Write write) {
  constexpr int kLargest = 99999;
  constexpr double kSteps = 50, kStepTime = 0.02;
  counting.Cancel();
  if (from == to || from > kLargest || to > kLargest || !label.GetObject().IsActiveInTree()) {
    return label.SetText(write(to));
  }
  label.SetText(write(from));
  const double way = double(to) - from;
  const double step = std::copysign(std::max(std::abs(way) / kSteps, 1.0), way);
  // A repeating call, since it has to go on while the label is hidden.
  counting = label.Every(kStepTime, kStepTime, [=, this, &label, now = double(from)]() mutable {
    now += step;
    const bool isThere = (to - now) * way <= 0;
    label.SetText(write(isThere ? to : int(now)));
    if (isThere) counting.Cancel();
  });
}

}  // namespace game

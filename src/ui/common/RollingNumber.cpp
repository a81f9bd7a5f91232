#include "ui/common/RollingNumber.h"

namespace game {

void RollingNumber::Count(Label& label, int from, int to, Write write) {
  constexpr int kLargest = 99999;
  counting.Stop();
  if (from > kLargest || to > kLargest || !label.GetObject().IsActiveInTree()) {
    label.SetText(write(to));
    return;
  }
  counting = label.Start([=, &label] { return Run(label, from, to, write); });
}

Routine RollingNumber::Run(Label& label, int from, int to, Write write) {
  const float step = std::max(float(std::abs(to - from)) / 50, 1.0f);
  const float direction = from < to ? 1.0f : -1.0f;
  for (auto i = float(from); (float(to) - i) * direction > 0; i += step * direction) {
    label.SetText(write(int(i)));
    co_await Seconds(0.02);
  }
  label.SetText(write(to));
}

}  // namespace game

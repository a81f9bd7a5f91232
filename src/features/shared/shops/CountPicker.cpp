#include "features/shared/shops/CountPicker.h"

namespace game {

CountPicker::CountPicker(SpriteBase* screen, const std::string& path)
    : screen(*screen),
      field(screen, path + "/num"),
      steps{{-10, {screen, path + "/btnMinus10"}},
            {-1, {screen, path + "/btnMinus1"}},
            {1, {screen, path + "/btnPlus1"}},
            {10, {screen, path + "/btnPlus10"}}} {}

void CountPicker::Begin(int first, int most) {
  highest = std::max(most, lowest);
  for (Step& step : steps) {
    screen.OnTap(step.button, [this, by = step.by] {
      Set(std::min<int64_t>(int64_t(count) + by, std::max(count, highest)));
    });
  }
  typing.End();
  typing = screen.On(field->changed, [this] { TakeTyped(); });
  Set(first);
}

void CountPicker::Set(int64_t wanted) {
  Take(std::max<int64_t>(wanted, lowest));
  field->SetValue(std::to_string(count));
}

void CountPicker::Take(int64_t wanted) {
  constexpr int kMostTyped = 9999;
  const int most = mayExceed ? std::max(highest, kMostTyped) : highest;
  count = int(std::clamp<int64_t>(wanted, 0, most));
  for (Step& step : steps) {
    const bool canStep = step.by < 0 ? count > lowest : count < highest;
    SetLook(step.button, "btn_3", canStep ? ButtonLook::Normal : ButtonLook::Disabled);
  }
  if (changed) changed(count);
}

/// An empty field stays so, for the player to begin a new number, and counts as 0.
void CountPicker::TakeTyped() {
  const std::string& typed = field->Value();
  if (typed.empty()) return Take(0);
  if (count >= lowest && typed == std::to_string(count)) return;
  Set(ParseLong(typed).value_or(count));
}

}  // namespace game

#include "ui/tips/ToastLane.h"

#include "engine/motion/Tween.h"
#include "engine/widgets/Sprite.h"
#include "ui/Lanes.h"
#include "ui/PanelMgr.h"

namespace game {
namespace {

constexpr float kToastStep = kToastLane.height / 3;  // no more than three live at a time
constexpr float kLeastStep = 44;                     // so that two lines do not touch
constexpr float kTitleMargin = 5;                    // clear space inside a title's picture
constexpr float kGlide = 0.15f;                      // seconds
/// The pictures of titles: the plain one, and those on which the words are drawn.
constexpr std::string_view kTitles[] = {"title", "streamer", "you_get", "label_81"};

/// A part of the toasts' lane, by its lower and upper edge.
struct Strip {
  float low, high;
  float Height() const { return high - low; }
};

/// Returns what the title of the dialog in front leaves free: the larger of the parts below and
/// above it.
Strip FreeStrip(const Object& layer) {
  constexpr Strip kWhole{kToastLane.y, kToastLane.y + kToastLane.height};
  for (const Ref<PanelBase>& dialog :
       PanelMgr::GetInstance().GetOpenedPanels() | std::views::reverse) {
    for (const Ref<Sprite>& sprite : dialog->GetObject().Below<Sprite>()) {
      if (std::ranges::find(kTitles, sprite->SpriteName()) == std::end(kTitles)) continue;
      const auto title = Widget::BoundsBelow(sprite->GetObject(), layer);
      if (!title) continue;  // it is switched off
      const float low = title->low.y + kTitleMargin, high = title->high.y - kTitleMargin;
      if (high <= kWhole.low || low >= kWhole.high) return kWhole;
      const Strip below{kWhole.low, low}, above{high, kWhole.high};
      return below.Height() > above.Height() ? below : above;
    }
  }
  return kWhole;
}

}  // namespace

std::optional<float> HeightOfToast(int line, const Object& layer) {
  const Strip strip = FreeStrip(layer);
  const int lines = std::max(1, int(strip.Height() / kLeastStep));
  if (line >= lines) return {};
  return strip.low + std::min(kToastStep, strip.Height() / float(lines)) * (float(line) + 0.5f);
}

void FoldToast(Object& toast, float delay) {
  constexpr Vector3 kOpen{1}, kFolded{1, 0.02f, 1};
  Tween::Grow(toast, kFolded,
              {.from = delay > 0 ? kOpen : toast.Scale(),
               .seconds = kGlide,
               .delay = delay,
               .finished = [&toast] { toast.SetActive(false); }});
}

void MoveToast(Object& toast, int line) {
  if (const auto height = HeightOfToast(line, *toast.Parent())) {
    Tween::Move(toast, {0, *height, toast.Position().z}, {.seconds = kGlide});
  } else {
    FoldToast(toast);
  }
}

}  // namespace game

#include "client/gallery/parts/CurveLanes.h"

#include "engine/motion/Tween.h"
#include "engine/widgets/text/Label.h"

namespace game {

using namespace engine;

void CurveLanes::Created() {
  constexpr int kCurves = 46, kPerLine = 5;
  const Ref<Object> first = GetObject().Child(0);
  for (int curve = 0; curve < kCurves; ++curve) {
    Object& lane = curve == 0 ? *first : first->Copy();
    lane.SetPosition({curve % kPerLine * 192, curve / kPerLine * -34, 0});
    lane.Find("Label")->Get<Label>()->SetText(curve);
    const Ref<Object> runner = lane.Find("Runner");
    const float way = float(lane.Find("Track")->Get<Widget>()->Width());
    Tween::Move(*runner, runner->Position() + Vector3(way, 0, 0),
                {.seconds = 1.6f, .curve = curve, .repeat = TweenRepeat::BackAndForth});
  }
}

}  // namespace game

#include "features/shared/growth/GrowthEffects.h"

#include "engine/motion/Tween.h"

namespace game {
namespace {

constexpr TextId<1> kPowerGained{3278};
constexpr float kPowerGainRise = 100;

/// Ends an effect with its screen. Else it would begin again when that is shown again.
struct EndsWhenHidden final : Component {
  void Disabled() override { GetObject().SetActive(false); }
};

}  // namespace

void PlayAt(Object& effect, const Object& place) {
  const Vector3 at = effect.Parent()->ToLocal(place.WorldPosition());
  effect.SetActive(false);
  effect.GetOrAttach<EndsWhenHidden>();
  effect.SetPosition({at.x, at.y, effect.Position().z});
  effect.SetActive(true);
}

void ShowPowerGain(Label& words, const Object& place, int gain, float seconds) {
  Object& object = words.GetObject();
  words.SetText(Text(kPowerGained, gain));
  PlayAt(object, place);
  Tween::Move(object, object.Position() + Vector3(0, kPowerGainRise, 0),
              {.seconds = seconds, .finished = [&object] { object.SetActive(false); }});
}

}  // namespace game

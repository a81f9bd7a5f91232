/*
 * Plays an endless exchange of blows as a routine: `Created` hides the number and starts `Fight`,
 * which times the clips and has `ShowBlow` fill in the number when the blade lands. A round takes
 * 0.8 + 0.4 + 0.5 + 0.3 = 2 seconds.
 */
#include "client/gallery/BattlePage.h"

#include "engine/motion/Clips.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Label.h"

namespace game {

using namespace engine;

void BattlePage::Created() {
  Find("Front/Blow")->SetActive(false);
  Start([this] { return Fight(); });
}

Routine BattlePage::Fight() {
  while (true) {
    co_await Seconds(0.8);
    Find("Fighters/Striker")->Get<Clips>()->Play("attack", 0);
    co_await Seconds(0.4);  // the blade is down
    Find("Fighters/Struck")->Get<Clips>()->Play("hurt", 0);
    ShowBlow();
    co_await Seconds(0.5);
    Find("Fighters/Striker")->Get<Clips>()->CrossFade("idle");
    Find("Fighters/Struck")->Get<Clips>()->CrossFade("idle");
    co_await Seconds(0.3);
    // Gone 0.8 seconds after it appeared, before the next round begins.
    Find("Front/Blow")->SetActive(false);
  }
}

void BattlePage::ShowBlow() {
  Find("Front/Blow")->SetActive(true);
  // Counts on from 11, so the first blow shows 12.
  Find("Front/Combo/Num")->Get<Label>()->SetText(++hits);
  const int damage = Random().Int(1800, 3600);
  const Ref<Object> number = Find("Front/Blow/Hit");
  number->Get<Label>()->SetText("-" + std::to_string(damage));
  Tween::Grow(*number, Vector3(1), {.from = Vector3(1.6f), .seconds = 0.15f});
}

}  // namespace game

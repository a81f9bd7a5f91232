/*
 * Shows one skill after another on a small battlefield. The buttons change the skill, the side or
 * the number of balls, and all of them end in `Show`, which stops the running performance and
 * starts a new one. `Perform` then builds a fresh trial, casts, and repeats until it is stopped.
 */
#include "client/gallery/pages/SkillRange.h"

#include "battle/screens/ground/BattlefieldGround.h"
#include "engine/input/Pointer.h"
#include "engine/widgets/text/Label.h"

namespace game {

void SkillRange::Created() {
  constexpr int kOfAGeneral = 6;
  for (const SkillInfo* skill : All<SkillInfo>()) ids.push_back(skill->id);
  std::ranges::sort(ids);
  const auto onClick = [this](const char* button, std::function<void()> run) {
    PointerEvents::Of(*Find(button)).onClick = std::move(run);
  };
  onClick("BtnFarBack", [this] { Turn(-kOfAGeneral); });
  onClick("BtnBack", [this] { Turn(-1); });
  onClick("BtnOn", [this] { Turn(1); });
  onClick("BtnFarOn", [this] { Turn(kOfAGeneral); });
  // Counts from 1 up to `kMultiples` and then begins again at 1.
  onClick("BtnBalls", [this] { Show(shown, multiple % SkillDetailInfo::kMultiples + 1); });
  onClick("BtnSide", [this] {
    side = side == Team::Attack ? Team::Defend : Team::Attack;
    // Moves by none, which replays the same skill from the other side.
    Turn(0);
  });
  Show(ids.front(), multiple);
}

void SkillRange::Turn(int skills) {
  const auto place = std::ranges::find(ids, shown) - ids.begin();
  // The size is added because `%` keeps a minus sign: with 100 skills, six back from the first is
  // (0 - 6 + 100) % 100 = 94.
  Show(ids[size_t((place + skills + std::ssize(ids)) % std::ssize(ids))], multiple);
}

void SkillRange::Show(int skillId, int balls) {
  shown = skillId;
  multiple = balls;
  performance.Stop();
  performance = Start([this] { return Perform(); });
}

Routine SkillRange::Perform() {
  constexpr float kSettling = 0.3f, kWatching = 6;
  while (true) {
    // The old trial goes before the "Hud" it was given.
    trial.reset();
    if (hud) hud->Destroy();
    hud = Object::Make("Hud", GetObject());
    trial.emplace(shown, side, hud);
    auto& ground = trial->fight.field().GroundNode().Attach<BattlefieldGround>();
    ground.Init(1);
    ground.StartFight(trial->fight.battle());
    // A skill without data for this multiple is cast with one ball.
    const int balls = trial->skill->ExeInfo(multiple) ? multiple : 1;
    Find("Name")->Get<Label>()->SetText(
        Format("{0} {1} ×{2}", shown, trial->skill->skillInfo()->name, balls));
    co_await Seconds(kSettling);
    trial->Cast(balls);
    co_await Seconds(kWatching);
  }
}

}  // namespace game

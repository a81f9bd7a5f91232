// Casts that choose their targets when the wind-up begins.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// The caster turns to the first of his targets before he winds up.
class AimedCast : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  void OnRise() override {
    targets = Select();
    if (!targets.empty() && Present(targets.front())) caster.Face(targets.front()->position());
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
  Persons targets;  // some may have fallen by the time it executes
};

/// Takes aim, then sends a missile at each target.
class SkillExecuter_36 final : public AimedCast {
 public:
  using AimedCast::AimedCast;

 private:
  void OnExecute() override {
    if (!Require(targets)) return;
    for (Person* target : targets) {
      if (target->destroyed()) continue;
      Shoot(effectPath, *target, speed).WhenOver([this, target] {
        AffectAll(*target);
        EndWhenIdle();
      });
    }
  }
};

/// Throws two to five wisps in arcs at each target, where they rest. It affects nobody and never
/// ends by itself.
class SkillExecuter_37 final : public AimedCast {
 public:
  using AimedCast::AimedCast;

 private:
  void OnExecute() override {
    constexpr int kFewest = 2, kMost = 5;
    if (!Require(targets)) return;
    for (Person* target : targets) {
      if (target->destroyed()) continue;
      for (int left = Random().Int(kFewest, kMost); left > 0; --left) {
        Play<AniTwoPointIrregular>(
            effectPath,
            {.TargetGO = caster.GetObject(), .StartGO = target->GetObject(), .SpeedX = speed});
      }
    }
  }
};

}  // namespace

void AddAimed(SkillExecuters& all) {
  all.Add<SkillExecuter_36>(36);
  all.Add<SkillExecuter_37>(37);
}

}  // namespace game

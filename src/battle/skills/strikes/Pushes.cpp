// Casts that drive their targets back. A push runs to its end whatever becomes of the cast.
#include "battle/skills/SkillExecuter.h"
#include "engine/motion/Tween.h"

namespace game {
namespace {

Tween& PushAlongLane(Person& unit, float distance, float seconds) {
  return Tween::Move(unit.GetObject(), unit.position() + Vector3(distance, 0, 0),
                     {.seconds = seconds, .onGameTime = true});
}

void CountAsHelpless(Person& unit, int change) {
  using enum Condition;
  for (const Condition ban : {ForbidAttack, ForbidFind, ForbidMove, ForbidSkill}) {
    unit.personModel.AddCount(ban, change);
  }
}

/// An effect shows at each target; then all are struck and driven toward their own end of the lane.
class SkillExecuter_20 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    targets = Select();
    if (!Require(targets)) return;
    for (const Person* target : targets) {
      Play<AniFixedPointOnce>(effectPath, {.pt = target->position(), .length = effectLength})
          .WhenOver([this] { EndWhenIdle(); });
    }
    After(affecTime, [this] {
      AffectAll(targets);
      for (Person* target : targets) {
        const float back = target->team() == Team::Defend ? beatBackDistance : -beatBackDistance;
        if (Present(target)) PushAlongLane(*target, back, kPushSeconds);
      }
    });
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const float affecTime = args.Float(2);
  const float beatBackDistance = args.Float(3);
  static constexpr float kPushSeconds = 0.5f;  // whatever argument 4 says
  Persons targets;
};

/// Strikes and throws each target back, helpless; for a while every stretch that it then walks
/// affects it. The first who is immune to control ends the cast.
class SkillExecuter_1906 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    AffectOne(targets, rows::Damage(phyDamagePrt));
    for (Person* target : targets) {
      if (!executing() || target->personModel.immuneControl()) return Destroy();
      if (Present(target)) Throw(*target);
    }
  }

  void Throw(Person& unit) {
    const float way = breakDistance + (HasSkill(kFurtherSkill) ? breakMoreDistance : 0);
    const Ref<Tween> push = PushAlongLane(unit, unit.faceRight() ? -way : way, breakTime);
    CountAsHelpless(unit, 1);
    // The fight's clock counts, since another push may replace this one.
    bf3D.After(breakTime, [cast = Ref<SkillExecuter_1906>(*this), push, &unit] {
      if (push && push->IsRunning()) push->SetToEnd();
      CountAsHelpless(unit, -1);
      if (cast) cast->Track(unit);
    });
  }

  void Track(Person& unit) {
    PlayOn<AniFixedPointDistance>(Unseen(), {&unit, distance, timeLength})
        .WhenHit([this](Person& walker) { AffectAll(walker); })
        .WhenOver([this] { EndWhenIdle(); });
  }

  static constexpr int kFurtherSkill = 1902;
  const float phyDamagePrt = args.Float(0);
  const float breakDistance = args.Float(1), breakMoreDistance = args.Float(2);
  const float breakTime = args.Float(3);
  const float timeLength = args.Float(4);
  const float distance = args.Float(5);
};

}  // namespace

void AddPushes(SkillExecuters& all) {
  all.Add<SkillExecuter_20>(20);
  all.Add<SkillExecuter_1906>(1906);
}

}  // namespace game

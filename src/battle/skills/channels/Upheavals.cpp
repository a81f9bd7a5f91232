// Casts that seize all enemies around the caster.
#include "battle/skills/SkillExecuter.h"
#include "engine/motion/Clips.h"

namespace game {
namespace {

/// A whirl holds the enemies near the caster, draws them to its centre and affects them in beats.
class SkillExecuter_102902 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    After(duration, [this] { Destroy(); });
    Every(affectInteval, [this] { AffectAll(targets); });
    center = SelectPoint();
    Object& effect = CreateAnimation(effectPath);
    effect.SetPosition(center);
    Keep(effect);
    targets = Near(Side::Other, caster.x(), radius);
    for (Person* unit : targets) {
      if (unit->dead() || unit->personModel.immuneControl()) continue;
      HoldOn(*unit, {Condition::ForbidAttack, Condition::ForbidSkill, Condition::ForbidMove});
    }
    EachFrame([this](float seconds) { Pull(kPullSpeed * seconds); }).RunsOn();
  }

  /// It draws those who are immune to control too.
  void Pull(float step) {
    for (Person* unit : targets) {
      if (unit->dead() || std::abs(center.x - unit->x()) < step) continue;
      const Vector3 shift(std::copysign(step, center.x - unit->x()), 0, 0);
      unit->GetObject().SetPosition(unit->position() + shift);
    }
  }

  static constexpr float kPullSpeed = 0.5f;
  const float duration = args.Float(0);
  const std::string effectPath = args.Text(1);
  const float radius = args.Float(2);
  const float affectInteval = args.Float(3);
  Vector3 center{0};
  Persons targets;
};

/// The caster rages, beyond all control, then strikes the enemies around him and dies. His death
/// breaks the cast.
class SkillExecuter_105902 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    After(explosionTime, [this] {
      ShowAt(caster, explosion, false);
      AffectAll(Near(Side::Other, caster.x(), explosionRadius));
      caster.ToDie();
    });
    PlayLoop(actionName, caster.clips.Wrap(actionName));
    HoldOn(caster, {Condition::ImmuneControl});
  }

  const std::string actionName = args.Text(0);
  const float explosionTime = args.Float(1);
  const EffectInfo explosion{args.Text(2), int(AttachmentDef::UnderFeet), args.Float(3)};
  const float explosionRadius = args.Float(4);
};

}  // namespace

void AddUpheavals(SkillExecuters& all) {
  all.Add<SkillExecuter_102902>(102902);
  all.Add<SkillExecuter_105902>(105902);
}

}  // namespace game

// Casts whose missile leaves the ground burning behind it.
#include "battle/effects/SkillTrigger.h"
#include "battle/skills/SkillExecuter.h"
#include "battle/unit/Holders.h"

namespace game {
namespace {

/// A row of fires that grows from the caster. The cast ends when none of them is left.
struct FireTrail {
  void LayToward(Vector3 goal) {
    const Vector3 way = goal - cast.caster.position();
    const float widths = hireEffectWidthX > 0 ? std::abs(way.x) / hireEffectWidthX : 0;
    const Vector3 step =
        Vector3(1, 0, way.x == 0 ? 0 : way.z / way.x) * std::copysign(hireEffectWidthX, way.x);
    cast.Repeat(std::max(ToInt32(widths), 1), hireEffectIntervalTime, [=, this](int number) {
      Light(cast.caster.position() + step * float(number + 1));
    });
  }

  void Light(Vector3 place) {
    ++fires;
    cast.Play<AniFixedPointOnce>(hireEffectPath, {.pt = place, .length = float(hireEffectLength)})
        .WhenOver([this] { --fires == 0 ? cast.Destroy() : void(); });
  }

  SkillExecuter& cast;
  const ExeArgs& args;
  const std::string hireEffectPath = args.Text(4);
  const float hireEffectWidthX = args.Float(5);
  const float hireEffectIntervalTime = args.Float(6);
  const int hireEffectLength = args.Int(7);  // seconds of each fire, and the number of burns
  int fires = 0;
};

/// A missile strikes all whom it passes, and these burn each second. It leaves a trail of fires.
class SkillExecuter_201 : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void AfterStrike(Person& unit) {}

  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    Play<AniTwoPointStraightThrough>(
        effectPath, {ProjectilePoint(), pt, speed, OfSide(affectSide), affectSingle})
        .WhenHit([this](Person& unit) {
          AffectOne(unit, AffectAt(0));
          targetPersons.push_back(&unit);
          AfterStrike(unit);
        });
    trail.LayToward(pt);
    // The seconds count from the launch, not from each strike.
    Repeat(trail.hireEffectLength, 1, [this](int) {
      if (skillExeInfo.affects.size() > 1) AffectOne(NewestFirst(targetPersons), AffectAt(1));
    });
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
  const Side affectSide = args.Get<Side>(2);
  const bool affectSingle = args.Flag(3);
  FireTrail trail{*this, args};
  Persons targetPersons;  // once for each strike
};

/// The same; where the caster's next hit on a struck unit is critical, even after the cast, his
/// ball skill follows.
class SkillExecuter_205 final : public SkillExecuter_201 {
 public:
  using SkillExecuter_201::SkillExecuter_201;

 private:
  void AfterStrike(Person& unit) override {
    constexpr int kBallSkill = 206;
    PersonSkill& skills = caster.personSkill;
    OnNextOwnHit(skills, unit, [&skills, cause = trigger, size = multiple](const HpDamage& hit) {
      const SkillTrigger* ball = hit.crit ? skills.GetSkillTrigger(kBallSkill) : nullptr;
      if (ball) skills.TriggerSkill(*ball->skillDetailInfo, cause, size);
    });
  }
};

}  // namespace

void AddTrails(SkillExecuters& all) {
  all.Add<SkillExecuter_201>(201);
  all.Add<SkillExecuter_205>(205);
}

}  // namespace game

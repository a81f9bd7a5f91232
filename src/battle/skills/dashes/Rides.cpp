// Casts in which the caster himself rides through the ranks and hits whom he passes.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Rides to a point with an effect on his body. However it ends, he is put back.
class SkillExecuter_35 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    startPt = caster.position();
    if (!Require(pt)) return;
    PlayLoop(actionName);
    Drive<AniTwoPointStraightThrough>(caster, {startPt, pt, speed, OfSide(affectSide)})
        .WhenHit([this](Person& unit) { AffectAll(unit); })
        .WhenOver([this] { Destroy(); });
    KeepOn(caster, effect);
  }

  void BeforeEnd() override { PutBack(startPt); }

  const EffectInfo effect{args.Text(0), int(AttachmentDef::BodyDummy), -1};
  const float speed = args.Float(1);
  const Side affectSide = args.Get<Side>(2);
  const std::string actionName = args.Text(3);
  Vector3 startPt{0};
};

/// Rides to a point and back, hitting on both ways. He ends with his back to it.
class SkillExecuter_63 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    ShowOn(caster, effectInfo);
    PlayLoop(actionName);
    Drive<AniTwoPointPingPongThrough>(caster, {caster.position(), pt, speed, OfSide(affectSide)})
        .WhenHit([this](Person& unit) { AffectAll(unit); })
        .WhenOver([this] { Destroy(); });
  }

  const EffectInfo effectInfo = args.Effect(0);
  const std::string actionName = args.Text(1);
  const float speed = args.Float(2);
  const Side affectSide = args.Get<Side>(3);
};

}  // namespace

void AddRides(SkillExecuters& all) {
  all.Add<SkillExecuter_35>(35);
  all.Add<SkillExecuter_63>(63);
}

}  // namespace game

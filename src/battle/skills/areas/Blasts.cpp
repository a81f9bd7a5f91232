// Casts that strike all who stand around a point.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Shows an effect at a point, and at one moment of it affects a side's units nearby.
class SkillExecuter_1 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    Play<AniFixedPointOnceFixedTime>(effectPath,
                                     {.pt = pt, .length = effectLength, .affectTime = affectTime})
        .WhenHit([=, this] { AffectAll(Near(affectSide, pt.x, affectRadius)); })
        .WhenOver([this] { Destroy(); });
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const float affectTime = args.Float(2);
  const Side affectSide = args.Get<Side>(3);
  const float affectRadius = args.Float(4);
};

}  // namespace

void AddBlasts(SkillExecuters& all) { all.Add<SkillExecuter_1>(1); }

}  // namespace game

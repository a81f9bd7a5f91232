// Casts whose effect stands at a point while a front runs over the floor and hits whom it passes.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

class FrontCast : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  template <class Motion>
  void Sweep() {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    Play<Motion>(effectPath, {.pt = pt,
                              .length = effectLength,
                              .affectLength = reach,
                              .affectRadius = reach,
                              .affectPersons = OfSide(affectSide)})
        .WhenHit([this](Person& unit) { AffectAll(unit); })
        .WhenOver([this] { Destroy(); });
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const Side affectSide = args.Get<Side>(2);
  const float reach = args.Float(3);  // how far from the point the front begins or ends
};

/// One front starts beyond the point, as the caster faces, and comes back to it.
class SkillExecuter_4 final : public FrontCast {
 public:
  using FrontCast::FrontCast;

 private:
  void OnExecute() override { Sweep<AniFixedPointOnceFarToNear>(); }
};

/// Two fronts close in on the point.
class SkillExecuter_5 final : public FrontCast {
 public:
  using FrontCast::FrontCast;

 private:
  void OnExecute() override { Sweep<AniFixedPointOnceInsideToOutside>(); }
};

/// Two fronts spread out from the point.
class SkillExecuter_6 final : public FrontCast {
 public:
  using FrontCast::FrontCast;

 private:
  void OnExecute() override { Sweep<AniFixedPointOnceOutsideToInside>(); }
};

}  // namespace

void AddFronts(SkillExecuters& all) {
  all.Add<SkillExecuter_4>(4);
  all.Add<SkillExecuter_5>(5);
  all.Add<SkillExecuter_6>(6);
}

}  // namespace game

// Casts that strike all who stand around a point.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// An effect that stands at a point, and reaches a side's units nearby. The cast ends with it.
class AreaAtPoint : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void Strike(const Persons& reached) { AffectAll(reached); }

  template <class Motion>
  void Open(PointMotion timing) {
    const Vector3 pt = timing.pt = SelectPoint();
    if (!Require(pt)) return;
    timing.length = effectLength;
    Play<Motion>(effectPath, timing)
        .WhenHit([=, this] { Strike(Near(affectSide, pt.x, affectRadius)); })
        .WhenOver([this] { Destroy(); });
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const Side affectSide = args.Get<Side>(3);
  const float affectRadius = args.Float(4);
};

/// Shows an effect at a point, and at one moment of it affects a side's units nearby.
class SkillExecuter_1 : public AreaAtPoint {
 public:
  using AreaAtPoint::AreaAtPoint;

 protected:
  void OnExecute() override { Open<AniFixedPointOnceFixedTime>({.affectTime = affectTime}); }

  const float affectTime = args.Float(2);
};

/// Strikes the area again and again while its effect lasts, whoever stands there then.
class SkillExecuter_2 final : public AreaAtPoint {
 public:
  using AreaAtPoint::AreaAtPoint;

 private:
  void OnExecute() override { Open<AniFixedPointOnceInterval>({.affectInterval = affectInterval}); }

  const float affectInterval = args.Float(2);
};

/// Strikes the area once, but only those in it who were chosen at the start.
class SkillExecuter_26 final : public SkillExecuter_1 {
 public:
  using SkillExecuter_1::SkillExecuter_1;

 private:
  void OnExecute() override {
    targets = Select();
    SkillExecuter_1::OnExecute();
  }

  void Strike(const Persons& reached) override {
    for (Person* unit : reached) {
      if (executing() && IsAmong(unit, targets)) AffectAll(*unit);
    }
  }

  Persons targets;
};

/// Strikes the area once. Where the caster's next hit on a unit is critical, he may gain a ball.
class SkillExecuter_2005 final : public SkillExecuter_1 {
 public:
  using SkillExecuter_1::SkillExecuter_1;

 private:
  void Strike(const Persons& reached) override {
    for (Person* unit : reached) {
      if (!executing() || unit->dead()) continue;
      OnNextOwnHit(*this, *unit, [this](const HpDamage& hit) {
        if (hit.crit && Roll(random) && random > 0) AffectOne(caster, rows::SkillBalls(kBallSkill));
      });
      AffectAll(*unit);
    }
  }

  static constexpr int kBallSkill = 2006;
  const float random = args.Float(5);
};

}  // namespace

void AddBlasts(SkillExecuters& all) {
  all.Add<SkillExecuter_1>(1);
  all.Add<SkillExecuter_2>(2);
  all.Add<SkillExecuter_26>(26);
  all.Add<SkillExecuter_2005>(2005);
}

}  // namespace game

// Casts that throw something at a point, where it bursts.
#include "battle/effects/shapes/Hits.h"
#include "battle/skills/SkillExecuter.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

/// A missile flies to a point and opens an area there, which strikes once.
class SkillExecuter_16 : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void Strike(Person& unit) { AffectAll(unit); }

  void OnExecute() override {
    pt = SelectPoint();
    if (!Require(pt)) return;
    Play<AniTwoPointStraight>(effectPathA, {ProjectilePoint(), pt, speedA}).WhenOver([this] {
      Burst();
    });
  }

  void Burst() {
    Play<AniFixedPointOnceFixedTime>(effectPathB,
                                     {.pt = pt, .length = effectLengthB, .affectTime = affectTimeB})
        .WhenHit([this] {
          for (Person* unit : Near(affectSideB, pt.x, affectRadiusB)) {
            if (executing()) Strike(*unit);
          }
        })
        .WhenOver([this] { Destroy(); });
  }

  const std::string effectPathA = args.Text(0);
  const float speedA = args.Float(1);
  const std::string effectPathB = args.Text(2);
  const float effectLengthB = args.Float(3);
  const float affectTimeB = args.Float(4);
  const Side affectSideB = args.Get<Side>(5);
  const float affectRadiusB = args.Float(6);
  Vector3 pt{0};
};

/// The same; while the area lasts, all hits of the caster are harder on those of Wei whom it
/// reached.
class SkillExecuter_1305 final : public SkillExecuter_16 {
 public:
  using SkillExecuter_16::SkillExecuter_16;

 private:
  void Strike(Person& unit) override {
    On(unit.PersonEvent.BeHpDamageFront, [this, &unit](HpDamage& hit) {
      if (!IsOwn(hit) || unit.personModel.generalInfo->country != kWei) return;
      ScaleHit(hit, damageTimes);
    });
    AffectAll(unit);
  }

  static constexpr int kWei = 1;
  const float damageTimes = args.Float(7);
};

}  // namespace

void AddLobs(SkillExecuters& all) {
  all.Add<SkillExecuter_16>(16);
  all.Add<SkillExecuter_1305>(1305);
}

}  // namespace game

// Casts that affect each unit that something passes.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// A front runs from a point the way the caster faces.
class SkillExecuter_3 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    Play<AniFixedPointOnceNearToFar>(effectPath, {.pt = pt,
                                                  .length = effectLength,
                                                  .affectLength = affectLength,
                                                  .affectPersons = OfSide(affectSide),
                                                  .affectSingle = affectSingle})
        .WhenHit([this](Person& unit) { AffectAll(unit); })
        .WhenOver([this] { Destroy(); });
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const Side affectSide = args.Get<Side>(2);
  const float affectLength = args.Float(3);
  const bool affectSingle = args.Int(4) == 1;
};

/// A missile flies to a point and back, and hits on both ways.
class SkillExecuter_33 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    Play<AniTwoPointPingPongThrough>(effectPath, {ProjectilePoint(), pt, speed, OfSide(affectSide)})
        .WhenHit([this](Person& unit) { AffectAll(unit); })
        .WhenOver([this] { Destroy(); });
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
  const Side affectSide = args.Get<Side>(2);
};

/// Returns those of a combo who are still in the fight. The caster comes last.
Persons Partners(const Persons& comboPersons, Person& caster) {
  Persons all;
  std::ranges::copy_if(comboPersons, std::back_inserter(all), Present);
  all.push_back(&caster);
  return all;
}

/// A combo: all partners send volleys along the ground, which hurt with their joint attack.
class SkillExecuter_100016 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    pt = SelectPoint();
    if (!Require(pt)) return;
    for (Person* partner : Partners(comboPersons, caster)) ShowOn(*partner, effectA);
    After(effectBLength, [this] {
      volleys = Repeat(
          times, interval, [this](int) { Volley(); }, [this] { EndWhenIdle(); });
    });
  }

  void Volley() {
    constexpr int kComboAttack = 9;
    const AffectInfo damage = rows::DamageByCode(kComboAttack, phydamagePrt, DamageType::Physical);
    for (const Person* partner : Partners(comboPersons, caster)) {
      const Vector3 start = partner->personAttachments.GetBattlePoint(AttachmentDef::UnderFeet);
      Play<AniTwoPointStraightThrough>(effectBPath,
                                       {start, pt, speed, OfSide(affectSide), affectSingle})
          .WhenHit([=, this](Person& unit) { AffectOne(unit, damage); })
          .WhenOver([this] { volleys.IsPending() ? void() : EndWhenIdle(); });
    }
  }

  const EffectInfo effectA{args.Text(0), int(AttachmentDef::Foot), args.Float(1)};
  const float effectBLength = args.Float(2);  // the wait before the first interval
  const std::string effectBPath = args.Text(3);
  const float speed = args.Float(4);
  const Side affectSide = args.Get<Side>(5);
  const bool affectSingle = args.Flag(6);
  const int times = args.Int(7);
  const float interval = args.Float(8);
  const float phydamagePrt = args.Float(9);
  Vector3 pt{0};
  Wait volleys;
};

}  // namespace

void AddSweeps(SkillExecuters& all) {
  all.Add<SkillExecuter_3>(3);
  all.Add<SkillExecuter_33>(33);
  all.Add<SkillExecuter_100016>(100016);
}

}  // namespace game

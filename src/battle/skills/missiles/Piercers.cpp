// Missiles that fly to a point and hit whom they pass. Units that come later are never hit.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

class PiercingCast : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  void Pierce(Vector3 start, Vector3 end) {
    if (!Require(end)) return;
    Play<AniTwoPointStraightThrough>(effectPath,
                                     {start, end, speed, OfSide(affectSide), affectSingle})
        .WhenHit([this](Person& unit) { AffectAll(unit); })
        .WhenOver([this] { Destroy(); });
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
  const Side affectSide = args.Get<Side>(2);
  const bool affectSingle = args.Flag(3);  // else one who crosses its path again is hit again
};

/// Flies from the caster's hand through a side's ranks.
class SkillExecuter_9 final : public PiercingCast {
 public:
  using PiercingCast::PiercingCast;

 private:
  void OnExecute() override { Pierce(ProjectilePoint(), SelectPoint()); }
};

/// The same after the caster has given himself a buff, which he gets even without a point.
class SkillExecuter_405 final : public PiercingCast {
 public:
  using PiercingCast::PiercingCast;

 private:
  void OnExecute() override {
    constexpr int kOwnBuff = 40502;
    AffectOne(caster, rows::AddBuff(kOwnBuff));
    Pierce(ProjectilePoint(), SelectPoint());
  }
};

/// Rolls from one point to another.
class SkillExecuter_56 final : public PiercingCast {
 public:
  using PiercingCast::PiercingCast;

 private:
  void OnExecute() override {
    const Vector3 start = SelectPoint(0), end = SelectPoint(1);
    if (Require(start)) Pierce(start, end);
  }
};

/// Flies to a point and back, and hits on both ways. Attackers and defenders each have their own
/// affects, whichever side the caster is on.
class SkillExecuter_60 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    AniBase& flight = Play<AniTwoPointPingPongThrough>(
        effectPath, {ProjectilePoint(), pt, speed, bf3D.GetPersonsAll(true, false)});
    flight.returnGO = !effectPath.empty();
    flight.WhenOver([this] { Destroy(); }).WhenHit([this](Person& unit) {
      const auto& affects = unit.team() == Team::Attack ? attackAffects : defendAffects;
      if (!affects.empty()) AffectList(unit, affects);
    });
  }

  /// The places count from 0.
  std::vector<AffectInfo> AffectsAt(const std::vector<int>& places) const {
    std::vector<AffectInfo> affects;
    for (const int place : places) affects.push_back(AffectAt(place));
    return affects;
  }

  const std::string effectPath = args.Text(0);  // empty: nothing shows
  const float speed = args.Float(1);
  const std::vector<AffectInfo> attackAffects = AffectsAt(args.Ints(2));
  const std::vector<AffectInfo> defendAffects = AffectsAt(args.Ints(3));
};

}  // namespace

void AddPiercers(SkillExecuters& all) {
  all.Add<SkillExecuter_9>(9);
  all.Add<SkillExecuter_405>(405);
  all.Add<SkillExecuter_56>(56);
  all.Add<SkillExecuter_60>(60);
}

}  // namespace game

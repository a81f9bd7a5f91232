// Casts that pass from one unit to another.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// The units that a cast has come by, all of one team.
struct Route {
  void Add(Person& unit) {
    units.push_back(&unit);
    currentPt = unit.position();
  }

  /// Returns the living comrade that is nearest to the last stop and has not been one, or null.
  Person* Next(const Battlefield3D& bf3D) const {
    Persons left = bf3D.GetPersonsByTeam(units.front()->team(), true, false);
    std::erase_if(left, [this](const Person* unit) { return IsAmong(unit, units); });
    return left.empty() ? nullptr : PersonSelector::GetPersonByNearestToPoint(left, currentPt.x);
  }

  Persons units;
  Vector3 currentPt{0};
};

/// An effect at a point that hits after a while. Without a path it hits and is over at once.
struct HopEffect {
  void Play(Vector3 pt, std::function<void()> hit, std::function<void()> over) {
    if (effectPath.empty()) {
      hit();
      return over();
    }
    cast.Play<AniFixedPointOnceFixedTime>(effectPath, {pt, effectLength, affectTime})
        .WhenHit(std::move(hit))
        .WhenOver(std::move(over));
  }

  SkillExecuter& cast;
  const ExeArgs& args;
  const std::string effectPath = args.Text(0);
  const float effectLength = effectPath.empty() ? 0 : args.Float(1);
  const float affectTime = effectPath.empty() ? 0 : args.Float(2);
};

/// Hops from each unit to the nearest comrade not yet struck. The factor already weakens the first.
class SkillExecuter_31 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons first = Select();
    if (!Require(first, kNoTarget)) return;
    HopTo(*first.front());
    delayTimer = Repeat(count - 1, interval, [this](int) { NextHop(); });
  }

  void NextHop() {
    if (Person* next = route.Next(bf3D)) return HopTo(*next);
    delayTimer.Cancel();
    count = int(route.units.size());
    if (doneCount == count) Destroy();
  }

  void HopTo(Person& unit) {
    route.Add(unit);
    const auto strike = [this] { Strike(); };
    effect.Play(route.currentPt, strike, [this] { ++doneCount >= count ? Destroy() : void(); });
  }

  /// While an earlier effect still shows, the strike goes to that one's unit again.
  void Strike() {
    AffectAll(*route.units[size_t(doneCount)], std::pow(affectPassFactor, float(doneCount + 1)));
  }

  HopEffect effect{*this, args};
  const float interval = args.Float(3);
  int count = args.Int(4);  // fewer when the units run out
  const float affectPassFactor = args.Float(5);
  Route route;
  int doneCount = 0;
  Wait delayTimer;
};

/// Bands run from the caster to all of his targets, who are affected at once.
class SkillExecuter_32 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    for (Person* target : Select()) {
      if (!executing() || target->destroyed()) continue;
      Play<AniLine>(effectPath, {&caster, target, startAttachment, targetAttachment, length});
      AffectAll(*target);
    }
    After(length, [this] { Destroy(); }).RunsOn();
  }

  const std::string effectPath = args.Text(0);
  const float length = args.Float(1);
  const int startAttachment = args.Int(2), targetAttachment = args.Int(3);
};

}  // namespace

void AddHops(SkillExecuters& all) {
  all.Add<SkillExecuter_31>(31);
  all.Add<SkillExecuter_32>(32);
}

}  // namespace game

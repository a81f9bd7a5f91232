// Casts that pass from one unit to another.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// A band jumps from each unit to a random comrade nearby, weaker or stronger with each link.
class SkillExecuter_19 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override { Next(); }

  void Next() {
    delayTimer.Cancel();
    onLastRemoved.End();
    Person* last = targets.empty() ? nullptr : targets.back();
    Person* unit = last ? last->GetRandomPersonAround(Side::Self, true, excludeOtherInvisible,
                                                      distance, repeatEnabled ? Persons() : targets)
                        : FirstOf(Select());
    if (!unit) return Destroy();
    if (last || startCreatorSelf) {
      Show<AniLine>(effectPath, {last ? last : &caster, unit, effectAttachment, effectAttachment,
                                 effectLength});
    }
    AffectAll(*unit, crtAffectPassFactor);
    crtAffectPassFactor *= affectPassFactor;
    targets.push_back(unit);
    if (int(targets.size()) == count) return Destroy();
    onLastRemoved = On(unit->PersonEvent.Destroy, [this] { Next(); });
    delayTimer = After(interval, [this] { Next(); });
  }

  static Person* FirstOf(const Persons& units) { return units.empty() ? nullptr : units.front(); }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const int effectAttachment = args.Int(2);
  const float interval = args.Float(3);
  const int count = args.Int(4);
  const float affectPassFactor = args.Float(5);
  const float distance = args.Float(6);
  const bool excludeOtherInvisible = args.Flag(7);
  const bool repeatEnabled = args.Flag(8);
  const bool startCreatorSelf = args.Flag(9);
  Persons targets;
  float crtAffectPassFactor = 1;
  Subscription onLastRemoved;
  Wait delayTimer;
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
    Persons left = bf3D.GetPersonsByTeam(affectTargets.front()->team(), true, false);
    std::erase_if(left, [this](const Person* unit) { return IsAmong(unit, affectTargets); });
    if (!left.empty()) return HopTo(*PersonSelector::GetPersonByNearestToPoint(left, currentPt.x));
    delayTimer.Cancel();
    count = int(affectTargets.size());
    if (doneCount == count) Destroy();
  }

  void HopTo(Person& unit) {
    currentPt = unit.position();
    affectTargets.push_back(&unit);
    if (effectPath.empty()) {
      Strike();
      return FinishHop();
    }
    Play<AniFixedPointOnceFixedTime>(
        effectPath, {.pt = currentPt, .length = effectLength, .affectTime = affectTime})
        .WhenHit([this] { Strike(); })
        .WhenOver([this] { FinishHop(); });
  }

  /// While an earlier effect still shows, the strike goes to that one's unit again.
  void Strike() {
    AffectAll(*affectTargets[size_t(doneCount)], std::pow(affectPassFactor, float(doneCount + 1)));
  }

  void FinishHop() {
    if (++doneCount >= count) Destroy();
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = effectPath.empty() ? 0 : args.Float(1);
  const float affectTime = effectPath.empty() ? 0 : args.Float(2);
  const float interval = args.Float(3);
  int count = args.Int(4);  // fewer when the units run out
  const float affectPassFactor = args.Float(5);
  Persons affectTargets;
  Vector3 currentPt{0};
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
  all.Add<SkillExecuter_19>(19);
  all.Add<SkillExecuter_31>(31);
  all.Add<SkillExecuter_32>(32);
}

}  // namespace game

// Triggers on skill balls: born, spent, or lacking.
#include "battle/control/TeamController.h"
#include "battle/effects/SkillTriggerEvt.h"
#include "battle/effects/shapes/TriggerParts.h"

namespace game {
namespace {

/// Fires by chance when a ball is born; the chance may grow with its own unit's wounds.
class SkillTriggerEvt_30 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  enum ChanceKind { Fixed = 1, ByWounds };

  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.SkillHad, [this, &target](const SkillDetailInfo& skill) {
      if (!skills.Matches(&skill) || !counter.Counts()) return;
      const float wounds = 1 - actor->personModel.hpPrt();
      const float weight = probabilityType == ByWounds ? wounds : probabilityType == Fixed ? 1 : 0;
      if (!RollBelow(probability * weight + baseProbability)) return;
      TriggerSkill(&target);
      counter.Reset();
    });
  }

  HitCounter counter{args.Int(0)};
  const SkillFilter skills{args, 1};
  const int probabilityType = args.Int(2);
  const float probability = args.Float(3), baseProbability = args.Float(4);
};

/// Fires whenever so many balls have been spent; the excess counts on.
class SkillTriggerEvt_33 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillStartExe,
             [this, &target](const SkillDetailInfo& skill, int multiple) {
               if (!skills.Matches(&skill) || !counter.Counts()) return;
               totalBallCount += multiple;
               if (totalBallCount < num) return;
               TriggerSkill(&target, ownMultiple != 0 ? ownMultiple : multiple);
               counter.Reset();
               totalBallCount -= num;
             });
  }

  HitCounter counter{args.Int(0)};
  const int num = args.Int(1);
  const SkillFilter skills{args, 2};
  const int ownMultiple = args.Int(3);
  int totalBallCount = 0;
};

/// Fires when a skill executes and its side has no ball left.
class SkillTriggerEvt_38 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillStartExe,
             [this, &target](const SkillDetailInfo& skill, int multiple) {
               const TeamController* team = target.battle.GetTeamController(target.team());
               if (skill.id != skillId || !team || team->isHasSkillBalls()) return;
               TriggerSkill(&target, ownMultiple != 0 ? ownMultiple : multiple);
             });
  }

  const int skillId = args.Int(0);
  const int ownMultiple = args.Int(1);
};

/// Keeps a gauge of the sizes of all that its unit's teammates cast.
class TeamGaugeTrigger : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 protected:
  void Init() override {
    SkillTriggerEvt::Init();
    // A team comes one by one, and is complete only when it enters the battle.
    On(actor->PersonEvent.Init, [this] { WatchTeammates(); });
    WatchTeammates();
  }
  void WatchTeammates() {
    teamates.Clear();
    for (Person* mate : actor->GetTeamate()) {
      teamates.On(mate->PersonEvent.ExecuteSkillStart,
                  [this](const SkillDetailInfo&, int multiple, Person*) { count += multiple; });
    }
  }

  /// Empties the gauge at the end of a cast where that is due, and returns whether it was full.
  bool Spend() {
    const bool wasFull = count >= fullCount;
    if (wasFull || clearOnNotFull) count = 0;
    return wasFull;
  }

  const SkillFilter skills{args, 0};
  const BallRoll roll{args, 1};
  const int fullCount = args.Int(5);
  const bool clearOnNotFull = args.Flag(6);
  Listeners teamates{this};
  int count = 0;
};

/// Fires after a cast when the team's gauge is full.
class SkillTriggerEvt_45 final : public TeamGaugeTrigger {
 public:
  using TeamGaugeTrigger::TeamGaugeTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillEnd,
             [this](const SkillDetailInfo& skill, int multiple) {
               if (!skills.Matches(&skill) || !Spend()) return;
               if (roll.Passes(multiple)) TriggerSkill(actor, roll.Size(multiple));
             });
  }
};

/// Follows up on every unit that a cast affects while the team's gauge is full.
class SkillTriggerEvt_46 final : public TeamGaugeTrigger {
 public:
  using TeamGaugeTrigger::TeamGaugeTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillAffectTargetBack,
             [this](const SkillDetailInfo& skill, int multiple, Person& unit, auto*) {
               if (!skills.Matches(&skill) || count < fullCount) return;
               if (roll.Passes(multiple)) TriggerSkill(&unit, roll.Size(multiple));
             });
    OnTarget(target.PersonEvent.ExecuteSkillEnd, [this](const SkillDetailInfo& skill, int) {
      if (skills.Matches(&skill)) Spend();
    });
  }
};

}  // namespace

void AddBallCounts(Triggers& all) {
  all.Add<SkillTriggerEvt_30>(30);
  all.Add<SkillTriggerEvt_33>(33);
  all.Add<SkillTriggerEvt_38>(38);
  all.Add<SkillTriggerEvt_45>(45);
  all.Add<SkillTriggerEvt_46>(46);
}

}  // namespace game

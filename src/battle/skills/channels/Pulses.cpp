// Casts that affect the same units in beats.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Strikes in beats, with a buff before the first and after the last for those who have no less
/// life than the caster. It never ends by itself.
class SkillExecuter_7406 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    targets = Select();
    GiveBuff(buffId1);
    Repeat(attackMaxCount, affectInterval, [this](int number) {
      for (Person* target : targets) {
        if (executing() && !target->dead()) AffectAll(*target);
      }
      if (number == attackMaxCount - 1) GiveBuff(buffId2);
    });
  }

  void GiveBuff(int buffId) {
    const PersonModel& own = caster.personModel;
    for (Person* target : targets) {
      const PersonModel& its = target->personModel;
      const bool qualifies = (shareCounts && its.hpPrt() >= own.hpPrt()) || its.hp() >= own.hp();
      if (buffId == 0 || !executing() || target->dead() || !qualifies) continue;
      AffectOne(*target, rows::AddBuff(buffId));
    }
  }

  const int attackMaxCount = args.Int(0);
  const float affectInterval = args.Float(1);
  const int buffId1 = args.Int(2), buffId2 = args.Int(3);  // 0 = none
  const bool shareCounts = args.Int(4) == 1;
  Persons targets;
};

}  // namespace

void AddPulses(SkillExecuters& all) { all.Add<SkillExecuter_7406>(7406); }

}  // namespace game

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
  const int buffId1 = args.Int(2), buffId2 = args.Int(3);  // 0 = no buff
  const bool shareCounts = args.Int(4) == 1;
  Persons targets;
};

/// The caster channels while he affects the same units in beats, and may close with a last gesture.
class SkillExecuter_68 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    targets = Select();
    if (!Require(targets)) return;
    PlayLoop(loopAction);
    loopEffect = KeepOn(caster, effectInfo);
    const auto pulse = [this](int) {
      for (Person* target : targets) {
        if (executing() && !target->dead()) AffectAll(*target);
      }
    };
    const auto finish = [this] { PlayOverAction(); };
    affectStart ? Series(attackMacCount, affectInterval, pulse, finish)
                : Repeat(attackMacCount, affectInterval, pulse, finish);
  }

  void PlayOverAction() {
    loopEffect.Release();
    if (overAction.empty()) return Destroy();
    After(PlayOnce(overAction), [this] { Destroy(); });
  }

  const std::string loopAction = args.Text(0), overAction = args.Text(1);
  const EffectInfo effectInfo = args.Effect(2);
  const int attackMacCount = std::max(args.Int(3), 1);
  const bool affectStart = args.Flag(4);
  const float affectInterval = args.Float(5);
  Persons targets;
  Holding loopEffect;
};

}  // namespace

void AddPulses(SkillExecuters& all) {
  all.Add<SkillExecuter_7406>(7406);
  all.Add<SkillExecuter_68>(68);
}

}  // namespace game

// Casts whose effect stays where its target stood.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Affects all targets together after `affectTime`, unless the effects are over by then.
class SkillExecuter_7 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    for (const Person* target : targets) {
      if (target->destroyed()) continue;
      Play<AniFixedPointOnce>(effectPath, {target->position(), effectLength}).WhenOver([this] {
        EndWhenIdle();
      });
    }
    NowOrAfter(affectTime, [=, this] { AffectAll(targets); });
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const float affectTime = args.Float(2);
};

/// After a delay its one target gets the first two affects if it is hale, or else the third. It
/// never ends by itself.
class SkillExecuter_7601 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (targets.empty()) return Debugger::LogWarning("没有目标");
    Person& target = *targets.front();
    Play<AniFixedPointOnce>(effectPath, {target.position(), effectLength});
    After(delay, [this, &target] {
      if (target.personModel.hpPrt() <= changeHp) return AffectOne(target, AffectAt(2));
      AffectOne(target, AffectAt(0));
      if (executing()) AffectOne(target, AffectAt(1));
    });
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const float delay = args.Float(2);
  const float changeHp = args.Float(3);  // the share of life above which it is hale
};

}  // namespace

void AddAtFeet(SkillExecuters& all) {
  all.Add<SkillExecuter_7>(7);
  all.Add<SkillExecuter_7601>(7601);
}

}  // namespace game

// Casts that show an omen on each target first, and strike with a second effect when that is over.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Both effects stand where the target stood when it was chosen.
class SkillExecuter_44 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    for (Person* target : targets) {
      if (target->destroyed()) continue;
      const Vector3 pt = target->position();
      Play<AniFixedPointOnce>(loopEffectPath, {pt, loopEffectLength}).WhenOver([=, this] {
        Strike(*target, pt);
      });
    }
  }

  void Strike(Person& target, Vector3 pt) {
    Play<AniFixedPointOnce>(effectPath, {pt, effectLength}).WhenOver([this] { EndWhenIdle(); });
    NowOrAfter(affectTime, [this, &target] { AffectAll(target); });
  }

  const std::string loopEffectPath = args.Text(0);
  const float loopEffectLength = args.Float(1);
  const std::string effectPath = args.Text(2);
  const float effectLength = args.Float(3);
  const float affectTime = args.Float(4);
};

/// Both effects hang on the target, and only the living get the second. If none lives by then, it
/// never ends by itself.
class SkillExecuter_45 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    for (Person* target : targets) {
      PlayOnBody(*target, loopEffect).WhenOver([this, target] {
        if (!target->dead()) Strike(*target);
      });
    }
  }

  void Strike(Person& target) {
    PlayOnBody(target, effect, affectTime)
        .WhenHit([this](Person& unit) { AffectAll(unit); })
        .WhenOver([this] { EndWhenIdle(); });
  }

  const EffectInfo loopEffect = args.Effect(0, 1, 2);
  const EffectInfo effect = args.Effect(3, 4, 5);
  const float affectTime = args.Float(6);  // within the second effect; 0 = never
};

}  // namespace

void AddTwoStages(SkillExecuters& all) {
  all.Add<SkillExecuter_44>(44);
  all.Add<SkillExecuter_45>(45);
}

}  // namespace game

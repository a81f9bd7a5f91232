// Casts that send one missile at each of their targets.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Each missile follows its unit, and affects it on arrival.
class SkillExecuter_10 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    for (Person* target : targets) {
      Shoot(effectPath, *target, speed).WhenOver([this, target] {
        AffectAll(*target);
        EndWhenIdle();
      });
    }
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
};

}  // namespace

void AddShots(SkillExecuters& all) { all.Add<SkillExecuter_10>(10); }

}  // namespace game

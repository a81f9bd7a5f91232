// Casts that keep wounds from healing.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Watches its targets until it is broken: each poison on one of them may spoil a healing.
class SkillExecuter_2603 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    for (Person* unit : Select()) {
      On(unit->PersonEvent.BeHpHealingFront, [unit](HpHealing& healing) {
        for (int left = unit->personBuff.GetCountById(kPoisons); left > 0; --left) {
          if (RollBelow(kChance)) healing.Clear();
        }
      });
    }
  }

  static constexpr int kPoisons = 2600;  // a family of buffs
  static constexpr float kChance = 0.45f;
};

}  // namespace

void AddFestering(SkillExecuters& all) { all.Add<SkillExecuter_2603>(2603); }

}  // namespace game

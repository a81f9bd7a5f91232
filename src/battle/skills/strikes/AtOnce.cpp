// Casts that affect their targets and end in the same moment.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Applies all of its affects to each target.
class SkillExecuter_17 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    AffectAll(Select());
    Destroy();
  }
};

}  // namespace

void AddAtOnce(SkillExecuters& all) { all.Add<SkillExecuter_17>(17); }

}  // namespace game

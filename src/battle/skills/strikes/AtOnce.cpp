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

/// Each affect has a selector of its own, and may have an effect: "affect|path|attachment".
class SkillExecuter_18 : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  void OnExecute() override {
    const auto& affects = skillExeInfo.affects;
    for (size_t i = 0; i < affects.size() && executing(); ++i) {
      const EffectInfo effect = EffectOf(int(i));
      for (Person* unit : Select(i)) {
        if (!executing()) return;
        AffectOne(*unit, affects[i]);
        ShowOn(*unit, effect);
      }
    }
    Destroy();
  }

  EffectInfo EffectOf(int affect) const {
    for (const std::string& argument : skillExeInfo.executeArgs) {
      const TextParts entry(argument, '|');
      if (entry.Count() > 1 && entry.Int(0) == affect) return {entry.Text(1), entry.Int(2)};
    }
    return {};
  }
};

/// The same, but the caster first turns toward the unit that set it off.
class SkillExecuter_27 final : public SkillExecuter_18 {
 public:
  using SkillExecuter_18::SkillExecuter_18;

 private:
  void OnRise() override {
    if (Present(trigger)) caster.Face(trigger->position());
  }
};

/// Applies only the first affect, and only to the living.
class SkillExecuter_3303 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    for (Person* unit : Select()) {
      if (executing() && !unit->dead()) AffectOne(*unit, AffectAt(0));
    }
    Destroy();
  }
};

/// With each affect an effect shows whether the unit's quality is below, at or above the caster's.
class SkillExecuter_3301 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const int own = caster.personModel.quality();
    for (Person* unit : Select()) {
      const int its = unit->personModel.quality();
      for (const AffectInfo& affect : skillExeInfo.affects) {
        if (!executing()) return;
        AffectOne(*unit, affect);
        ShowOn(*unit, its < own ? onLower : its == own ? onEqual : onHigher);
      }
    }
    Destroy();
  }

  EffectInfo EffectOrNone(int index) const {
    return args.Texts(index).size() > 1 ? args.Effect(index) : EffectInfo();
  }

  const EffectInfo onLower = EffectOrNone(0), onEqual = EffectOrNone(1), onHigher = EffectOrNone(2);
};

}  // namespace

void AddAtOnce(SkillExecuters& all) {
  all.Add<SkillExecuter_17>(17);
  all.Add<SkillExecuter_18>(18);
  all.Add<SkillExecuter_27>(27);
  all.Add<SkillExecuter_3303>(3303);
  all.Add<SkillExecuter_3301>(3301);
}

}  // namespace game

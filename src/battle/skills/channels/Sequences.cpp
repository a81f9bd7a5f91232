// Casts that apply their affects one after another, each at a moment of its own.
#include "battle/skills/SkillExecuter.h"
#include "engine/motion/Clips.h"

namespace game {
namespace {

/// Each argument is the delay of one affect after the one before.
class SteppedCast : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual Persons TargetsOf(int step) = 0;

  void Step(int step) {
    const float delay = args.Float(step);
    NowOrAfter(delay, [this, step] {
      AffectOne(TargetsOf(step), AffectAt(step));
      step + 1 < std::ssize(skillExeInfo.affects) ? Step(step + 1) : Destroy();
    });
  }
};

/// All steps are for the same units.
class SkillExecuter_39 final : public SteppedCast {
 public:
  using SteppedCast::SteppedCast;

 private:
  void OnExecute() override {
    targets = Select();
    if (Require(targets, kSilently)) Step(0);
  }
  Persons TargetsOf(int) override { return targets; }

  Persons targets;
};

/// Each step has a selector of its own.
class SkillExecuter_59 final : public SteppedCast {
 public:
  using SteppedCast::SteppedCast;

 private:
  void OnExecute() override { Step(0); }
  Persons TargetsOf(int step) override { return Select(size_t(step)); }
};

/// The caster plays a clip, during which the affects land at listed moments. The cast ends with the
/// clip or, if that is a loop, with the last affect.
class SkillExecuter_61 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    const bool loops = affectTimes > 0 && caster.clips.Wrap(actionName) == ClipWrap::Loop;
    const float length = PlayLoop(actionName, loops ? ClipWrap::Loop : ClipWrap::Once);
    if (!loops) After(length, [this] { Destroy(); });
    for (int moment = 1; moment <= affectTimes; ++moment) {
      After(args.Float(moment), [=, this] {
        AffectOne(targets, AffectAt(affectCount++));
        if (loops && affectCount == affectTimes) Destroy();
      });
    }
  }

  const std::string actionName = args.Text(0);
  const int affectTimes = args.Count() - 1;  // the other arguments, in seconds from the start
  int affectCount = 0;
};

/// Three clips in a row that no control can stop, while each affect lands at its moment on the
/// units of its own selector. Those whose moment lies beyond the last clip are lost.
class SkillExecuter_7401 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  static constexpr size_t kStages = 3;

  void OnExecute() override {
    if (std::min({playNames.size(), effectNames.size(), effectAttachment.size()}) < kStages) {
      args.Complain(1, "each of three stages needs a clip, effects and their points");
      return Destroy();
    }
    HoldOn(caster, {Condition::ImmuneControl});
    for (const float moment : waveTimes) After(moment, [this] { Wave(wavesMade++); });
    PlayStage(0);
  }

  void PlayStage(size_t stage) {
    const float length = PlayOnce(playNames[stage]);
    const TextParts paths(effectNames[stage], ':'), points(effectAttachment[stage], ':');
    for (int i = 0; i < paths.Count(); ++i)
      ShowOn(caster, {paths.Text(i), ToInt32(points.Float(i)), length});
    After(length, [this, stage] { stage + 1 < kStages ? PlayStage(stage + 1) : Destroy(); });
  }

  void Wave(int number) {
    for (Person* target : Select(size_t(number))) {
      if (executing() && !target->dead()) AffectOne(*target, AffectAt(number));
    }
  }

  const std::vector<float> waveTimes = args.Floats(0);
  const std::vector<std::string> playNames = args.Texts(1);
  // A stage with several effects joins them by ":".
  const std::vector<std::string> effectNames = args.Texts(2), effectAttachment = args.Texts(3);
  int wavesMade = 0;
};

}  // namespace

void AddSequences(SkillExecuters& all) {
  all.Add<SkillExecuter_39>(39);
  all.Add<SkillExecuter_59>(59);
  all.Add<SkillExecuter_61>(61);
  all.Add<SkillExecuter_7401>(7401);
}

}  // namespace game

// Casts whose line leaps from unit to unit of one side.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Affects one unit after the other, each leap scaling the affects. It waits between two leaps,
/// unless the last unit is removed.
class LeapingLine : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual Person* NextAfter(Person& last) = 0;
  virtual void Draw(const AniLine::Settings& line) { Show<AniLine>(effectPath, line); }

  /// Without `from` no line shows.
  void Leap(Person* from, Person& to, float factor) {
    if (from) Draw({from, &to, effectAttachment, effectAttachment, effectLength});
    AffectAll(to, factor);
    struck.push_back(&to);
    if (std::ssize(struck) == count) return Destroy();
    const auto next = [=, this, &to] { LeapOn(to, factor * affectPassFactor); };
    delayTimer = After(interval, next);
    onRemoved = On(to.PersonEvent.Destroy, next);
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const int effectAttachment = args.Int(2);
  const float interval = args.Float(3);
  const int count = args.Int(4);  // 0 = for as long as it finds somebody
  const float affectPassFactor = args.Float(5);
  const float distance = args.Float(6);
  Persons struck;

 private:
  void LeapOn(Person& from, float factor) {
    delayTimer.Cancel();
    onRemoved.End();
    Person* to = NextAfter(from);
    to ? Leap(&from, *to, factor) : Destroy();
  }

  Wait delayTimer;
  Subscription onRemoved;
};

/// A band jumps from each unit to a random comrade nearby, weaker or stronger with each link.
class SkillExecuter_19 final : public LeapingLine {
 public:
  using LeapingLine::LeapingLine;

 private:
  void OnExecute() override {
    const Persons first = Select();
    first.empty() ? Destroy() : Leap(startCreatorSelf ? &caster : nullptr, *first.front(), 1);
  }

  Person* NextAfter(Person& last) override {
    return last.GetRandomPersonAround(Side::Self, true, excludeOtherInvisible, distance,
                                      repeatEnabled ? Persons() : struck);
  }

  const bool excludeOtherInvisible = args.Flag(7);
  const bool repeatEnabled = args.Flag(8);
  const bool startCreatorSelf = args.Flag(9);
};

/// A line that leaps from the caster to a unit and on through that unit's side. Stacks of a buff on
/// the caster strengthen it and are spent.
class SkillExecuter_4401 final : public LeapingLine {
 public:
  using LeapingLine::LeapingLine;

 private:
  void OnExecute() override {
    const Persons first = Select();
    if (first.empty() || first.front()->destroyed()) return Destroy();
    const std::vector<BuffExecuter*> stacks = caster.personBuff.GetBuffExecuters(buffId);
    for (BuffExecuter* stack : stacks) stack->Break();
    if (executing()) Leap(&caster, *first.front(), buffAddition * float(stacks.size()) + 1);
  }

  Person* NextAfter(Person& last) override {
    const Persons spared = repeatDisabled ? struck : Persons();
    return last.GetRandomPersonAround(Side::Self, true, false, distance, spared);
  }

  /// The lines outlast the cast, and a pause holds only the latest.
  void Draw(const AniLine::Settings& line) override {
    LetMotionsRunOut();
    Play<AniLine>(effectPath, line);
  }
  void BeforeEnd() override { LetMotionsRunOut(); }

  const bool repeatDisabled = args.Flag(8);  // argument 7 has no effect
  const int buffId = args.Int(9);
  const float buffAddition = args.Float(10);
};

}  // namespace

void AddLeaps(SkillExecuters& all) {
  all.Add<SkillExecuter_19>(19);
  all.Add<SkillExecuter_4401>(4401);
}

}  // namespace game

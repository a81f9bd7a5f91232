#pragma once
#include "battle/effects/Dice.h"
#include "battle/effects/ExeArgs.h"

// What event triggers are put together from.
namespace game {

/// Counts events up to a number. Whoever fires resets it.
struct HitCounter {
  int times = 0;
  int count = 0;

  bool Counts() { return ++count >= times; }
  void Reset() { count = 0; }
};

/// A chance for each size of a cast, and the size of the answer. It reads four arguments in a row.
class BallRoll {
 public:
  BallRoll(const ExeArgs& args, int first)
      : one(args.Float(first)),
        two(args.Float(first + 1)),
        three(args.Float(first + 2)),
        ownMultiple(args.Int(first + 3)) {}

  bool Passes(int multiple) const { return Roll(ByMultiple(multiple, one, two, three)); }
  /// The answer has the size of the cast, unless the row gives it one of its own.
  int Size(int multiple) const { return ownMultiple != 0 ? ownMultiple : multiple; }

 private:
  float one, two, three;
  int ownMultiple;
};

/// The skills that a trigger reacts to.
class SkillFilter {
 public:
  enum Special { OnlyIds, ZeroIsBallSkill, OneIsGreatSkill };
  SkillFilter(const ExeArgs& args, int index, Special special = OnlyIds)
      : ids(args.Ints(index)), special(special) {}

  bool IsZero() const { return ids == std::vector{0}; }
  bool Matches(const SkillDetailInfo* skill) const {
    if (!skill) return false;
    if (special == ZeroIsBallSkill && IsZero()) return skill->isActive2();
    if (special == OneIsGreatSkill && PlaceOf(1)) return skill->isActive1();
    return PlaceOf(skill->id).has_value();
  }
  std::optional<size_t> PlaceOf(int skillId) const {
    const auto found = std::ranges::find(ids, skillId);
    return found == ids.end() ? std::nullopt : std::optional(size_t(found - ids.begin()));
  }

 private:
  std::vector<int> ids;
  Special special;
};

}  // namespace game

#pragma once
#include "battle/model/units/PersonModel.h"

namespace game {

/// Reads and changes a unit's attributes by the numbers that skills use. A number that is no key is
/// logged and has no effect.
struct PersonAttri {
  static float Read(const PersonModel& model, PersonAttriKeyRead key);
  /// Adds to a part. Whole parts cut the value toward zero, so the negated value undoes a write.
  static void Write(PersonModel& model, PersonAttriKeyWrite key, float value);

  /// Words a change of a part: "命中 15.5%".
  static TextCue GetTextCue(PersonAttriKeyWrite key, float value);
  static TextCue GetText(std::string_view describe, float value, bool isPercent, bool addUseful);
};

}  // namespace game

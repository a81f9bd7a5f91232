/*
 * Gives skills access to a unit's attributes by key and words a change for display. `Read` takes
 * final values, while `Write` adds to one part and leaves it to `PersonModel::SetPart` to compute
 * the attribute anew.
 */
#include "battle/model/units/PersonAttri.h"

#include "app/log/Debugger.h"
#include "app/text/Localization.h"
#include "engine/text/Numbers.h"

namespace game {

float PersonAttri::Read(const PersonModel& model, PersonAttriKeyRead key) {
  using enum PersonAttriKeyRead;
  if (key == AttackDistance) return model.attackDistance;
  if (key == Hp) return float(model.hp());
  if (key == HpPercent) return model.hpPrt();
  if (key == MoveSpeed) return model.moveSpeed();
  if (key == Mp) return float(model.mp());
  if (key == MpMax) return float(model.mpMax);
  const auto all = Attribute::All();
  // `Value` indexes its array without a check, so only keys found in the attribute table may reach
  // it.
  if (std::ranges::find(all, key, &Attribute::read) != all.end()) return model.Value(key);
  Debugger::LogError(Format("读属性时，Key无效！key={0}", key));
  return 0;
}

void PersonAttri::Write(PersonModel& model, PersonAttriKeyWrite key, float value) {
  const Attribute* attribute = Attribute::Of(key);
  if (!attribute) {
    return Debugger::LogError(Format("写属性时，Key无效！key={0},value={1}", key, value));
  }
  // The change is cut before it is added, so 2.7 adds 2 and -2.7 takes the same 2 away. The sum is
  // made in double, where two ints cannot overflow.
  if (attribute->IsWhole(key))
    return model.SetPart(key, double(model.WholePart(key)) + ToInt32(value));
  model.SetPart(key, model.Part(key) + value);
}

TextCue PersonAttri::GetTextCue(PersonAttriKeyWrite key, float value) {
  using enum PersonAttriKeyWrite;
  const Attribute* attribute = Attribute::Of(key);
  if (!attribute) return {};
  // These two fractional parts are shown as they are, not as percentages: an interval of 0.5 reads
  // 0.5, not 50%.
  const bool isPlain =
      attribute->IsWhole(key) || key == AttackIntervalBsc || key == CriticalBlockLevelPct;
  // More of these parts means less healing received, so a rise counts as bad for the unit.
  const bool harms =
      key == BeHealingSubPercentBsc || key == BeHealingSubLevelBsc || key == BeHealingSubLevelPct;
  // The parts of an attribute lie in a row: basic, its share, level, the level's share. The first
  // two use one text, the last two the other.
  const int text = key < attribute->first + 2 ? attribute->text : attribute->levelText;
  return GetText(GetLogic<LogicLocalization>().GetLang(text), value, !isPlain, !harms);
}

TextCue PersonAttri::GetText(std::string_view describe, float value, bool isPercent,
                             bool addUseful) {
  const double amount = isPercent ? value * 100 : value;
  // Percentages and plain values below 10 keep one decimal: 0.155 becomes 15.5%, a plain 3.14
  // becomes 3.1 and a plain 12.4 becomes 12.
  const double steps = isPercent || value < 10 ? 10 : 1;  // of rounding, in a whole
  const float shown = float(std::nearbyint(amount * steps) / steps);
  // The text drops the sign, so only `useful` tells a loss from a gain.
  return {.content = Format(isPercent ? "{0} {1}%" : "{0} {1}", describe, std::abs(shown)),
          .useful = shown < 0 ? !addUseful : addUseful};
}

}  // namespace game

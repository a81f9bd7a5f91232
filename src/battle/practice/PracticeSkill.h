#pragma once
#include "battle/model/skills/SkillDetailInfo.h"
#include "cards/model/skills/SkillInfo.h"

namespace game {

/// A buff row, written in one line.
struct PracticeBuff {
  std::string execute = {};  // the executer's id and its arguments: "14,0,500"
  float duration = 0;        // 0 = until it is broken
  std::string person = {};   // selectors, joined by "|"
  std::vector<std::string> affects = {};
  int id = 1;
  bool debuff = false;
  bool clearEnabled = true;
  int stackLimit = 0;  // 0 = it does not stack
  bool resetSameOnStack = false;
  std::string more = {};  // further elements: "<originalId>7</originalId>"
};

/// A skill, written in one line. Its three sizes are alike.
struct PracticeSkill {
  std::string execute = {};             // the executer's id and its arguments: "1,Burst,1,0.5,2,3"
  std::string person = {}, point = {};  // selectors, joined by "|"
  std::vector<std::string> affects = {};
  std::vector<PracticeBuff> buffs = {};
  std::string more = {};  // further elements of each size: "<riseTime>0.3</riseTime>"
  std::string trigger = "<triggerType>0</triggerType>";  // the elements of its trigger
  int id = 1;
  SkillType useType = SkillType::Passive;

  /// Returns the skill as its asset would give it, or null when that is malformed.
  SkillRow Make() const;
};

}  // namespace game

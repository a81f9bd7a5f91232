/*
 * Looks up forge rows, unpacks the master's bonuses by part and derives the master level and the
 * next goal from a profession's four part levels. The levels themselves live in UserModel: Of()
 * copies them out and Set() writes there, so a ForgeLevels taken earlier doesn't change with
 * Set().
 */
#include "features/equipment/model/Forge.h"

#include <numeric>

#include "app/Toolkit.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr int kForgeLevelsOfMasterLevel = 10;  // of each part
constexpr int kHighestForgeGoal = 100;

/// The same rows, found by what they are for.
struct ForgeInfoByLevel : ForgeInfo {
  static constexpr TableSpec spec{.name = ForgeInfo::spec.name,
                                  .keys = {"profession", "pos", "lv"}};
};

// Guards the step from parts counted from 1 to indices counted from 0, and ends the loop in Of()
// after part 4.
bool IsForged(int profession, int part) {
  return profession >= 1 && profession <= kForgeProfessions && part >= 1 && part <= 4;
}

}  // namespace

std::optional<ForgeInfo> ForgeInfoList::GetForgeInfo(int profession, int part, int level) {
  return Find<ForgeInfoByLevel>(profession, part, level);
}

void ForgeMasterInfo::Parse(Columns& row) {
  row("lv", lv);
  row("f_lv", f_lv);
  row("profession", profession);
  std::string eft, extra;
  row("eft", eft);
  row("eft_extra", extra);
  for (int part = 1; Bonus & bonus : parts) {
    for (const TextParts& entry : TextParts::Entries(eft)) {
      // The table holds percent: "2:15" gives part 2 a base of 0.15. A part that isn't listed
      // keeps -1.
      if (entry.Int(0) == part) bonus.base = entry.Float(1) / 100;
    }
    for (const TextParts& entry : TextParts::Entries(extra)) {
      if (entry.Int(0) != part) continue;
      // An entry "3:7_50" gives part 3 the further attribute 7 with the value 50.
      const TextParts special(entry.Text(1), '_');
      bonus.special = special.Int(0);
      bonus.specialValue = special.Int(1);
    }
    ++part;
  }
}

ForgeLevels ForgeLevels::Of(int profession) {
  ForgeLevels levels;
  for (int part = 1; IsForged(profession, part); ++part) {
    levels.parts[size_t(part - 1)] = GetModel<UserModel>().ForgeLv(profession, ForgePart(part - 1));
  }
  return levels;
}

void ForgeLevels::Set(int profession, int part, int level) {
  if (IsForged(profession, part))
    GetModel<UserModel>().ForgeLv(profession, ForgePart(part - 1)) = level;
}

// Whole division of the sum by 40: levels that add up to 79 give master level 1, and 80 gives 2.
// One high part can thus make up for a low one.
int ForgeLevels::MasterLevel() const {
  return std::reduce(parts.begin(), parts.end()) / (kForgeLevelsOfMasterLevel * int(parts.size()));
}

// At master level 1 the goal is 20 for each part; it stops at 100.
int ForgeLevels::Goal() const {
  return std::min(kForgeLevelsOfMasterLevel * (MasterLevel() + 1), kHighestForgeGoal);
}

}  // namespace game

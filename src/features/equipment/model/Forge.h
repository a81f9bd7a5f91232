#pragma once
#include <array>

#include "cards/model/equipment/ForgeInfo.h"

namespace game {

// The forge: a level for each profession and part, and a master's bonus for all four together.
// Parts are numbered as the slots of equipment are.

struct ForgeInfoList {
  static std::optional<ForgeInfo> GetForgeInfoById(int id) { return Find<ForgeInfo>(id); }
  /// Both return 0 for an id without a row.
  static int GetForgeLvInfoById(int id) { return GetForgeInfoById(id).value_or(ForgeInfo()).lv; }
  static int GetForgeProfessionInfoById(int id) {
    return GetForgeInfoById(id).value_or(ForgeInfo()).profession;
  }
  static std::optional<ForgeInfo> GetForgeInfo(int profession, int part, int level);
};

/// What a profession gains once its four parts have reached a sum of levels.
struct ForgeMasterInfo {
  static constexpr TableSpec spec{.name = "new_equip_forge_master", .keys = {"profession", "lv"}};
  struct Bonus {
    float base = -1;  // the share by which the part's forge value grows; -1 = not stated
    int special = 0;  // a further attribute; 0 = no further one
    int specialValue = 0;
  };
  int lv = 0, f_lv = 0;
  int profession = 0;
  std::array<Bonus, 4> parts;

  void Parse(Columns& row);
};

struct ForgeMasterInfoList {
  static std::optional<ForgeMasterInfo> GetForgeMasterInfo(int profession, int level) {
    return Find<ForgeMasterInfo>(profession, level);
  }
};

/// The levels of one profession's parts.
struct ForgeLevels {
  /// The player's; all 0 for a number that is no profession.
  static ForgeLevels Of(int profession);
  /// Does nothing for a number that is no profession or part.
  static void Set(int profession, int part, int level);

  std::array<int, 4> parts{};

  int Level(int part) const { return part >= 1 && part <= 4 ? parts[size_t(part - 1)] : 0; }
  int MasterLevel() const;
  /// The level that each part should reach for the next master level.
  int Goal() const;
  /// Returns the first of equal parts.
  int LowestPart() const { return int(std::ranges::min_element(parts) - parts.begin()) + 1; }
};

}  // namespace game

#pragma once
#include "app/Toolkit.h"

namespace game {

/// A node of the mastery board.
struct MasteryInfo {
  static constexpr TableSpec spec{.name = "general_mastery_list", .key = "id"};
  static constexpr int kTypes = 3, ITEMNUM = 15;

  /// Types and slots count from 1.
  static constexpr int IdOf(int type, int slot) { return (type - 1) * ITEMNUM + slot; }

  int id = 0;
  std::string name;
  std::string desc;  // shown while it is locked
  std::string pic;
  int type = 0;
  int init_lv = 0, max_lv = 0;
  std::vector<std::string> eft_name;
  std::string eft_ids;
  std::vector<float> init_eft_value, up_lv_eft_value;  // in percent, one for each effect
  int show_type = 0;                                   // its frame
  std::string unlock_id;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("type", type);
    row("init_lv", init_lv);
    row("max_lv", max_lv);
    row("eft_name", eft_name);
    row("eft_ids", eft_ids);
    row("init_eft_value", init_eft_value);
    row("up_lv_eft_value", up_lv_eft_value);
    row("show_type", show_type);
    row("unlock_id", unlock_id);
  }

  /// Returns one line for each effect.
  std::string EffectsAt(int level) const {
    const size_t count = std::min({eft_name.size(), init_eft_value.size(), up_lv_eft_value.size()});
    const char* line = count == 1 ? "{0}   [ffc001]+{1}%[-]" : "{0}    [ffc001]+{1}%[-]";
    std::string lines;
    for (size_t i = 0; i < count; ++i) {
      const float percent = up_lv_eft_value[i] * float(level) + init_eft_value[i];
      lines += (i > 0 ? "\n" : "") + Format(line, eft_name[i], NumberText(percent));
    }
    return lines;
  }
};

/// The points that the level of this number costs.
struct MasteryLvInfo {
  static constexpr TableSpec spec{.name = "general_mastery_lv", .key = "num"};

  int num = 0, need = 0;

  void Parse(Columns& row) {
    row("num", num);
    row("need", need);
  }
};

/// A tab of the board, and the professions that it strengthens.
struct MasteryTypeInfo {
  static constexpr TableSpec spec{.name = "general_mastery_type", .key = "id"};

  int id = 0;
  std::string name, profession;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("profession", profession);
  }
};

}  // namespace game

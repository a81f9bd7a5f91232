#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A level of cards at one rebirth.
struct General_Card_Lv_List {
  static constexpr TableSpec spec{.name = "general_card_lv", .keys = {"lv", "rebirth"}};
  int Lv = 0;
  int Need_exp = 0;  // from the level below to this one
  int Exp = 0;       // in all, of a card that has just reached it
  int coin = 0;
  std::string reset_get;  // the items that a reset returns
  int rebirth = 0;
  void Parse(Columns& row) {
    row("lv", Lv);
    row("need_exp", Need_exp);
    row("exp", Exp);
    row("coin", coin);
    row("reset_get", reset_get);
    row("rebirth", rebirth);
  }
};

/// Finds card levels.
struct General_CardInfo_Lv_Info {
  using Level = General_Card_Lv_List;

  static std::optional<Level> GetCardInfoByLv(int lv, int rebirth) {
    return Find<Level>(lv, rebirth);
  }
  static std::vector<Level> GetCardLvInfoList() { return All<Level>(); }
  /// The level that has exactly this experience, else the next higher one, else the last.
  static std::optional<Level> GetCardInfoByExp(int exp) {
    const auto levels = GetCardLvInfoList();
    if (levels.empty()) return std::nullopt;
    const auto below = std::ranges::adjacent_find(levels, [exp](auto& lower, auto& higher) {
      return rangeInDefined(exp, lower.Exp, higher.Exp);
    });
    if (below == levels.end()) return levels.back();
    return below->Exp == exp ? below[0] : below[1];
  }
  static bool rangeInDefined(int current, int min, int max) {
    return current >= min && current <= max;
  }

  /// The two columns alone; 0 for a level without a row.
  static int NeedExp(int lv, int rebirth) {
    return GetCardInfoByLv(lv, rebirth).value_or(Level()).Need_exp;
  }
  static int TotalExp(int lv, int rebirth) {
    return GetCardInfoByLv(lv, rebirth).value_or(Level()).Exp;
  }
};

/// How a general stands right after a rebirth.
struct general_card_rebirthInfo {
  static constexpr TableSpec spec{.name = "general_card_rebirth", .key = "num"};
  int num = 0;  // how often he has been reborn
  std::string pic;
  int lv = 0;
  int e_qua = 0;  // the quality whose frame he shows
  int s_lv = 0;   // of his skills
  void Parse(Columns& row) {
    row("num", num);
    row("pic", pic);
    row("lv", lv);
    row("e_qua", e_qua);
    row("s_lv", s_lv);
  }
};

struct general_card_rebirthInfoList {
  static std::optional<general_card_rebirthInfo> GetRebirthByNum(int num) {
    return Find<general_card_rebirthInfo>(num);
  }
};

}  // namespace game

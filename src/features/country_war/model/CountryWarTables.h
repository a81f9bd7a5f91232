#pragma once
#include <map>

#include "app/tables/Tables.h"
#include "app/time/WeekTime.h"
#include "engine/text/Numbers.h"
#include "features/activities/model/ShopGoodsInfo.h"

// The tables of the country war. Its soldiers are in CountryWarNpcInfo.h.
namespace game {

/// A slot of the sign-up list: one of the wars that are fought in a theater.
struct CountryWarGameInfo {
  static constexpr TableSpec spec{.name = "country_war_game", .key = "id"};

  int id = 0;
  std::string name;
  int win = 0, draw = 0, pass = 0;  // points

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("win", win);
    row("draw", draw);
    row("pass", pass);
  }

  /// Returns "" for an unknown slot.
  static std::string NameOf(int id) {
    const auto slot = Find<CountryWarGameInfo>(id);
    return slot ? slot->name : "";
  }
  static std::string PictureOf(int id) { return "ImgCountryWar/" + std::to_string(id); }
};

/// Goods of the feat shop.
struct CountryShopPropInfo : ShopGoodsInfo {
  static constexpr TableSpec spec{.name = "feat_shop_prop", .key = "id"};
  int need_post = 0;  // in the state war; a smaller number is a higher post

  void Parse(Columns& row) {
    ShopGoodsInfo::Parse(row);
    row.Optional("need_post", need_post);
  }
  int GetPrice() const { return formula() ? 0 : ToInt(price); }
};

/// A buff that can be bought during a war.
struct country_war_buff_Info {
  static constexpr TableSpec spec{.name = "country_war_buff", .key = "id"};

  int id = 0;
  std::string name, desc, pic;
  int need = 0;  // war soul
  int num = 0;   // stacks of one purchase
  std::string eft;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("need", need);
    row("num", num);
    row("eft", eft);
  }
};

/// One setting of the country war.
struct country_war_configInfo {
  static constexpr TableSpec spec{.name = "country_war_config", .key = "id"};

  int id = 0;
  std::string name, intro;
  int value = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("intro", intro);
    row("value", value);
  }
};

/// If several settings have one name, the first counts.
struct country_war_configInfoList {
  static std::optional<country_war_configInfo> GetcwConfigByName(const std::string& name) {
    const auto rows = Where(&country_war_configInfo::name, name);
    return rows.empty() ? std::nullopt : std::optional(rows.front());
  }

  /// Returns 0 for an unknown name.
  static int GetValueByName(const std::string& name) {
    return GetcwConfigByName(name).value_or(country_war_configInfo()).value;
  }

  static std::map<std::string, int> GetConfigDic() {
    std::map<std::string, int> values;
    for (const auto& row : All<country_war_configInfo>()) values.emplace(row.name, row.value);
    return values;
  }
};

/// A level of a side's soldiers.
struct country_war_lv_listInfo {
  static constexpr TableSpec spec{.name = "country_war_lv_list", .key = "lv"};

  int lv = 0;
  std::string need;
  int war_value = 0, war_time = 0, war_damage = 0;
  int war_need = 0;  // war soul for calling a boss

  void Parse(Columns& row) {
    row("lv", lv);
    row("need", need);
    row("war_value", war_value);
    row("war_time", war_time);
    row("war_damage", war_damage);
    row("war_need", war_need);
  }
};

/// What a country's place is worth to players of some levels.
struct country_war_rank_rewardInfo {
  static constexpr TableSpec spec{.name = "country_war_rank_reward", .key = "rank"};

  int rank = 0, min_lv = 0, max_lv = 0;
  Items reward;

  void Parse(Columns& row) {
    row("rank", rank);
    row("min_lv", min_lv);
    row("max_lv", max_lv);
    row("reward", reward);
  }
};

/// A stage of the week.
struct country_war_statusInfo {
  static constexpr TableSpec spec{.name = "country_war_status", .key = "id"};

  int id = 0;
  std::string name;
  WeekTime start, end;
  std::string desc;  // of the start and of the end, joined by "|"

  void Parse(Columns& row) {
    std::vector<WeekTime> time;
    row("id", id);
    row("name", name);
    row("time", time);
    row("desc", desc);
    if (time.size() < 2) return row.Spoil("time", "needs a start and an end");
    start = time[0];
    end = time[1];
  }
};

/// Two countries that fight each other.
struct country_war_theaterInfo {
  static constexpr TableSpec spec{.name = "country_war_theater", .key = "id"};

  int id = 0;
  std::string name;
  int countryA = 0, countryB = 0;  // on the left and on the right

  void Parse(Columns& row) {
    std::vector<int> country;
    row("id", id);
    row("name", name);
    row("country", country);
    if (country.size() < 2) return row.Spoil("country", "needs two countries");
    countryA = country[0];
    countryB = country[1];
  }

  bool Has(int country) const { return country == countryA || country == countryB; }
};

}  // namespace game

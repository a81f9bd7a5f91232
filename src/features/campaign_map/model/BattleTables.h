#pragma once
#include "app/tables/Tables.h"
#include "app/text/Localization.h"

// The rows of the campaign map.
namespace game {

enum class PointKind {
  Road = 0,
  FinalBattle = 2,
  Battle = 4,
  Supply = 5,
  Chest = 6,
  Help = 7,
  Revive = 8,
  Exit = 9,
  Random = 10,
};

/// Returns the sprite of a kind of point; empty for those that stay as they are drawn.
std::string SpriteOf(PointKind kind);

/// The key of "battle_war": campaign, team and difficulty as its three digits.
struct WarId {
  static WarId Of(int id);
  int Number() const { return campaign * 100 + team * 10 + difficulty; }

  int campaign = 0, team = 0, difficulty = 0;
};

/// Reads "kind:id|kind:id:count|...". An entry without a count holds one.
Items ParsePreview(std::string_view text);

/// A campaign.
struct BattleInfo {
  static constexpr TableSpec spec{.name = "battle", .key = "id"};
  int id = 0;
  std::string name, desc, pic;
  std::string lv;  // "difficulty:lowest level|..."
  std::string reward_show;
  std::string need;         // "difficulty:kind:id:count|..."
  std::string double_need;  // "difficulty:gold|..."
  int show_index = 0;

  /// Returns each difficulty with its lowest level.
  std::vector<std::pair<int, int>> Difficulties() const;
  /// These return 0, or an empty item, for a difficulty that is not listed.
  int GetDiffLV(int difficulty) const;
  ItemData EntryCost(int difficulty) const;
  int DoublePrice(int difficulty) const;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("lv", lv);
    row("reward_show", reward_show);
    row("need", need);
    row("double_need", double_need);
    row("show_index", show_index);
  }
};

struct BattleInfoList {
  /// Returns all campaigns in the order in which they are shown.
  static std::vector<BattleInfo> SortXnl();
};

/// One team of a campaign at one difficulty.
struct BattlewarInfo {
  static constexpr TableSpec spec{.name = "battle_war", .key = "id"};
  int id = 0, b_id = 0, lv = 0;
  std::string name, desc;
  int routeId = 0;
  std::string reward_show;

  void Parse(Columns& row) {
    row("id", id);
    row("b_id", b_id);
    row("lv", lv);
    row("name", name);
    row.Optional("desc", desc);
    row("route", routeId);
    row("reward_show", reward_show);
  }
};

struct BattlewarInfoList {
  /// Returns the first row of each team's name.
  static std::vector<BattlewarInfo> GetBattleTeamString(int campaign, int difficulty);
  static std::optional<BattlewarInfo> GetBattleWarInfoByThreeId(int campaign, int difficulty,
                                                                const std::string& team);
};

/// One point of a route. The rows of a route share their id.
struct BattleRouteInfo {
  static constexpr TableSpec spec{.name = "battle_route", .key = "id"};
  int id = 0, step = 0;
  int p_id = 0;  // its last two digits are the point's number on the map
  PointKind p_type{};
  std::string get;  // what a supply restores
  int talk = 0;     // the story told on arrival; below 1 = no story

  void Parse(Columns& row) {
    row("id", id);
    row("step", step);
    row("p_id", p_id);
    row("p_type", p_type);
    row.Optional("get", get);
    row("talk", talk);
  }
};

struct BattleRouteInfoList {
  static std::vector<BattleRouteInfo> GetBattlePointIdByRouteId(int route) {
    return Where(&BattleRouteInfo::id, route);
  }
  static std::optional<BattleRouteInfo> GetBattleRouteByPointIdStep(int route, int point);
};

struct BattlemappointInfo {
  static constexpr TableSpec spec{.name = "battle_map_point", .key = "id"};
  int id = 0, b_id = 0;
  std::string name, pos;
  int bg_id = 0;  // the place of a fight there

  void Parse(Columns& row) {
    row("id", id);
    row("b_id", b_id);
    row("name", name);
    row("pos", pos);
    row("bg_id", bg_id);
  }
};

/// What one point of a team's route yields.
struct BattleRewardInfo {
  static constexpr TableSpec spec{.name = "battle_reward_info", .key = "id"};
  int id = 0, b_id = 0, lv = 0;
  std::string name;  // of the team
  std::string p_name;
  PointKind p_type{};
  Items rewards;

  void Parse(Columns& row) {
    row("id", id);
    row("b_id", b_id);
    row("lv", lv);
    row("name", name);
    row("p_name", p_name);
    row("p_type", p_type);
    std::string packed;
    row("reward", packed);
    rewards = ParsePreview(packed);
  }
};

struct BattleRewardInfoList {
  static std::vector<std::string> GetCorpsNameByBattleIdLV(int campaign, int difficulty);
  static std::vector<BattleRewardInfo> GetRewardListByIdLvName(int campaign, int difficulty,
                                                               const std::string& team);
};

/// What a random point can turn out to be.
struct BattleeventInfo {
  static constexpr TableSpec spec{.name = "battle_event", .key = "id"};
  int id = 0;
  std::string name, desc, pic;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
  }
};

/// A row that only names something.
struct NamedRow {
  int id = 0;
  std::string name;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
  }
};
struct BattlepointtypeInfo : NamedRow {
  static constexpr TableSpec spec{.name = "battle_point_type", .key = "id"};
};
struct BattlepointconditiontypeInfo : NamedRow {
  static constexpr TableSpec spec{.name = "battle_point_condition_type", .key = "id"};
};

}  // namespace game

/*
 * Answers questions about the campaign tables by filtering their rows and splitting their packed
 * text fields. Apart from the sprite map nothing is kept between calls, so texts are split and
 * rows filtered afresh each time. A single team is picked from the same list of distinct names
 * that GetBattleTeamString builds. Lookups without a match give a zero, an empty value or an empty
 * list.
 */
#include "features/campaign_map/model/BattleTables.h"

#include "app/Toolkit.h"

namespace game {

std::string SpriteOf(PointKind kind) {
  using enum PointKind;
  static const std::map<PointKind, std::string> sprites{
      {Battle, "point_zhandou"}, {Supply, "point_buji"},  {Chest, "point_baoxiang"},
      {Help, "point_yuanjun"},   {Revive, "point_fuhuo"}, {Exit, "point_tuichu"},
      {Random, "point_suiji"}};
  // Road and FinalBattle have no entry, so they give an empty name.
  return sprites.contains(kind) ? sprites.at(kind) : "";
}

// Longer ids that start with the same three digits map to one key: 12345 shrinks to 1234, then to
// 123, and gives campaign 1, team 2, difficulty 3.
WarId WarId::Of(int id) {
  while (id >= 1000) id /= 10;
  return {id / 100, id / 10 % 10, id % 10};
}

Items ParsePreview(std::string_view text) {
  Items items;
  for (const TextParts& entry : TextParts::Entries(text, '|', ':', 2))
    items.emplace_back(entry.Int(0), entry.Int(1), entry.Count() > 2 ? entry.Int(2) : 1);
  return items;
}

std::vector<std::pair<int, int>> BattleInfo::Difficulties() const {
  std::vector<std::pair<int, int>> all;
  for (const TextParts& entry : TextParts::Entries(lv, '|', ':', 2))
    all.emplace_back(entry.Int(0), entry.Int(1));
  return all;
}

int BattleInfo::GetDiffLV(int difficulty) const {
  for (const auto& [number, level] : Difficulties()) {
    if (number == difficulty) return level;
  }
  return 0;
}

ItemData BattleInfo::EntryCost(int difficulty) const {
  ItemData cost;
  for (const TextParts& entry : TextParts::Entries(need, '|', ':', 4)) {
    // The loop runs on after a match, so the last entry listed for a difficulty wins, while
    // GetDiffLV and DoublePrice stop at the first.
    if (entry.Int(0) == difficulty) cost = {entry.Int(1), entry.Int(2), entry.Int(3)};
  }
  return cost;
}

int BattleInfo::DoublePrice(int difficulty) const {
  for (const TextParts& entry : TextParts::Entries(double_need, '|', ':', 2)) {
    if (entry.Int(0) == difficulty) return entry.Int(1);
  }
  return 0;
}

std::vector<BattleInfo> BattleInfoList::SortXnl() {
  std::vector<BattleInfo> rows = All<BattleInfo>();
  // Campaigns with an equal show_index keep the order of the table.
  std::ranges::stable_sort(rows, {}, &BattleInfo::show_index);
  return rows;
}

std::vector<BattlewarInfo> BattlewarInfoList::GetBattleTeamString(int campaign, int difficulty) {
  std::vector<BattlewarInfo> teams;
  for (const BattlewarInfo& row : Where(&BattlewarInfo::b_id, campaign)) {
    // Rows of another difficulty never enter the list, so they cannot hide a team of the same
    // name.
    if (row.lv == difficulty && std::ranges::count(teams, row.name, &BattlewarInfo::name) == 0)
      teams.push_back(row);
  }
  return teams;
}

std::optional<BattlewarInfo> BattlewarInfoList::GetBattleWarInfoByThreeId(int campaign,
                                                                          int difficulty,
                                                                          const std::string& team) {
  for (const BattlewarInfo& row : GetBattleTeamString(campaign, difficulty)) {
    if (row.name == team) return row;
  }
  return {};
}

std::optional<BattleRouteInfo> BattleRouteInfoList::GetBattleRouteByPointIdStep(int route,
                                                                                int point) {
  for (const BattleRouteInfo& row : GetBattlePointIdByRouteId(route)) {
    // A point is matched by p_id and not by step, so a route that lists one twice yields its first
    // row.
    if (row.p_id == point) return row;
  }
  return {};
}

std::vector<std::string> BattleRewardInfoList::GetCorpsNameByBattleIdLV(int campaign,
                                                                        int difficulty) {
  std::vector<std::string> names;
  for (const BattleRewardInfo& row : Where(&BattleRewardInfo::b_id, campaign)) {
    if (row.lv == difficulty && std::ranges::count(names, row.name) == 0) names.push_back(row.name);
  }
  return names;
}

std::vector<BattleRewardInfo> BattleRewardInfoList::GetRewardListByIdLvName(
    int campaign, int difficulty, const std::string& team) {
  std::vector<BattleRewardInfo> rows = Where(&BattleRewardInfo::b_id, campaign);
  std::erase_if(rows, [&](const auto& row) { return row.lv != difficulty || row.name != team; });
  return rows;
}

}  // namespace game

/*
 * Reads the star tables column by column into their row types and works out what a help costs in
 * gold. Item costs arrive as text, so they pass through a local string before they become items.
 */
#include "features/star_mansion/model/StarTables.h"

#include <cmath>

#include "engine/text/Numbers.h"

namespace game {

void StarSeriesInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row("pic", pic);
  row("s_m_id", s_m_id);
}

void StarMansionInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row.Optional("pic", pic);
  row("series_id", series_id);
  row("next_id", next_id);
  row("ini_node_id", ini_node_id);
  row.Optional("add_eft", add_eft);
  row("add_score", add_score);
  row("add_priority", add_priority);
  row.Optional("add_star_boss_general", add_star_boss_general);
  std::string cost;
  row("need_prop", cost);
  need_prop = ParseItems(cost);
}

void StarNodeInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row.Optional("pic", pic);
  row("mansion_id", mansion_id);
  row("next_id", next_id);
  row("need", need);
  row("add_eft", add_eft);
  row("add_score", add_score);
}

void StarSoulBossInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row("next_id", next_id);
  row("npc_id", npc_id);
  row("npc_red", npc_red);
  row("num", num);
}

void StarSoulHelpInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row("type", type);
  row("value", value);
  row("time", time);
  row("gold_m7b", gold_m7b);
  row("pic", pic);
  row("max_num", max_num);
  std::string cost;
  row("need_prop", cost);
  const Items props = ParseItems(cost);
  // need_prop holds a single item, so a cost of none or of several spoils the row; front() on an
  // empty list would be undefined.
  if (props.size() != 1) return row.Spoil("need_prop", cost);
  need_prop = props.front();
}

std::optional<int> StarSoulHelpInfo::GoldPrice(int purchases) const {
  if (gold_m7b.size() < 3) return {};
  const double factor = gold_m7b[0], base = gold_m7b[1], cap = gold_m7b[2];
  // With factor 2, first price 10 and cap 50, two purchases give 40, and three give 80, cut to 50.
  // Limiting the growth keeps an infinite power from turning a first price of 0 into NaN.
  const double growth = std::min(std::trunc(std::pow(factor, purchases)), double(INT32_MAX));
  return ToInt32(std::min(base * growth, cap));
}

}  // namespace game

/*
 * Reads the rows of the treasure hunt and finds the team of a stage. A stage's prizes and its
 * place on the map come as text and are converted after the columns are read.
 */
#include "features/star_mansion/model/TreasureTables.h"

namespace game {

void TreasureStageInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row("type", type);
  row("pic", pic);
  row.Optional("war_reward", war_reward);
  row("box_base_price", box_base_price);
  row.Optional("show_reward", show_reward);
  std::string rewards, place;
  row.Optional("box_reward", rewards);
  row("bg_pos", place);
  // Without prizes, box_reward stays empty.
  if (!rewards.empty() && rewards != "0") box_reward = ParseItems(rewards);
  // "120,-45" becomes x 120 and y -45.
  const TextParts point(place, ',');
  bg_pos = {point.Float(0), point.Float(1)};
}

void TreasureBuffInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row("desc", desc);
  row.Optional("pic", pic);
  row("eft", eft);
  row("need", need);
}

void TreasureRaffleInfo::Parse(Columns& row) {
  row("id", id);
  row("item_type", item_type);
  row("item_id", item_id);
  row("min_lv", min_lv);
  row("max_lv", max_lv);
  row("num", num);
  row("rand", rand);
  row("type", type);
}

std::optional<TreasureNpcInfo> TreasureNpcInfoList::GetTreasureNpcBySId(int stage) {
  const auto teams = Where(&TreasureNpcInfo::s_id, stage);
  // Several teams may name the same stage; the first one found counts, and a stage without a team
  // gives nothing.
  if (teams.empty()) return {};
  return teams.front();
}

}  // namespace game

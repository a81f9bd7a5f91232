/*
 * Fills an NPC's fixed strength from its table row, looks such rows up by id and words their
 * attack type. Fractions are stored in the table as whole numbers and scaled while parsing, so
 * code that builds a unit from the row can use them as they are.
 */
#include "battle/model/units/NpcInfo.h"

#include "app/text/Localization.h"

namespace game {

void NpcInfo::Parse(Columns& row) {
  constexpr float kParts = 10000, kPercent = 100;
  row("id", id);
  row("g_id", g_id);
  row.Share("mod_size", kPercent, mod_size);
  // The size is a factor for the figure, so a 0 in the table has to become the usual size.
  if (mod_size == 0) mod_size = 1;
  row("quality", quality);
  row("lv", lv);
  row("red", red);
  row("blue", blue);
  row("atk_type", atk_type);
  row("atk", atk);
  row("score", score);
  row.Share("sunder", kParts, sunder);
  row("suner_lv", suner_lv);
  row.Share("penetrate", kParts, penetrate);
  row("penetrate_lv", penetrate_lv);
  row("def", def);
  row("less_damage", less_damage);
  row("m_def", m_def);
  row("m_less_damage", m_less_damage);
  // Speed, reach and attack interval are scaled like the rates: 25000 in the table stands for 2.5.
  row.Share("move", kParts, move);
  row.Share("atk_distance", kParts, atk_distance);
  row.Share("atk_speed", kParts, atk_speed);
  row.Share("hit", kParts, hit);
  row("hit_lv", hit_lv);
  row.Share("crit", kParts, crit);
  row("crit_lv", crit_lv);
  row.Share("crit_damage", kParts, crit_damage);
  row("crit_damage_lv", crit_damage_lv);
  row.Share("dodge", kParts, dodge);
  row("dodge_lv", dodge_lv);
  row.Share("block", kParts, block);
  row("block_lv", block_lv);
  row.Share("critical_block", kParts, critical_block);
  row("critical_block_lv", critical_block_lv);
  row.Share("quickness", kParts, quickness);
  row("quickness_lv", quickness_lv);
  row.Share("atk_get_red", kParts, atk_get_red);
  row("atk_get_red_lv", atk_get_red_lv);
  row.Share("cure", kParts, cure);
  row("cure_lv", cure_lv);
  row.Share("deadly", kParts, deadly);
  row("deadly_lv", deadly_lv);
  row.Share("heal", kParts, heal);
  row("heal_lv", heal_lv);
  row.Optional("boss_lv", boss_lv);
  row.Optional("rebirth", rebirth);
}

std::string NpcInfo::atkTypeDes() const {
  constexpr TextId<> kAttackTypes[] = {TextId{7}, TextId{8}, TextId{9}};
  // The range check guards the array index: type 2 takes index 1 and so text 8, while 0 or 4 gives
  // an empty string.
  return atk_type >= 1 && atk_type <= 3 ? Text(kAttackTypes[atk_type - 1]) : "";
}

const NpcInfo* NpcInfoList::GetNpcInfo(int key) {
  const NpcInfo* npc = Find<NpcInfo>(key);
  // A missing row is only logged, so the caller still has to handle null.
  if (!npc) Debugger::LogError(Format("根据id={0}找不到对于npc数据", key));
  return npc;
}

}  // namespace game

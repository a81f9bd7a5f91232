#pragma once
#include "world/make/Foes.h"

// Each maker adds the tables that follow one formula; main.cpp calls them in turn.
namespace game::world {

/// "general_card_QUALITY" and "quality_list", from "general_list".
void MakeCards(MadeTables& tables);
/// The power of five generals at par.
int ParPower(const MadeTables& tables, int level);
/// "user_lv" and "general_card_lv".
void MakeLevels(MadeTables& tables);
/// What improves a card: its own equipment, skill levels, stars and the rebirth.
void MakeGrowth(MadeTables& tables);
/// The costs of refining, the forge, and the levels of divine weapons.
void MakeEquipment(MadeTables& tables);
/// "skill_list" and the bundle "SkillDetailInfo", from world/skills/.
void MakeSkills(MadeTables& tables);
/// The foes with fixed numbers, from lists/foes/.
void MakeListedFoes(MadeTables& tables, Foes& foes);
/// The stages that have a story before their battle, and after it.
struct Talks {
  std::set<int> before, after;
};
/// "stage_talk_CHAPTER" and "stage_talk_battle", from lists/talks/.
Talks MakeTalks(MadeTables& tables);
/// "part", "chapter", "stage_CHAPTER" and "stage_frist_reward", from lists/stages/.
void MakeStages(MadeTables& tables, Foes& foes, const Talks& talks);
/// The four tables "elite_...", from lists/elite/.
void MakeEliteStages(MadeTables& tables, Foes& foes);
/// "eight_battle_formation_info", from lists/tower/.
void MakeTower(MadeTables& tables, Foes& foes);
/// The "star_..." tables of mansions and bosses, and "treasure_npc", from lists/stars/.
void MakeStars(MadeTables& tables, Foes& foes);
/// "country_war_npc": a soldier of each road for every fifth level.
void MakeLaneSoldiers(MadeTables& tables, Foes& foes);

/// "battle_war", "battle_npc_mem_WAR" and "battle_reward_info", from lists/routes/.
void MakeCampaignMap(MadeTables& tables, Foes& foes);

/// The ladder's guards and rewards, "boss", "carry_lv" and "carry_npc".
void MakePvp(MadeTables& tables, Foes& foes);
/// "city_lv" and the goddesses' levels.
void MakeHome(MadeTables& tables);
/// "general_card_prob", from lists/draws/.
void MakeDrawPools(MadeTables& tables);

}  // namespace game::world

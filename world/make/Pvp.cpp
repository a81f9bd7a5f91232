/*
 * Makes the opponents of three features by fixed formulas and registers each of their generals
 * with Foes in one shared block. Rows refer to a team by the numbers that Foes returns, joined
 * into one text. The tiers, levels and names are counted by loops, so tables of constants and loop
 * bounds must be changed together.
 */
#include "world/make/Costs.h"
#include "world/make/Makers.h"
#include "world/rules/cards/Par.h"

// The foes and the rising numbers of the ladder, the world boss and the escort.

namespace game::world {
namespace {

using engine::Format;

constexpr int kPvpBlock = 27;

std::vector<int> TeamAt(int level, double strength, const std::vector<int>& generals, Foes& foes) {
  std::vector<int> team;
  for (const int general : generals)
    team.push_back(foes.Numbered(kPvpBlock, {general, level, strength, strength}));
  return team;
}

void MakeLadderTier(int tier, MadeTables& tables, Foes& foes) {
  // Read with tier - 1, so there must be an entry for each of the six tiers that MakePvp asks for.
  constexpr int kCredits[] = {0, 30, 350, 1200, 3000, 8500};  // as in "mult_sports_lv"
  constexpr const char* kGuards[] = {"守擂力士", "守擂军师", "守擂神射"};
  const std::vector<int> teams[] = {{74, 29, 25, 6, 63}, {51, 19, 3, 2, 57}, {46, 52, 11, 18, 20}};
  const int level = 30 + 5 * tier;
  for (int i = 0; i < 3; ++i) {
    MadeRow& npc = tables.Row("DB/mult_sports_npc");
    npc("id", tier * 10 + i + 1)("name", kGuards[i])("type", 1)("s_lv", tier)("lv", level);
    npc("pic", teams[i].front())("pic_qua", QualityFor(level))(
        "mem", Joined(TeamAt(level, 0.9, teams[i], foes)));
    // Tier 1 is level 35, so its guards score 20825, 20945 and 21065, and their credits are 5, 10
    // and 15.
    npc("score", level * level * 17 + 120 * i)("credit", kCredits[tier - 1] + 5 * (i + 1));
    // Guards of the first tier have no goddess: both her id and her star are 0.
    npc("goddess_id", tier > 1 ? i + 1 : 0)("goddess_star", tier - 1);
  }
  // The last of a tier earns what the first of the tier below does.
  const struct {
    int best, worst, honor;
  } kBands[] = {
      {1, 1, 40 * tier + 40}, {2, 2, 40 * tier + 30}, {3, 3, 40 * tier + 20}, {4, 50, 40 * tier}};
  for (const auto& [best, worst, honor] : kBands) {
    MadeRow& band = tables.Row("DB/mult_sports_reward");
    // The better rank is the smaller number, so min_rank takes the worst one: the last band has
    // min_rank 50 and max_rank 4.
    band("id", tier)("min_rank", worst)("max_rank", best)("show_type", 1);
    band("reward", Format("32:1:{0}|1:0:{1}", honor, 100 * honor));
  }
}

void MakeWorldBosses(MadeTables& tables, Foes& foes) {
  constexpr double kLife = 20, kAttack = 1.6;  // times par
  constexpr int kFirstLevel = 20, kLastLevel = 100, kLevelsApart = 10;
  constexpr struct {
    const char* name;
    int general, ground;
  } kBosses[] = {{"汜水猛将 华雄", 74, 1},
                 {"天公将军 张角", 208, 3},
                 {"西凉魔王 董卓", 10, 7},
                 {"无双飞将 吕布", 61, 1}};
  int id = 0;
  for (int level = kFirstLevel; level <= kLastLevel; level += kLevelsApart) {
    // The id is still the count of bosses made so far, as it is raised only below. Nine levels
    // share four bosses in turn, so the first one returns at levels 60 and 100.
    const auto& [name, general, ground] = kBosses[size_t(id) % std::size(kBosses)];
    MadeRow& boss = tables.Row("DB/boss");
    boss("id", ++id)("name", name)("rand", 1)("bg_id", ground);
    boss("npc", foes.Numbered(kPvpBlock, {general, level, kLife, kAttack, 150, true}));
    // Skill numbers are the general's number times 100 plus a place: general 74 shows 7401, 7402,
    // 7403 and 7406.
    boss("show_skill",
         Joined({general * 100 + 1, general * 100 + 2, general * 100 + 3, general * 100 + 6}));
  }
}

void MakeEscort(MadeTables& tables, Foes& foes) {
  constexpr int kLevels = 60;
  constexpr const char* kRanks[] = {"趟子手", "镖师", "镖头", "总镖头"};
  for (int level = 1; level <= kLevels; ++level) {
    // Integer division gives each rank 15 levels: level 15 is still at index 0, level 16 is at 1,
    // and level 60 is at 3.
    tables.Row("DB/carry_lv")("lv", level)("need_exp", 100 * level)(
        "name", kRanks[(level - 1) * 4 / kLevels])("skill", level > 1 ? 1 : 0);
  }
  constexpr const char* kTraders[] = {"幽州马贩", "徐州粮商", "荆州布商", "益州茶商",
                                      "江东盐商", "西凉驼队", "洛阳官银", "汉中药商",
                                      "河北铁商", "南中贡使", "许都军需", "交州海商"};
  constexpr int kOwners[] = {15, 35, 9, 22, 76, 39, 71, 63, 25, 26, 6, 74};
  for (int i = 0; i < std::ssize(kTraders); ++i) {
    // Four traders in a row share a carriage: the first four, at levels 14 to 26, have carriage 1,
    // and the last, at level 58, has carriage 3.
    const int level = 14 + 4 * i, carriage = 1 + i / 4;
    MadeRow& npc = tables.Row("DB/carry_npc");
    npc("id", i + 1)("name", kTraders[i])("lv", level)("c_id", carriage)("num", 100 * carriage)(
        "rand", 1)("pic", kOwners[i]);
    // The trader's picture is also the general who leads his team, before the same three soldiers.
    npc("mem", Joined(TeamAt(level, 0.8, {kOwners[i], 81, 82, 83}, foes), ':'));
  }
}

}  // namespace

void MakePvp(MadeTables& tables, Foes& foes) {
  constexpr int kTiers = 6;
  for (int tier = 1; tier <= kTiers; ++tier) MakeLadderTier(tier, tables, foes);
  MakeWorldBosses(tables, foes);
  MakeEscort(tables, foes);
}

}  // namespace game::world

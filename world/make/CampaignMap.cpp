/*
 * Builds the wars of the campaign map by joining written tables with the lines of "routes".
 * MakeCampaignMap pairs a campaign with the lines whose route belongs to it and calls MakeWar for
 * each "difficulty:level" entry in the campaign's "lv" cell. MakeWar writes the war with its two
 * helpers, then follows the points of the route, adding a line-up where there is a fight and a
 * reward row where the kind of point yields something. The helpers come from one block of numbers
 * in the shared Foes, so equal ones share a row.
 */
#include "app/text/TextParts.h"
#include "world/make/Costs.h"
#include "world/make/Makers.h"
#include "world/make/Waves.h"

namespace game::world {
namespace {

using engine::Format;

constexpr int kCampaignMapBlock = 24;
constexpr int kArmyDoctor = 85;  // comes where the helper is on the run already
constexpr int kFinalPoint = 2, kBattlePoint = 4, kChestPoint = 6, kExitPoint = 9, kRandomPoint = 10;

std::string CellOf(const engine::Xml& row, const char* column) { return row.Child(column)->Text(); }
int NumberIn(const engine::Xml& row, const char* column) {
  return engine::ToInt(CellOf(row, column));
}

/// Returns "kind:id:count|..." with each count multiplied.
std::string Multiplied(const std::string& items, int factor) {
  std::string text;
  for (const TextParts& item : TextParts::Entries(items)) {
    // With a factor of 2, "1:0:200|27:701:3" becomes "1:0:400|27:701:6".
    text += Format("{0}{1}:{2}:{3}", text.empty() ? "" : "|", item.Int(0), item.Int(1),
                   item.Int(2) * factor);
  }
  return text;
}

void MakeWar(const ListLine& team, int difficulty, int level, MadeTables& tables, Foes& foes) {
  // Route 12 at difficulty 3 gets the id 123. Ids stay apart only while a difficulty has one
  // digit.
  const int route = team.Int(0), campaign = route / 10, id = route * 10 + difficulty;
  const std::string prize = Multiplied(team.Word(6), difficulty);
  // At level 30, StagePay gives 4500, so the spoils are "1:0:2250|3:0:30".
  const std::string spoils = Format("1:0:{0}|3:0:{1}", StagePay(level) / 2, level);
  std::map<int, std::string> names;
  for (const engine::Xml& point : tables.Written("DB/battle_map_point"))
    names[NumberIn(point, "id")] = CellOf(point, "name");

  MadeRow& war = tables.Row("DB/battle_war");
  war("id", id)("b_id", campaign)("lv", difficulty)("name", team.Word(1))("desc", team.Word(7));
  war("route", route)("reward_show", prize)("reward", prize);
  war("helper", foes.Numbered(kCampaignMapBlock, {team.Int(3), level}));
  war("other_helper", foes.Numbered(kCampaignMapBlock, {kArmyDoctor, level}));

  for (const engine::Xml& step : tables.Written("DB/battle_route")) {
    if (NumberIn(step, "id") != route) continue;
    const int point = NumberIn(step, "p_id"), kind = NumberIn(step, "p_type");
    // War 123 and point 1205 give 12305. The line-up and the reward row share this key, so the
    // points of a route have to differ in their last two digits.
    const int key = id * 100 + point % 100;
    if (kind == kFinalPoint || kind == kBattlePoint || kind == kRandomPoint) {
      // Must hold at least one number, since a fight before the final point takes the first of
      // them.
      const std::vector<int> troops = ParseInts(team.Word(4));
      const bool isFinal = kind == kFinalPoint;
      const Waves waves = MakeWaves(foes, kCampaignMapBlock, level,
                                    Hardness::Named(isFinal ? "firstgate" : "early"), troops, point,
                                    isFinal ? team.Int(2) : troops.front());
      MadeRow& lineUp = tables.Row(Format("DB/battle_npc_mem_{0}", id));
      lineUp("id", key)("mem", waves.all)("show_mem", waves.shown)("reward", spoils);
    }
    const std::string chest = Multiplied(team.Word(5), difficulty);
    // The final point pays spoils and prize together, the exit the prize alone. A kind that is not
    // listed here gets no reward row.
    const std::map<int, std::string> yields{{kFinalPoint, spoils + "|" + prize},
                                            {kBattlePoint, spoils},
                                            {kChestPoint, chest},
                                            {kRandomPoint, chest},
                                            {kExitPoint, prize}};
    if (!yields.contains(kind)) continue;
    MadeRow& yield = tables.Row("DB/battle_reward_info");
    yield("id", key)("b_id", campaign)("lv", difficulty)("name", team.Word(1));
    yield("p_name", names.at(point))("p_type", kind)("reward", yields.at(kind));
  }
}

}  // namespace

void MakeCampaignMap(MadeTables& tables, Foes& foes) {
  for (const engine::Xml& campaign : tables.Written("DB/battle")) {
    for (const ListLine& team : tables.List("routes")) {
      // The last digit counts the routes within a campaign: 120 to 129 belong to campaign 12.
      if (team.Int(0) / 10 != NumberIn(campaign, "id")) continue;
      for (const TextParts& difficulty : TextParts::Entries(CellOf(campaign, "lv")))
        MakeWar(team, difficulty.Int(0), difficulty.Int(1), tables, foes);
    }
  }
}

}  // namespace game::world

/*
 * Fills one table with the soldiers of the three roads, a row for each road at every fifth level
 * from 5 to 90. The generals of a troop are first registered with Foes under one block, scaled
 * against par, and the row then lists the numbers that come back.
 */
#include "engine/text/Format.h"
#include "world/make/Foes.h"
#include "world/make/Makers.h"

namespace game::world {
namespace {

/// The soldiers of one road, and the troop that a player meets in them.
struct LaneKind {
  const char* name;
  int damage;  // to a building
  std::vector<int> troop;
};

constexpr int kCountryWarBlock = 28, kLaneLevelStep = 5, kHighestLaneLevel = 90;
constexpr double kLaneLife = 0.5, kLaneAttack = 1.2;  // times par

}  // namespace

void MakeLaneSoldiers(MadeTables& tables, Foes& foes) {
  const LaneKind kinds[] = {{"枪兵", 100, {81, 82, 83, 85}},
                            {"刀兵", 70, {81, 50, 83, 84}},
                            {"铁骑", 130, {88, 81, 82, 83}}};
  for (int level = kLaneLevelStep; level <= kHighestLaneLevel; level += kLaneLevelStep) {
    for (int road = 1; const LaneKind& kind : kinds) {
      std::vector<int> troop;
      for (const int general : kind.troop) {
        troop.push_back(foes.Numbered(kCountryWarBlock, {general, level, kLaneLife, kLaneAttack}));
      }
      MadeRow& row = tables.Row("DB/country_war_npc");
      // The id joins level and road: level 45 on road 2 gives 452.
      row("id", level * 10 + road)("name", kind.name)("country", 0)("lv", 1)("npc_lv", level);
      row("pic", engine::Format("c_npc_{0}", road))("mem", Joined(troop, ':'));
      row("damage", kind.damage)("road", road);
      ++road;
    }
  }
}

}  // namespace game::world

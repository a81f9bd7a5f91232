// make-tables WORLD TARGET: writes the tables that follow a formula. The build runs it.
#include <cstdio>

#include "world/make/Makers.h"

int main(int count, char** words) {
  using namespace game::world;
  try {
    if (count != 3) throw std::invalid_argument("usage: make-tables WORLD TARGET");
    MadeTables tables(words[1]);
    Foes foes(tables);
    MakeCards(tables);
    MakeLevels(tables);
    MakeGrowth(tables);
    MakeEquipment(tables);
    MakeSkills(tables);
    MakeDrawPools(tables);
    MakeHome(tables);
    MakePvp(tables, foes);
    MakeListedFoes(tables, foes);
    MakeStages(tables, foes, MakeTalks(tables));
    MakeEliteStages(tables, foes);
    MakeLaneSoldiers(tables, foes);
    MakeTower(tables, foes);
    MakeStars(tables, foes);
    MakeCampaignMap(tables, foes);
    tables.WriteTo(words[2]);
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}

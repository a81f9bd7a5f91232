// make-tables WORLD TARGET: writes the tables that follow a formula to TARGET/tables, and packs
// them with the written ones into TARGET/bundles. The build runs it, with the folder that it lies
// in.
#include <cstdio>

#include "app/assets/Bundle.h"
#include "app/log/Debugger.h"
#include "engine/base/Log.h"
#include "world/make/Makers.h"

int main(int count, char** words) {
  using namespace game::world;
  try {
    if (count != 3) throw std::invalid_argument("usage: make-tables WORLD TARGET");
    engine::Referable listener;
    bool hasMistakes = false;
    engine::Log::OnLine().Add(listener, [&](const engine::LogLine& line) {
      hasMistakes |= line.level > engine::LogLevel::Log;
    });
    game::Debugger::WriteAllErrors();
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
    const std::string target = words[2];
    tables.WriteTo(target + "/tables");
    if (!game::Bundle::PackAll(words[1] + std::string("/tables"), target + "/bundles")) return 1;
    return hasMistakes;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}

/*
 * Sets up an engine on the packed world tables and starts battles in it for benchmarks. The
 * constructor sets the data folder before it packs the tables, then registers the battlefield's
 * types and seeds chance, so that runs start alike. Begin steps the engine until the fight has
 * begun, so its callers can measure the fight alone.
 */
#pragma once
#include "app/assets/Bundle.h"
#include "battle/field/Battlefield2D.h"
#include "battle/model/PlayerData.h"
#include "battle/practice/PracticeFight.h"
#include "engine/draw/Drawing.h"
#include "engine/skins/Skin.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Resources.h"
#include "features/campaign/model/StageInfo.h"
#include "support/InSources.h"
#include "support/LineUps.h"
#include "support/TemporaryFolder.h"

namespace game {

/// An engine with the world's tables.
struct BattleBench {
  BattleBench() {
    Folders::SetData(data.Path());
    Resources::SetFolder(InSources("assets"));
    if (!Bundle::PackAll(InSources("world/tables"), Folders::Bundles())) std::abort();
    Battlefield2D::AddTypes(game.Types());
    Random().Seed(1);
  }
  ~BattleBench() { game.End(); }

  Ref<Object> Hud() { return Skin::Make("Game/Player/Battlefield/Battlefield2D", game.UiRoot()); }

  /// Returns a battle that has just begun.
  std::unique_ptr<PracticeFight> Begin(const ProtocolBuf::Warcorpsinfo_Pb& lineUps,
                                       Ref<Object> hud = {}, const StageInfo* stage = nullptr) {
    auto battle = std::make_shared<PlayerData>(PlayerType::LocalNpcs, 1);
    battle->type = stage ? PlayerType::PveNormal : PlayerType::SportAttack;
    battle->pveStageInfo = stage;
    auto fight = std::make_unique<PracticeFight>(battle, ReplyWith(lineUps), hud);
    while (!fight->HasBegun()) game.Step();
    return fight;
  }

  void DrawnFrame() {
    game.Step();
    Service<Drawing>().Prepare();
  }

  // Declared before the engine, so the folder is made first and outlives it.
  TemporaryFolder data;
  Engine game;
};

}  // namespace game

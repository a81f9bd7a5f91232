#include "battle/model/BattleGroundInfo.h"

#include "app/assets/AssetMgr.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace game {

void BGLayerDetailInfo::Parse(Columns& row) {
  row("speed", speed);
  row("fixWidth", fixWidth);
  row("maxIndex", maxIndex);
}

void BattleGroundInfo::Parse(Columns& row) {
  row("id", id);
  row.Rows("layer", layers);
}

std::string BGLayerDetailInfo::TileName(int number) const {
  return engine::Format("{0}_{1}", engine::NumberText(speed), number);
}

const BattleGroundInfo* BattleGroundInfoList::GetBattleGroundById(int id) {
  auto& cache = Service<BattleGroundInfoList>().cache;
  if (const auto known = cache.find(id); known != cache.end()) return &known->second;
  const auto root =
      Service<AssetMgr>().CreateXMLDocument(AssetType::BattleGroundInfo, std::to_string(id));
  if (!root) return nullptr;
  BattleGroundInfo ground;
  Columns row(*root, false);
  ground.Parse(row);
  if (row.Fault().empty()) return &(cache[id] = std::move(ground));
  Log::Error(Format("the battle ground {0} cannot be used, {1}", id, row.Fault()));
  return nullptr;
}

}  // namespace game

#pragma once
#include <map>

#include "app/assets/ResourceMgr.h"
#include "battle/model/units/PersonModel.h"
#include "engine/objects/Routine.h"

namespace engine {
class Camera;
}

namespace game {

class BattlePool;
class PlayerData;

/// Loads ahead what the units of a wave may show and play, and lets go of what none of them needs.
class BattleAssets {
 public:
  explicit BattleAssets(BattlePool& pool) : pool(pool) {}
  ~BattleAssets();

  /// Works out what the defenders of the wave need, and on wave 0 the attackers and goddesses too.
  void ParseAsset(const PlayerData& battle, int round);
  /// The same for units without a battle around them.
  void ParseAsset(const PersonModels& attackers, const PersonModels& defenders, int round,
                  const SkillRow& attackGoddess = {}, const SkillRow& defendGoddess = {});
  /// Loads it over some frames. With a camera, the pictures are made in the size that it shows.
  Routine PrepareAsset(int round, Ref<Camera> camera);

  bool Needs(const std::string& path) const {
    return resPathsAttack.contains(path) || resPathsDefend.contains(path);
  }

 private:
  /// A resource, and for a figure the scale in which it stands on the field.
  struct Need : URLSrc {
    float figureScale = 0;
    bool isScenery = false;  // a tile of the place to which a skill leads
  };
  using Paths = std::map<std::string, Need>;
  class Collector;

  void ClearNoUsedResPaths();
  Routine Load(const Paths& paths, const char* announcement, Ref<Camera> camera);

  BattlePool& pool;
  Paths resPathsAttack, resPathsDefend, resPathsLoaded;
};

}  // namespace game

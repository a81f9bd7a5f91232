/*
 * Works out which resources the units and goddess skills of both sides may need, then loads them
 * over several frames. ParseAsset() comes first: it fills a set of paths for each side and gives
 * up what is loaded but no longer needed. PrepareAsset() then walks these sets, loads what
 * resPathsLoaded doesn't hold yet and readies reusable objects in the pool, with their pictures
 * made if there is a camera. The attackers' set is built in round 0 and stands for later rounds,
 * while the defenders' is built anew each time.
 */
#include "battle/field/BattleAssets.h"

#include "battle/field/BattlePool.h"
#include "battle/model/BattleGroundInfo.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/skills/SkillExecuter.h"
#include "battle/unit/Actions.h"
#include "engine/draw/Drawable3D.h"
#include "engine/draw/cameras/Camera.h"

namespace game {
namespace {

/// Has the drawings of a waiting object turned into pixels, as if it were shown at these scales.
void MakePicturesOf(Object& object, std::span<const float> scales, const Camera& camera) {
  object.SetActive(true);
  for (const float scale : scales) {
    object.SetScale(scale);
    for (const auto& drawable : object.Below<Drawable3D>(Sweep::All))
      drawable->MakePictures(camera);
  }
  object.SetActive(false);
}

}  // namespace

/// Gathers the resources of one unit, or of a goddess's skill, into the set of its side.
class BattleAssets::Collector {
 public:
  // A null `unit` stands for a goddess's skill: effect names are then taken without a skin, and
  // ParseAssetForPerson() must not be called, as it dereferences the unit.
  Collector(Paths& paths, const PersonModel* unit) : paths(paths), unit(unit) {}

  void ParseAssetForPerson() {
    const GModelInfo& model = *unit->gModelInfo;
    const GModelInfo::Figure& figure = unit->SkinFigure();
    const float scale = unit->figureScale();
    // The scale goes along so that a figure is drawn at this one size, not at the four meant for
    // effects.
    Add(ResourceMgr::GetPath(ResourceType::GModel, figure.gModel), true, scale);
    Add(ResourceMgr::GetPath(ResourceType::GAni, figure.gAni), false);
    for (const std::string& weapon : {figure.gWeapon1, figure.gWeapon2}) {
      if (!weapon.empty()) Add(ResourceMgr::GetPath(ResourceType::GWeapon, weapon), false);
    }
    Strike(model);
    for (const std::string& sound : {model.sndMiss, model.sndDodge, model.sndBlock}) Sound(sound);
    if (model.healingAttack) Strike(*model.healingAttack);
    if (unit->suckBlood() > 0) Effect(ActionAttack::suckBloodEffect.path);
    for (const GModelInfo::ActionInfo& action : model.actions) {
      Effects(action.effects);
      Sound(action.snd);
    }
    for (const SkillRow& skill : unit->skillDetailInfos) ParseAssetForSkill(*skill);
  }

  void ParseAssetForSkill(const SkillDetailInfo& skill) {
    for (const auto& row : skill.exeInfos) {
      if (row) ParseAssetForSkillExe(*row);
    }
    for (const BuffRow& buff : skill.buffInfos) ParseAssetForBuffInfo(*buff);
  }

 private:
  void ParseAssetForSkillExe(const SkillExeInfo& row) {
    Effects(row.riseEffects);
    Effects(row.riseUIEffects);
    Effects(row.bgUIEffects);
    for (const EffectInfo& effect : row.skillCreateEffects) {
      Add(EffectInfo::GetEffectName(effect.path), true);  // shown by the target, in his skin
    }
    if (row.hasScene()) Scenery(row.scene);
    for (const std::string& sound : row.sndStart) Sound(sound);
    Sound(row.sndAffect);
    Sound(row.sndExe);
    // Effect() puts the folder in front itself, after the skin has had its say on the bare name,
    // so a path that already starts with the folder loses it first.
    const std::string folder = EffectInfo::GetEffectName("");
    for (const std::string& path : SkillExecuter::ParseAsset(row)) {
      Effect(path.starts_with(folder) ? path.substr(folder.size()) : path);
    }
  }

  /// The tiles of a place that are seen first.
  void Scenery(int id) {
    constexpr int kTilesInView = 2;
    const BattleGroundInfo* place = BattleGroundInfoList::GetBattleGroundById(id);
    if (!place) return;
    for (const BGLayerDetailInfo& layer : place->layers) {
      // A layer with a maxIndex of 5 gives tiles 0 and 1, one with 1 gives tile 0, and one with 0
      // gives none.
      for (int tile = 0; tile < std::min(layer.maxIndex, kTilesInView); ++tile) {
        const std::string path = Format("Battleground/{0}/{1}", id, layer.TileName(tile));
        paths.try_emplace(path, Need{{path, true}, 1, true});
      }
    }
  }

  void ParseAssetForBuffInfo(const BuffInfo& buff) {
    if (buff.effectInfo) Effect(buff.effectInfo->path);
    Effects(buff.affectEffects);
    Sound(buff.snd);
    Sound(buff.affectSnd);
  }

  /// What a normal attack and a healing one have in common.
  void Strike(const auto& row) {
    if (row.attackMissile) {
      Effect(row.attackMissile->path);
      Sound(row.attackMissile->snd);
    }
    Effects(row.attackCreateEffects);
    for (const std::string& sound : row.sndHit) Sound(sound);
    Sound(row.sndCrit);
  }

  void Effects(const std::vector<EffectInfo>& effects) {
    for (const EffectInfo& effect : effects) Effect(effect.path);
  }
  void Effect(const std::string& name) {
    if (!name.empty()) Add(EffectInfo::GetEffectName(unit ? unit->SkinEffect(name) : name), true);
  }
  void Sound(const std::string& name) {
    if (!name.empty()) Add("Sound/" + name, false);
  }
  void Add(const std::string& path, bool cacheGO, float figureScale = 0) {
    // The first entry for a path stays, so a second unit with the same model doesn't change the
    // scale already noted.
    paths.try_emplace(path, Need{{path, cacheGO}, figureScale});
  }

  Paths& paths;
  const PersonModel* unit;
};

BattleAssets::~BattleAssets() {
  if (Engine::IsQuitting()) return;
  for (const auto& [path, need] : resPathsLoaded) ResourceMgr::UnLoadAsset(path);
}

void BattleAssets::ParseAsset(const PlayerData& battle, int round) {
  ParseAsset(battle.attackers, battle.defenders, round, battle.attackGoddessSkill,
             battle.defendGoddessSkill);
}

void BattleAssets::ParseAsset(const PersonModels& attackers, const PersonModels& defenders,
                              int round, const SkillRow& attackGoddess,
                              const SkillRow& defendGoddess) {
  const auto collect = [](Paths& paths, const PersonModels& units, const SkillRow& goddess) {
    paths.clear();
    if (goddess) Collector(paths, nullptr).ParseAssetForSkill(*goddess);
    for (const auto& unit : units) Collector(paths, unit.get()).ParseAssetForPerson();
  };
  if (round == 0) collect(resPathsAttack, attackers, attackGoddess);
  collect(resPathsDefend, defenders, defendGoddess);
  // Comes after the sets are refilled, so that a path shared by the old and the new defenders
  // stays loaded.
  ClearNoUsedResPaths();
}

void BattleAssets::ClearNoUsedResPaths() {
  std::erase_if(resPathsLoaded, [this](const auto& loaded) {
    if (Needs(loaded.first)) return false;
    if (loaded.second.cacheGO) pool.ClearGameObject(loaded.first);
    ResourceMgr::UnLoadAsset(loaded.first);
    return true;
  });
}

Routine BattleAssets::PrepareAsset(int round, Ref<Camera> camera) {
  if (round == 0) {
    co_await Load(resPathsAttack, "开始懒加载战场[攻方]有可能会用到的资源,需要加载总个数:{0}",
                  camera);
  }
  co_await Load(resPathsDefend, "开始懒加载战场[守方]有可能会用到的资源,需要加载总个数:{0}",
                camera);
}

// `paths` is held by reference across the waits, so the set must not be refilled, nor this object
// destroyed, before the routine has ended.
Routine BattleAssets::Load(const Paths& paths, const char* announcement, Ref<Camera> camera) {
  // A drawing is made in four sizes at most; what grows or shrinks then takes the next larger one.
  static constexpr float kEffectScales[] = {2, 1.4f, 1, 0.6f};
  Debugger::LogAddKey("Player", Format(announcement, paths.size()));
  int loads = 0;
  for (const auto& [path, need] : paths) {
    // Passed over before it is recorded, so that a later call with a camera can still load it.
    if (need.isScenery && !camera) continue;
    // Tests and records in one step: a path already there, from the other side or an earlier
    // round, costs neither a load nor a frame.
    if (!resPathsLoaded.try_emplace(path, need).second) continue;
    if (!need.cacheGO) {
      ResourceMgr::Load(path, true);
    } else if (Object* waiting = pool.RrepareGameObject(path); waiting && camera) {
      MakePicturesOf(*waiting,
                     need.figureScale > 0 ? std::span(&need.figureScale, 1) : kEffectScales,
                     *camera);
    }
    // Scenery must not wait, as it is passed over without a camera and the number of frames would
    // then differ. Of the rest, a figure takes a frame of its own and other paths share one in
    // pairs: one figure and four others make three frames.
    if (need.isScenery) continue;
    // The same number of frames whether it is drawn or not, so that the fight comes out the same.
    if (need.figureScale > 0 || ++loads % 2 == 0) co_await NextFrame();
  }
}

}  // namespace game

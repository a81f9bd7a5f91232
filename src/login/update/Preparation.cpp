#include "login/update/Preparation.h"

#include "app/Toolkit.h"
#include "app/assets/AssetMgr.h"
#include "app/assets/ResourceMgr.h"
#include "app/tables/ItemTables.h"
#include "battle/model/BattleConstants.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "features/campaign/model/ChapterInfo.h"
#include "player/model/NoticeInfo.h"
#include "player/model/PropInfo.h"
#include "player/model/UnlockInfo.h"
#include "player/model/UserLvInfo.h"
#include "ui/common/CommonScreens.h"

namespace game {
namespace {

template <AssetType type>
void Load() {
  auto& assets = Service<AssetMgr>();
  if (AssetMgr::HasBundle(type)) assets.GetAssetBundle(AssetMgr::GetAssetBundlePath(type), true);
}

template <ResourceType type>
void Load() {
  ResourceMgr::GetUIAtlas(type);
}

template <class Row>
void Load() {
  All<Row>();
}

/// They are read only once, so not before their tables are there.
void LoadBattleConstants() {
  if (AssetMgr::HasBundle(AssetType::DB)) BattleConstants::Get();
}

constexpr void (*kSteps[])() = {
    Load<AssetType::DB>,
    Load<AssetType::SkillDetailInfo>,
    Load<AssetType::BattleGroundInfo>,
    Load<AssetType::GModelInfo>,
    Load<ResourceType::IconGHead>,
    Load<ResourceType::IconProp>,
    Load<ResourceType::IconSkill>,
    BeginTips,
    Load<SkillInfo>,
    Load<GeneralInfo>,
    Load<QualityInfo>,
    Load<ChapterInfo>,
    Load<NoticeInfo>,
    Load<UnlockInfo>,
    Load<UserLvInfo>,
    Load<PropInfo>,
    Load<ItemTypeInfo>,
    LoadBattleConstants,
};

}  // namespace

Routine Prepare() {
  for (const auto step : kSteps) {
    co_await NextFrame();
    step();
  }
}

}  // namespace game

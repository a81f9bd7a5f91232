#include "app/assets/ResourceMgr.h"

#include "app/log/Debugger.h"
#include "engine/skins/Skin.h"
#include "engine/text/Format.h"

namespace game {

std::string ResourceMgr::GetPath(ResourceType type, const std::string& name) {
  switch (type) {
    case ResourceType::Effect:
      return "Effects/" + name;
    case ResourceType::GModel:
      return "GModel/" + name;
    case ResourceType::GAni:
      return "GAni/" + name;
    case ResourceType::GWeapon:
      return "GWeapon/" + name;
    default:
      break;
  }
  Debugger::LogError(Format("没有找到资源,resourceType={0}", static_cast<int>(type)));
  return "";
}

std::string ResourceMgr::GetPath(ResourceType type) {
  switch (type) {
    case ResourceType::IconEquip:
      return "Icon/EquipAtlas";
    case ResourceType::IconGHead:
      return "Icon/GHeadAtlas";
    case ResourceType::IconProp:
      return "Icon/PropAtlas";
    case ResourceType::IconStone:
      return "Icon/StoneAtlas";
    case ResourceType::IconSkill:
      return "Icon/SkillAtlas";
    case ResourceType::IconAchievement:
      return "Icon/AchievementAtlas";
    case ResourceType::IconGenre:
      return "Icon/GenreAtlas";
    case ResourceType::IconActivity:
      return "Icon/ActivityAtlas";
    case ResourceType::IconEscort:
      return "Icon/EscortAtlas";
    case ResourceType::IconNewEquip:
      return "Icon/NewEquipAtlas";
    case ResourceType::IconExplore:
      return "Icon/ExploreAtlas";
    case ResourceType::IconUnionTech:
      return "Icon/UnionTechAtlas";
    case ResourceType::IconKingRichesAtlas:
      return "Icon/KingRichesAtlas";
    default:
      break;
  }
  Debugger::LogError(Format("没有找到ResourceType资源,assetType={0}", static_cast<int>(type)));
  return "";
}

Ref<Atlas> ResourceMgr::GetUIAtlas(ResourceType type) { return GetUIAtlas(GetPath(type)); }

Ref<Atlas> ResourceMgr::GetUIAtlas(const std::string& path) {
  return path.empty() ? Ref<Atlas>() : Atlas::Load(path);
}

bool ResourceMgr::SetUISprite(Ref<Sprite> sprite, ResourceType atlas, const std::string& name) {
  return SetUISprite(sprite, GetPath(atlas), name);
}

bool ResourceMgr::SetUISprite(Ref<Sprite> sprite, const std::string& atlas,
                              const std::string& name) {
  if (!sprite) return false;
  sprite->SetAtlas(GetUIAtlas(atlas));
  if (!name.empty()) sprite->SetSpriteName(name);
  return true;
}

Ref<Object> ResourceMgr::CreateGameObject(const std::string& path, Ref<Object> parent,
                                          Vector3 position) {
  return Skin::Make(path, parent, position);
}

}  // namespace game

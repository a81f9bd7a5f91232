#include "app/assets/ResourceMgr.h"

#include "app/log/Debugger.h"
#include "engine/motion/ClipSet.h"
#include "engine/objects/Engine.h"
#include "engine/skins/Skin.h"
#include "engine/skins/SkinTree.h"
#include "engine/sound/Speaker.h"
#include "engine/storage/Resources.h"
#include "engine/text/Format.h"

namespace game {
namespace {

constexpr const char* kResourceLog = "Asset";

struct ResourceCache {
  std::unordered_map<std::string, std::shared_ptr<const Resource>> byPath;
  std::set<std::string> missingAtlases;  // each is logged once
};

std::optional<Resource> ReadResource(const std::string& path) {
  if (Skin::Exists(path)) {
    if (!Service<SkinLibrary>().Find(path)) return {};
    return Resource{Resource::Template};
  }
  if (const std::string file = Resources::FindFile(path, {".ogg"}); !file.empty()) {
    return Resource{Resource::Sound, Service<Speaker>().Prepare(file)};
  }
  if (!Resources::FindFile(path, {".atlas.xml"}).empty()) {
    if (!Atlas::Load(path)) return {};
    return Resource{Resource::Icons};
  }
  if (Resources::FindFile(path, {".xml", ".txt"}).empty()) return {};
  if (!path.starts_with(ResourceMgr::GetPath(ResourceType::GAni, ""))) {
    return Resource{Resource::Text};
  }
  auto clips = ClipSet::Load(path);
  if (!clips) return {};
  return Resource{Resource::Animations, std::move(clips)};
}

}  // namespace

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

std::shared_ptr<const Resource> ResourceMgr::Load(const std::string& path, bool cacheAsset) {
  auto& cache = Service<ResourceCache>().byPath;
  if (const auto known = cache.find(path); known != cache.end()) return known->second;
  Debugger::LogAddKey(kResourceLog, Format("Load assset frome resource folder,path:{0},cache:{1}",
                                           path, cacheAsset ? "True" : "False"));
  const auto read = ReadResource(path);
  if (!read) Debugger::LogErrorAddKey(kResourceLog, "Resources中找不到资源：" + path);
  const auto resource = read ? std::make_shared<const Resource>(*read) : nullptr;
  if (cacheAsset) {
    cache[path] = resource;
    Debugger::LogWarningAddKey(kResourceLog, "Asset对象被缓存,Resource'path=" + path);
  }
  return resource;
}

void ResourceMgr::UnLoadAsset(const std::string& path) {
  if (Service<ResourceCache>().byPath.erase(path) == 0) return;
  Debugger::LogWarningAddKey(kResourceLog, "Asset对象被卸载,Resource' path=" + path);
}

void ResourceMgr::ClearCache() { Service<ResourceCache>().byPath.clear(); }

Ref<Atlas> ResourceMgr::GetUIAtlas(ResourceType type) { return GetUIAtlas(GetPath(type)); }

Ref<Atlas> ResourceMgr::GetUIAtlas(const std::string& path) {
  if (path.empty()) return {};
  const Ref<Atlas> atlas = Atlas::Load(path);
  if (!atlas && Service<ResourceCache>().missingAtlases.insert(path).second) {
    Debugger::LogError(Format("Resources中没有找到{0}对应的图集.", path));
  }
  return atlas;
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

std::optional<Xml> ResourceMgr::CreateXmlDoc(const std::string& path) {
  return Resources::ReadXml(path);
}

Ref<Object> ResourceMgr::CreateGameObject(const std::string& path, Ref<Object> parent,
                                          Vector3 position) {
  return Skin::Make(path, parent, position);
}

}  // namespace game

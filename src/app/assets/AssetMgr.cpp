#include "app/assets/AssetMgr.h"

#include "app/log/Debugger.h"
#include "app/tables/Tables.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/text/Format.h"

namespace game {
namespace {

constexpr size_t kRecentAssets = 20;
constexpr const char* kKey = "Asset";

const char* FileOf(AssetType type) {
  switch (type) {
    case AssetType::GModelInfo:
      return "GModelInfo";
    case AssetType::SkillDetailInfo:
      return "SkillDetailInfo";
    case AssetType::DB:
      return "DB";
    case AssetType::ClientDB:
      return "ClientDB";
    case AssetType::CountryDB:
      return "CountryDB";
    case AssetType::BattleGroundInfo:
      return "BattleGroundInfo";
    case AssetType::All:
      break;
  }
  return nullptr;
}

std::string KeyOf(const std::string& path, const std::string& name) {
  return name.empty() ? path : path + "|" + name;
}

}  // namespace

std::string AssetMgr::GetAssetBundlePath(AssetType type) {
  if (const char* file = FileOf(type)) return Folders::Bundles() + "/" + file + ".assetbundle";
  Debugger::LogError(Format("没有找到AssetBundle资源,assetType={0}", static_cast<int>(type)));
  return "";
}

bool AssetMgr::HasBundle(AssetType type) { return Files::Exists(GetAssetBundlePath(type)); }

std::shared_ptr<Bundle> AssetMgr::GetAssetBundle(const std::string& path, bool cache) {
  const auto known = bundles.find(path);
  if (known != bundles.end()) return known->second;
  std::error_code missing;
  const auto written = std::filesystem::last_write_time(path, missing);
  if (missing) {
    Debugger::LogErrorAddKey(kKey, Format("找不到资源：{0}", path));
    return nullptr;
  }
  const auto bad = broken.find(path);
  if (bad != broken.end() && bad->second == written) return nullptr;  // the log has it already
  Debugger::LogAddKey(kKey, Format("Load assset frome asset bundle, assetbundlePath={0}", path));
  auto bundle = Bundle::Open(path);
  if (!bundle) {
    broken[path] = written;
  } else if (cache) {
    bundles[path] = bundle;
    Debugger::LogWarningAddKey(kKey, "Asset对象被缓存,key=" + path);
  }
  return bundle;
}

std::shared_ptr<Asset> AssetMgr::FromCache(const std::string& key) {
  const auto kept = assets.find(key);
  if (kept != assets.end()) return kept->second;
  const auto recent = recentAssets.find(key);
  if (recent == recentAssets.end()) return nullptr;
  if (recent->second->IsLoaded()) return recent->second;
  recentAssets.erase(recent);  // its reader let go of it
  return nullptr;
}

std::shared_ptr<Asset> AssetMgr::LoadAsset(const std::string& path, const std::string& name,
                                           AssetCacheType cache) {
  const std::string key = KeyOf(path, name);
  if (auto known = FromCache(key)) return known;
  const auto bundle = GetAssetBundle(path, cache == CacheAssetBundle);
  if (!bundle) return nullptr;
  auto bytes = bundle->Read(name);
  if (!bytes) {
    Log::Warn(Format("{0} holds no asset \"{1}\"", path, name));
    return nullptr;
  }
  auto asset = std::make_shared<Asset>(std::move(*bytes));
  if (cache == CacheAssetObject) {
    assets[key] = asset;
    Debugger::LogWarningAddKey(kKey, "AssetObject对象被缓存,key=" + key);
  }
  if (cache == CacheNo) {
    if (recentAssets.size() > kRecentAssets) recentAssets.clear();
    recentAssets[key] = asset;
  }
  return asset;
}

std::optional<Xml> AssetMgr::CreateXMLDocument(AssetType type, const std::string& name,
                                               AssetCacheType cache) {
  const std::string path = GetAssetBundlePath(type);
  const auto asset = LoadAsset(path, name, cache);
  if (!asset) return {};
  std::string error;
  auto root = Xml::ParseOwn(asset->Release(), &error);  // the document stands for it
  if (!root) Log::Error(Format("{0}.xml in {1}, {2}", name, path, error));
  return root;
}

void AssetMgr::UnLoadAssetBundle(const std::string& path) {
  if (bundles.erase(path)) Debugger::LogWarningAddKey(kKey, "Asset对象被卸载,key=" + path);
}

void AssetMgr::UnLoadAsset(const std::string& path, const std::string& name) {
  const std::string key = KeyOf(path, name);
  if (assets.erase(key)) Debugger::LogWarningAddKey(kKey, "AssetObject对象被卸载,key=" + key);
}

void AssetMgr::GC() {
  if (cleaning.IsRunning() || Engine::IsQuitting()) return;
  cleaning = Start([this]() -> Routine {
    co_await NextFrame();
    recentAssets.clear();
    co_await NextFrame();
    Tables::Get().GC();
  });
}

void AssetMgr::ClearCache() {
  assets.clear();
  recentAssets.clear();
  bundles.clear();
}

}  // namespace game

#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <unordered_map>

#include "app/assets/AssetType.h"
#include "app/assets/Bundle.h"
#include "engine/objects/Owner.h"
#include "engine/text/Xml.h"

namespace game {

using namespace engine;

/// How long a loaded asset stays: with the last twenty or so, for good, or with its whole bundle.
enum AssetCacheType { CacheNo = 0, CacheAssetObject = 1, CacheAssetBundle = 2 };

/// Something taken out of a bundle. It stays usable when the bundle is closed, until it is
/// released.
class Asset {
 public:
  explicit Asset(std::string bytes) : bytes(std::move(bytes)) {}
  const std::string& Text() const { return bytes; }
  bool IsLoaded() const { return loaded; }
  std::string Release() {
    loaded = false;
    return std::exchange(bytes, {});
  }

 private:
  std::string bytes;
  bool loaded = true;
};

/// Takes tables, texts and battle data out of the downloaded bundles. A missing one is logged, and
/// read as empty or null.
class AssetMgr final : public Owner {
 public:
  /// Returns "", and logs an error, for a type without a file.
  static std::string GetAssetBundlePath(AssetType type);
  static bool HasBundle(AssetType type);

  /// With `cache` the bundle stays open for later loads.
  std::shared_ptr<Bundle> GetAssetBundle(const std::string& path, bool cache);

  /// An empty name means the main asset.
  std::shared_ptr<Asset> LoadAsset(const std::string& path, const std::string& name,
                                   AssetCacheType cache = CacheNo);
  std::shared_ptr<Asset> LoadAsset(AssetType type, const std::string& name,
                                   AssetCacheType cache = CacheNo) {
    return LoadAsset(GetAssetBundlePath(type), name, cache);
  }

  /// The root element of an XML asset. One that is broken is an error that names the line.
  std::optional<Xml> CreateXMLDocument(AssetType type, const std::string& name,
                                       AssetCacheType cache = CacheNo);

  void UnLoadAssetBundle(const std::string& path);
  void UnLoadAsset(const std::string& path, const std::string& name);

  /// Lets go of what is no longer needed, spread over the next frames.
  void GC();
  void ClearCache();

  std::string Describe() const override { return "the asset bundles"; }

 private:
  std::shared_ptr<Asset> FromCache(const std::string& key);

  std::unordered_map<std::string, std::shared_ptr<Bundle>> bundles;
  std::unordered_map<std::string, std::filesystem::file_time_type> broken;  // since when
  std::unordered_map<std::string, std::shared_ptr<Asset>> assets;           // kept for good
  std::unordered_map<std::string, std::shared_ptr<Asset>> recentAssets;     // emptied now and then
  RoutineHandle cleaning;
};

}  // namespace game

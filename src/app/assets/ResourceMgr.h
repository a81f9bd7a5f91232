#pragma once
#include <string>

#include "engine/text/Xml.h"
#include "engine/widgets/Sprite.h"

namespace game {

using namespace engine;

/// The kinds of things that ship with the client and are named by tables.
enum class ResourceType {
  All = -1,
  Effect = 1,
  GModel = 3,
  IconEquip = 13,
  IconGHead = 14,
  IconProp = 15,
  IconStone = 16,
  IconSkill = 17,
  IconAchievement = 18,
  GAni = 19,
  GWeapon = 20,
  IconGenre = 22,
  IconActivity = 23,
  IconEscort = 24,
  IconNewEquip = 28,
  IconExplore = 29,
  IconUnionTech = 30,
  IconKingRichesAtlas = 31
};

/// A built-in asset, read and ready for use.
struct Resource {
  enum Kind { Template, Animations, Sound, Icons, Text };
  Kind kind = Template;
  std::shared_ptr<const void> kept = {};  // holds in memory what would otherwise be read again
};

/// An asset that a battle loads ahead.
struct URLSrc {
  std::string path;
  bool cacheGO = false;  // a template whose objects the battle keeps in its pool
};

/// Finds and loads built-in effects, models and icons. The engine keeps what it has loaded, and
/// makes grey copies of atlases itself: `GetUIAtlas(type)->With({Look::Grey})`.
class ResourceMgr {
 public:
  /// Returns the path of an effect, model, animation or weapon. For any other kind it logs an error
  /// and returns "".
  static std::string GetPath(ResourceType type, const std::string& name);
  /// Returns the path of an icon atlas. For any other kind it logs an error and returns "".
  static std::string GetPath(ResourceType type);

  /// Reads a skin, set of animations, sound, atlas or text, so that its first use costs no frame.
  /// Returns null, with one log line, if it is missing. With `cacheAsset` the result stays, a null
  /// one too, until `UnLoadAsset`.
  static std::shared_ptr<const Resource> Load(const std::string& path, bool cacheAsset);
  static void UnLoadAsset(const std::string& path);
  static void ClearCache();

  static Ref<Atlas> GetUIAtlas(ResourceType type);
  static Ref<Atlas> GetUIAtlas(const std::string& path);

  /// Gives a sprite its atlas and, when one is given, its name. Returns false only if there is no
  /// sprite.
  static bool SetUISprite(Ref<Sprite> sprite, ResourceType atlas, const std::string& name = "");
  static bool SetUISprite(Ref<Sprite> sprite, const std::string& atlas,
                          const std::string& name = "");

  /// Changes only the atlas.
  static bool SetUISpriteAtlas(Ref<Sprite> sprite, const auto& atlas) {
    return SetUISprite(sprite, atlas);
  }

  /// Returns the root element of a built-in XML text, or nothing, with one log line, if it is
  /// missing or broken.
  static std::optional<Xml> CreateXmlDoc(const std::string& path);

  /// Makes a new tree of a skin. Returns an empty reference, with one log line, if the skin is
  /// missing.
  static Ref<Object> CreateGameObject(const std::string& path, Ref<Object> parent = {},
                                      Vector3 position = {});
};

}  // namespace game

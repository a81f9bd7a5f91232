#pragma once
#include <optional>
#include <string>

namespace game {

/// The settings that outlive the client, some of them kept for each player of this machine.
class PlayerPrefsHelper {
 public:
  // Keys that several features share.
  static constexpr const char* Passport = "passport";  // saved web accounts
  static constexpr const char* Guest = "mac";          // his id, also in device.txt
  static constexpr const char* AssetVersion = "c_v";
  static constexpr const char* AssetVersionLoading = "c_v_loading";  // of an unfinished update
  static constexpr const char* AssetVersionLoadingIndex = "c_v_loading_index";
  static constexpr const char* ClientNotice = "c_notice";  // the update notice already seen
  static constexpr const char* PlayerDoubleMode = "PlayerDoubleMode";  // for each player
  static constexpr const char* PlayerAutoMode = "PlayerAutoMode";      // for each player
  static constexpr const char* SceneEffect = "SceneEffect";
  static constexpr const char* GameSound = "GameSound";
  static constexpr const char* GameMusic = "GameMusic";

  /// `user` keeps a value for the player who is logged in.
  static void SetString(const std::string& key, const std::string& value, bool user = false);
  static void SetInt(const std::string& key, int value, bool user = false);
  static void SetFloat(const std::string& key, float value, bool user = false);
  static std::optional<std::string> GetString(const std::string& key, bool user = false);
  static int GetInt(const std::string& key, bool user = false);      // -1 if it is not stored
  static float GetFloat(const std::string& key, bool user = false);  // -1 if it is not stored
  static bool HasKey(const std::string& key, bool user = false);
  static void DeleteKey(const std::string& key, bool user = false);

  static std::string GetUserKey(const std::string& key);
};

}  // namespace game

#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "app/assets/AssetType.h"

namespace game {

/// Names and values of one "config" table. Its values hold for as long as the client runs.
class SettingsTable {
 public:
  /// `rows` names the elements that are settings, where others stand beside them; `missing` is what
  /// the log says of an unknown name.
  SettingsTable(AssetType bundle, const char* rows, const char* missing)
      : bundle(bundle), rows(rows), missing(missing) {}

  bool Has(std::string_view name) { return Find(name) != nullptr; }
  /// Without a fallback a missing name is logged each time, and reads as "" or 0.
  std::string GetString(std::string_view name);
  int GetInt(std::string_view name, std::optional<int> fallback = {});
  float GetFloat(std::string_view name, std::optional<float> fallback = {});

 private:
  struct Hash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
  };
  const std::string* Find(std::string_view name);
  const std::string* FindOrLog(std::string_view name);
  void Load();

  bool loaded = false;
  AssetType bundle;
  const char *rows, *missing;
  std::unordered_map<std::string, std::string, Hash, std::equal_to<>> values;
};

/// The costs, limits and battle constants that the client shares with the server.
class DBConfig {
 public:
  static std::string GetString(std::string_view name);
  static int GetInt(std::string_view name);
  static float GetFloat(std::string_view name);
};

/// The client's own settings: switches of features, descriptions, constants of how things look.
class ClientConfig {
 public:
  static bool Contains(std::string_view name);
  static std::string GetString(std::string_view name);
  static int GetInt(std::string_view name, std::optional<int> fallback = {});
  static float GetFloat(std::string_view name, std::optional<float> fallback = {});

  /// The kind of carriage shown for an escort of a level.
  static int GetCarryPicTypeByLv(int level);
};

}  // namespace game

#pragma once
#include <optional>
#include <string>

namespace engine {

/// Small settings that outlive the client. One value a key; a number reads back from its text.
/// Each change is written by `Saves`.
class Preferences {
 public:
  static std::optional<std::string> GetText(const std::string& key);
  static std::optional<int> GetInt(const std::string& key);
  static std::optional<float> GetFloat(const std::string& key);
  static void Set(const std::string& key, const std::string& value);
  static void Set(const std::string& key, int value);
  static void Set(const std::string& key, float value);
  static bool Has(const std::string& key);
  static void Delete(const std::string& key);
};

}  // namespace engine

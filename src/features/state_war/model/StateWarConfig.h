#pragma once
#include <string>
#include <string_view>

namespace game {

/// The settings that the client shares with the state war's server. A missing name is logged, and
/// reads as "" or 0.
class StateWarConfig {
 public:
  static std::string GetString(std::string_view name);
  static int GetInt(std::string_view name);
  static float GetFloat(std::string_view name);
  /// Returns what the table says the setting is for.
  static std::string GetIntro(std::string_view name);
};

}  // namespace game

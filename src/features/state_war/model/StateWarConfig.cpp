/*
 * Looks settings up by name in a cached table and converts their text to the type asked for. Each
 * getter goes through the same search, so a missing name is logged on every call.
 */
#include "features/state_war/model/StateWarConfig.h"

#include "app/Toolkit.h"

namespace game {
namespace {

struct WarSetting {
  static constexpr TableSpec spec{.name = "config", .cacheAll = true, .bundle = CountryDB};

  std::string name, value, intro;

  void Parse(Columns& row) {
    row("name", name);
    row("value", value);
    row.Optional("intro", intro);
  }
};

/// The first row of a name counts.
const WarSetting& WarSettingNamed(std::string_view name) {
  // Static, because the function returns a reference that must outlive the call.
  static const WarSetting missing;
  for (const WarSetting* row : All<WarSetting>()) {
    if (row->name == name) return *row;
  }
  Log::Error(Format("在config.xml未找到name={0}", std::string(name)));
  return missing;
}

}  // namespace

std::string StateWarConfig::GetString(std::string_view name) { return WarSettingNamed(name).value; }
int StateWarConfig::GetInt(std::string_view name) { return ToInt(GetString(name)); }
float StateWarConfig::GetFloat(std::string_view name) { return ToFloat(GetString(name)); }
std::string StateWarConfig::GetIntro(std::string_view name) { return WarSettingNamed(name).intro; }

}  // namespace game

#include "app/tables/Settings.h"

#include "app/assets/AssetMgr.h"
#include "app/log/Debugger.h"
#include "app/text/TextParts.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace game {
namespace {

struct GameSettings : SettingsTable {
  GameSettings() : SettingsTable(DB, nullptr, "在config.xml未找到name={0}") {}
};
struct ClientSettings : SettingsTable {
  ClientSettings() : SettingsTable(ClientDB, "row", "在client_config.xml未找到name={0}") {}
};

}  // namespace

void SettingsTable::Load() {
  if (loaded || !AssetMgr::HasBundle(bundle)) return;  // not downloaded yet
  loaded = true;
  const auto root = Service<AssetMgr>().CreateXMLDocument(bundle, "config");
  if (!root) return;
  for (const Xml& row : rows ? root->Children(rows) : root->Children()) {
    const auto name = row.Child("name"), value = row.Child("value");
    if (name && value) {
      values.emplace(name->Text(), value->Text());  // the first of equal names holds
    } else {
      Log::Error(Format("config.xml:{0}: a setting needs a name and a value", row.Line()));
    }
  }
}

const std::string* SettingsTable::Find(std::string_view name) {
  Load();
  const auto found = values.find(name);
  return found == values.end() ? nullptr : &found->second;
}

const std::string* SettingsTable::FindOrLog(std::string_view name) {
  const std::string* value = Find(name);
  if (!value) Debugger::LogError(Format(missing, name));
  return value;
}

std::string SettingsTable::GetString(std::string_view name) {
  const std::string* value = FindOrLog(name);
  return value ? *value : "";
}

int SettingsTable::GetInt(std::string_view name, std::optional<int> fallback) {
  const std::string* value = fallback ? Find(name) : FindOrLog(name);
  return value ? ToInt(*value, fallback.value_or(0)) : fallback.value_or(0);
}

float SettingsTable::GetFloat(std::string_view name, std::optional<float> fallback) {
  const std::string* value = fallback ? Find(name) : FindOrLog(name);
  return value ? ToFloat(*value, fallback.value_or(0)) : fallback.value_or(0);
}

std::string DBConfig::GetString(std::string_view name) {
  return Service<GameSettings>().GetString(name);
}
int DBConfig::GetInt(std::string_view name) { return Service<GameSettings>().GetInt(name); }
float DBConfig::GetFloat(std::string_view name) { return Service<GameSettings>().GetFloat(name); }

bool ClientConfig::Contains(std::string_view name) { return Service<ClientSettings>().Has(name); }
std::string ClientConfig::GetString(std::string_view name) {
  return Service<ClientSettings>().GetString(name);
}
int ClientConfig::GetInt(std::string_view name, std::optional<int> fallback) {
  return Service<ClientSettings>().GetInt(name, fallback);
}
float ClientConfig::GetFloat(std::string_view name, std::optional<float> fallback) {
  return Service<ClientSettings>().GetFloat(name, fallback);
}

int ClientConfig::GetCarryPicTypeByLv(int level) {
  int kind = 0;
  for (const TextParts& entry : TextParts::Entries(GetString("carryPic"), '|', ':', 2)) {
    kind = entry.Int(1);
    if (entry.Int(0) >= level) break;
  }
  return kind;
}

}  // namespace game

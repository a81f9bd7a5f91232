#include "engine/storage/Preferences.h"

#include <map>
#include <nlohmann/json.hpp>

#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Saves.h"
#include "engine/text/Numbers.h"

namespace engine {
namespace {

using Values = std::map<std::string, std::string>;

Values Load(const std::string& path) {
  Saves::Finish();
  if (!Files::Exists(path)) return {};
  try {
    const auto read = nlohmann::json::parse(Files::Read(path).value_or(""));
    Values values;
    for (const auto& [key, value] : read.get<std::map<std::string, nlohmann::json>>()) {
      // Whoever edits the file by hand may leave the quotes out.
      const bool isBare = value.is_number() || value.is_boolean();
      values[key] = isBare ? value.dump() : value.get<std::string>();
    }
    return values;
  } catch (const std::exception& error) {
    Saves::SetAside(path, error.what());
    return {};
  }
}

/// The preferences of the present data folder, read once.
struct Store {
  std::string path;
  Values values;

  static Store& Get() {
    static Store store;
    std::string path = Folders::Data() + "/preferences.json";
    if (store.path != path) {
      store.values = Load(path);
      store.path = std::move(path);
    }
    return store;
  }

  void Save() const {
    using nlohmann::json;
    Saves::Write(path, json(values).dump(1, ' ', false, json::error_handler_t::replace));
  }
};

}  // namespace

std::optional<std::string> Preferences::GetText(const std::string& key) {
  const Values& values = Store::Get().values;
  const auto found = values.find(key);
  if (found == values.end()) return {};
  return found->second;
}

std::optional<int> Preferences::GetInt(const std::string& key) {
  const auto text = GetText(key);
  return text ? ParseInt(*text) : std::nullopt;
}

std::optional<float> Preferences::GetFloat(const std::string& key) {
  const auto text = GetText(key);
  return text ? ParseFloat(*text) : std::nullopt;
}

void Preferences::Set(const std::string& key, const std::string& value) {
  Store& store = Store::Get();
  const auto [place, isNew] = store.values.try_emplace(key, value);
  if (!isNew && place->second == value) return;
  place->second = value;
  store.Save();
}

void Preferences::Set(const std::string& key, int value) { Set(key, std::to_string(value)); }
void Preferences::Set(const std::string& key, float value) { Set(key, ExactText(value)); }
bool Preferences::Has(const std::string& key) { return GetText(key).has_value(); }

void Preferences::Delete(const std::string& key) {
  Store& store = Store::Get();
  if (store.values.erase(key) > 0) store.Save();
}

}  // namespace engine

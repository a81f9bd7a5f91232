#include "world/players/Rows.h"

#include "engine/base/Log.h"

namespace game::world {

Rows::Table& Rows::Load(const std::string& name) {
  const auto [place, isNew] = tables.try_emplace(name);
  Table& table = place->second;
  if (!isNew) return table;
  std::string error = "it is missing";
  const auto file = files.Read(name);
  const auto root = file ? engine::Xml::Parse(file->text, &error) : std::nullopt;
  if (!root) {
    engine::Log::Error("the table " + name + " cannot be read: " + error);
    return table;
  }
  for (const engine::Xml& row : root->Children()) table.rows.emplace_back(row);
  return table;
}

std::optional<Row> Rows::Find(const std::string& name, int id, const char* key) {
  Table& table = Load(name);
  auto& places = table.places[key];
  if (places.empty()) {
    for (size_t i = 0; i < table.rows.size(); ++i) places.emplace(table.rows[i].Int(key), i);
  }
  const auto found = places.find(id);
  if (found == places.end()) return {};
  return table.rows[found->second];
}

std::optional<Row> Rows::FindWhere(const std::string& table,
                                   const std::vector<std::pair<const char*, int>>& columns) {
  for (const Row& row : All(table)) {
    const auto fits = [&](const auto& column) { return row.Int(column.first) == column.second; };
    if (std::ranges::all_of(columns, fits)) return row;
  }
  return {};
}

std::optional<Row> Rows::InPart(const char* prefix, int part, int id) {
  const std::string table = prefix + std::to_string(part);
  if (!tables.contains(table) && files.FilesOf(table).empty()) return {};
  return Find(table, id);
}

std::optional<Row> Rows::Item(ItemType type, int id) {
  switch (type) {
    case ItemType::Card:
      return Card(id);
    case ItemType::Stone:
      return Find("DB/general_stone", id);
    case ItemType::CarrySupply:
      return Find("DB/carry_supplies", id);
    case ItemType::CardNewEquip:
      return InPart("DB/new_equip_list_", std::to_string(id).front() - '0', id);
    default:
      return FindWhere("DB/prop_list", {{"id", id}, {"item_type", int(type)}});
  }
}

std::string Rows::SettingText(const std::string& name) {
  if (settings.empty()) {
    for (const Row& row : All("DB/config")) settings.emplace(row.Text("name"), row.Text("value"));
  }
  const auto found = settings.find(name);
  return found == settings.end() ? "" : found->second;
}

}  // namespace game::world

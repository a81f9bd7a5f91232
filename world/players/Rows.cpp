#include "world/players/Rows.h"

#include "app/assets/TableFiles.h"
#include "engine/base/Log.h"

namespace game::world {

const std::vector<engine::Xml>& Rows::Load(const std::string& table) {
  const auto known = tables.find(table);
  if (known != tables.end()) return known->second;
  std::string error = "it is missing";
  const auto text = TableFiles({folder}).Read(table);
  const auto root = text ? engine::Xml::Parse(text->text, &error) : std::nullopt;
  if (!root) engine::Log::Error("the table " + table + " cannot be read: " + error);
  return tables[table] = root ? root->Children() : std::vector<engine::Xml>();
}

std::optional<Row> Rows::FindWhere(const std::string& table,
                                   const std::vector<std::pair<const char*, int>>& columns) {
  for (const Row row : Load(table)) {
    const auto fits = [&](const auto& column) { return row.Int(column.first) == column.second; };
    if (std::ranges::all_of(columns, fits)) return row;
  }
  return {};
}

int Rows::Setting(const std::string& name) {
  for (const Row row : Load("DB/config")) {
    if (row.Text("name") == name) return row.Int("value");
  }
  return 0;
}

}  // namespace game::world

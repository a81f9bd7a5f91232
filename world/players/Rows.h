#pragma once
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "app/assets/TableFiles.h"
#include "app/text/ItemData.h"
#include "engine/text/Numbers.h"
#include "engine/text/Xml.h"

namespace game::world {

/// One row of a table that the asset host gives out. A missing column is empty, or 0.
class Row {
 public:
  Row(engine::Xml row) : row(std::move(row)) {}
  /// A column is a child element or else an attribute.
  std::string Text(const char* column) const {
    const auto child = row.Child(column);
    return child ? child->Text() : row.Get(column);
  }
  int Int(const char* column) const { return engine::ToInt(Text(column)); }
  float Float(const char* column) const { return engine::ToFloat(Text(column)); }
  Items ItemsIn(const char* column) const { return ParseItems(Text(column)); }

 private:
  engine::Xml row;
};

/// The tables as the servers read them: a price, a limit, what a chest holds.
class Rows {
 public:
  explicit Rows(TableFiles files) : files(std::move(files)) {}

  /// `Find("DB/prop_list", 301)`; the key is the column "id" unless another is named.
  std::optional<Row> Find(const std::string& table, int id, const char* key = "id");
  /// The first row that has these numbers in these columns.
  std::optional<Row> FindWhere(const std::string& table,
                               const std::vector<std::pair<const char*, int>>& columns);
  /// A missing table is logged once, and is empty.
  const std::vector<Row>& All(const std::string& table) { return Load(table).rows; }

  /// Rows of the tables that are split over several files. A missing file is no error here.
  std::optional<Row> Card(int id) { return InPart("DB/general_card_", id % 100, id); }
  std::optional<Row> Npc(int id) { return InPart("DB/npc_", id / 100 + 1, id); }
  std::optional<Row> Stage(int id) { return InPart("DB/stage_", id / 100, id); }
  /// The row of an item of a kind that has rows: a prop, a stone, a card, a piece of equipment.
  std::optional<Row> Item(ItemType type, int id);

  /// Both return a setting of the game, or 0 or "" for an unknown name.
  int Setting(const std::string& name) { return engine::ToInt(SettingText(name)); }
  std::string SettingText(const std::string& name);

  const TableFiles files;

 private:
  struct Table {
    std::vector<Row> rows;
    std::map<std::string, std::map<int, size_t>> places;  // by key column, then by key
  };
  Table& Load(const std::string& table);
  std::optional<Row> InPart(const char* prefix, int part, int id);

  std::map<std::string, Table> tables;
  std::map<std::string, std::string> settings;
};

}  // namespace game::world

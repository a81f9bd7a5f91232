#pragma once
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/text/Numbers.h"
#include "engine/text/Xml.h"

namespace game::world {

/// One row of a table that the asset host gives out.
class Row {
 public:
  Row(engine::Xml row) : row(std::move(row)) {}
  std::string Text(const char* column) const {
    const auto child = row.Child(column);
    return child ? child->Text() : "";
  }
  int Int(const char* column) const { return engine::ToInt(Text(column)); }

 private:
  engine::Xml row;
};

/// The tables as the servers read them: a price, a limit, what a chest holds.
class Rows {
 public:
  explicit Rows(std::string folder) : folder(std::move(folder)) {}

  /// `Find("DB/prop_list", 301)`; the key is the column "id" unless another is named.
  std::optional<Row> Find(const std::string& table, int id, const char* key = "id") {
    return FindWhere(table, {{key, id}});
  }
  /// The first row that has these numbers in these columns.
  std::optional<Row> FindWhere(const std::string& table,
                               const std::vector<std::pair<const char*, int>>& columns);
  /// A number of the game's settings; 0 when there is none of that name.
  int Setting(const std::string& name);

 private:
  const std::vector<engine::Xml>& Load(const std::string& table);

  const std::string folder;
  std::map<std::string, std::vector<engine::Xml>> tables;
};

}  // namespace game::world

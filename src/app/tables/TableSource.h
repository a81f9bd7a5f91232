#pragma once
#include <map>
#include <optional>
#include <set>
#include <span>
#include <unordered_map>
#include <vector>

#include "app/tables/Columns.h"
#include "app/tables/TableSpec.h"

namespace game {

/// The documents of one table: loaded when first asked for, searched by the text of key columns.
class TableSource {
 public:
  explicit TableSource(const TableSpec& spec) : spec(spec) {}

  using Node = void*;  // one row of a loaded document

  /// Returns the rows in document order, or null while the downloaded tables are not there yet.
  const std::vector<Node>* Rows(int shard = 0);
  /// Returns the first row whose key columns hold these numbers.
  Node FindRow(int shard, std::span<const int> keys);

  /// Returns false, with one log line, if the row is broken.
  template <class Row>
  bool Parse(Node node, Row& row) const {
    Columns columns(node, spec.attributes);
    row.Parse(columns);
    return columns.Fault().empty() || Refuse(node, columns.Fault());
  }
  /// Returns the number in the key column, for rows that are shared by key.
  std::optional<int> KeyOf(Node node) const;

  /// Drops the documents; they are loaded again when next needed.
  void Forget() { parts.clear(); }

 private:
  struct Part {
    std::optional<Xml> root;
    std::vector<Node> rows;
    std::unordered_map<std::string_view, Node> byKey;
  };
  Part* Load(int shard);
  std::string NameOf(int shard) const;
  bool Refuse(Node node, const std::string& fault) const;

  const TableSpec& spec;
  std::map<int, Part> parts;
  mutable std::set<std::string> told;  // what is wrong with a table is logged once
};

}  // namespace game

#pragma once
#include <list>
#include <map>

#include "app/assets/TableFiles.h"
#include "engine/text/Format.h"
#include "engine/text/Xml.h"
#include "world/rules/Lists.h"

namespace game::world {

/// A row that is being made: `row("id", 1)("name", name);`
class MadeRow {
 public:
  /// Sets a column, or replaces its value.
  MadeRow& operator()(const std::string& column, const auto& value) {
    return Set(column, engine::Format("{0}", value));
  }
  /// Takes the words of a line that read `column=value`.
  MadeRow& Override(const ListLine& line);
  std::string Written() const;

 private:
  MadeRow& Set(const std::string& column, std::string value);
  std::vector<std::pair<std::string, std::string>> columns;
};

/// The tables that the build makes, and what they are made from. A table such as "DB/chapter" may
/// have hand-written rows in world/tables/ as well: both are joined.
class MadeTables {
 public:
  /// `world` is the folder world/.
  explicit MadeTables(std::string world) : world(std::move(world)) {}

  const std::string world;
  /// The lines of all files in a folder of make/lists/, one file for each feature.
  std::vector<ListLine> List(const std::string& folder) const;
  /// The rows of a hand-written table. Throws if it cannot be read.
  std::vector<engine::Xml> Written(const std::string& table) const;

  MadeRow& Row(const std::string& table) { return rows[table].emplace_back(); }
  /// A row that is XML already.
  void AddRow(const std::string& table, const std::string& xml) { rawRows[table] += xml + '\n'; }
  /// An asset that is no table of rows, such as "SkillDetailInfo/4101".
  void SetFile(const std::string& name, std::string xml) { files[name] = std::move(xml); }

  /// Replaces what the folder holds. Throws if a file cannot be written.
  void WriteTo(const std::string& folder) const;

 private:
  std::map<std::string, std::list<MadeRow>> rows;
  std::map<std::string, std::string> rawRows, files;
};

/// Returns "3|5|7".
std::string Joined(const std::vector<int>& numbers, char separator = '|');

}  // namespace game::world

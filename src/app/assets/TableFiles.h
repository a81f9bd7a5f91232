#pragma once
#include <optional>
#include <string>
#include <vector>

namespace game {

/// The tables as they lie before they are packed. Each folder below a root is a bundle. A table is
/// a file in there, `DB/effect.xml`, or a folder with a file for each feature,
/// `DB/config/cards.xml`, which are joined in the order of their names.
class TableFiles {
 public:
  /// A table may have files below several roots.
  explicit TableFiles(std::vector<std::string> roots) : roots(std::move(roots)) {}
  /// A folder of written tables, with those that the build has made and put beside the program.
  static TableFiles WithMade(const std::string& folder);

  std::vector<std::string> Bundles() const;
  /// The names of a bundle's tables, without endings.
  std::vector<std::string> TablesOf(const std::string& bundle) const;
  /// The full paths of the files of a table such as "DB/config".
  std::vector<std::string> FilesOf(const std::string& table) const;

  struct Table {
    std::string fileName, text;
    /// One line for each key that stands twice and for each file that cannot be read. The key is a
    /// text's number, or a row's "id" or else its "name". The first row with a key holds.
    std::vector<std::string> mistakes;
  };
  /// Returns nothing if there is no such table.
  std::optional<Table> Read(const std::string& table) const;

 private:
  std::vector<std::string> roots;
};

}  // namespace game

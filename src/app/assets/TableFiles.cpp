#include "app/assets/TableFiles.h"

#include <filesystem>
#include <map>
#include <set>

#include "app/text/TextParts.h"
#include "engine/storage/Files.h"
#include "engine/text/Format.h"
#include "engine/text/Xml.h"

namespace game {
namespace {

using engine::Files;
using engine::Format;
using engine::Xml;
using Path = std::filesystem::path;

/// Joins the files of one table, and notes the keys that stand twice.
class TableJoiner {
 public:
  explicit TableJoiner(TableFiles::Table& table) : table(table) {}

  void JoinTexts(const std::vector<std::string>& files) {
    for (const std::string& file : files) {
      for (const std::string& line : SplitText(Files::Read(file).value_or(""), '\n')) {
        const bool isText = !line.starts_with("//") && line.find('=') != line.npos;
        if (!isText || IsNew(line.substr(0, line.find('=')), file)) table.text += line + '\n';
      }
    }
  }

  void JoinRows(const std::vector<std::string>& files) {
    table.text = "<table>\n";
    for (const std::string& file : files) {
      std::string error;
      const auto root = Xml::ParseOwn(Files::Read(file).value_or(""), &error);
      if (!root) table.mistakes.push_back(file + ", " + error);
      for (const Xml& row : root ? root->Children() : std::vector<Xml>()) {
        if (IsNew(KeyOf(row), file)) table.text += row.Written();
      }
    }
    table.text += "</table>\n";
  }

 private:
  static std::string KeyOf(const Xml& row) {
    if (row.Has("id")) return row.Get("id");
    const auto key = row.Child("id") ? row.Child("id") : row.Child("name");
    return key ? key->Text() : "";
  }

  bool IsNew(const std::string& key, const std::string& file) {
    if (key.empty()) return true;
    const auto [first, isNew] = fileOfKey.emplace(key, file);
    if (!isNew)
      table.mistakes.push_back(Format("{0} stands in {1} and in {2}", key, first->second, file));
    return isNew;
  }

  TableFiles::Table& table;
  std::map<std::string, std::string> fileOfKey;
};

/// What lies directly in a folder below any of the roots.
std::vector<std::filesystem::directory_entry> EntriesOf(const std::vector<std::string>& roots,
                                                        const std::string& folder) {
  std::vector<std::filesystem::directory_entry> entries;
  for (const std::string& root : roots) {
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(Path(root) / folder, missing)) {
      entries.push_back(entry);
    }
  }
  return entries;
}

}  // namespace

TableFiles TableFiles::WithMade(const std::string& folder) {
  std::error_code unknown;
  const Path program = std::filesystem::read_symlink("/proc/self/exe", unknown);
  return TableFiles({folder, program.parent_path() / "tables"});
}

std::vector<std::string> TableFiles::Bundles() const {
  std::set<std::string> names;
  for (const auto& entry : EntriesOf(roots, "")) {
    if (entry.is_directory()) names.insert(entry.path().filename());
  }
  return {names.begin(), names.end()};
}

std::vector<std::string> TableFiles::TablesOf(const std::string& bundle) const {
  std::set<std::string> names;
  for (const auto& entry : EntriesOf(roots, bundle)) names.insert(entry.path().stem());
  return {names.begin(), names.end()};
}

std::vector<std::string> TableFiles::FilesOf(const std::string& table) const {
  std::vector<std::string> files;
  for (const std::string& root : roots) {
    const std::string path = root + "/" + table;
    for (const char* ending : {".xml", ".txt"}) {
      if (Files::Exists(path + ending)) files.push_back(path + ending);
      std::ranges::move(Files::List(path, ending), std::back_inserter(files));
    }
  }
  return files;
}

std::optional<TableFiles::Table> TableFiles::Read(const std::string& name) const {
  const std::vector<std::string> files = FilesOf(name);
  if (files.empty()) return {};
  const std::string ending = Path(files.front()).extension();
  Table table;
  table.fileName = Path(name).filename().string() + ending;
  if (files.size() == 1) {
    table.text = Files::Read(files.front()).value_or("");
  } else if (ending == ".xml") {
    TableJoiner(table).JoinRows(files);
  } else {
    TableJoiner(table).JoinTexts(files);
  }
  return table;
}

}  // namespace game

/*
 * Gathers rows in memory and writes them out as XML, one file for each table. Makers fill rows
 * column by column, may take corrections from a list line, and read hand-written tables for their
 * input. Nothing reaches the disk before WriteTo, which has to come after all makers.
 */
#include "world/make/MadeTables.h"

#include <filesystem>

#include "engine/storage/Files.h"

namespace game::world {
namespace {

std::string Escaped(std::string_view text) {
  std::string escaped;
  for (const char letter : text) {
    escaped += letter == '&' ? "&amp;" : letter == '<' ? "&lt;" : std::string(1, letter);
  }
  return escaped;
}

}  // namespace

MadeRow& MadeRow::Set(const std::string& column, std::string value) {
  // A column that is set again keeps its first place, so the order in the XML is that of the first
  // calls.
  for (auto& [name, old] : columns) {
    if (name != column) continue;
    old = std::move(value);
    return *this;
  }
  columns.emplace_back(column, std::move(value));
  return *this;
}

MadeRow& MadeRow::Override(const ListLine& line) {
  for (const std::string& word : line.words) {
    const size_t equals = word.find('=');
    // Only the first "=" splits the word, so a value may contain more of them.
    if (equals != word.npos) Set(word.substr(0, equals), word.substr(equals + 1));
  }
  return *this;
}

std::string MadeRow::Written() const {
  std::string xml = "<row>";
  for (const auto& [name, value] : columns) {
    xml += "<" + name + ">" + Escaped(value) + "</" + name + ">";
  }
  return xml + "</row>\n";
}

std::vector<ListLine> MadeTables::List(const std::string& folder) const {
  std::vector<ListLine> lines;
  for (const std::string& file : engine::Files::List(world + "/make/lists/" + folder, ".txt")) {
    std::ranges::move(ReadList(file), std::back_inserter(lines));
  }
  return lines;
}

std::vector<engine::Xml> MadeTables::Written(const std::string& table) const {
  std::string error = "it is missing";
  const auto file = TableFiles({world + "/tables"}).Read(table);
  const auto root = file ? engine::Xml::Parse(file->text, &error) : std::nullopt;
  if (!root) throw std::runtime_error("the table " + table + " cannot be read: " + error);
  return root->Children();
}

void MadeTables::WriteTo(const std::string& folder) const {
  // Starting from a copy of the raw rows puts them before the made ones and leaves the members
  // unchanged.
  auto tables = rawRows;
  for (const auto& [table, made] : rows) {
    for (const MadeRow& row : made) tables[table] += row.Written();
  }
  auto all = files;
  for (const auto& [table, text] : tables) all[table] = "<table>\n" + text + "</table>\n";
  // Everything in the folder goes, so it must hold nothing but output.
  std::filesystem::remove_all(folder);
  for (const auto& [name, text] : all) {
    const std::filesystem::path path = folder + "/" + name + ".xml";
    std::filesystem::create_directories(path.parent_path());
    if (!(std::ofstream(path) << text << std::flush)) {
      throw std::runtime_error("cannot write " + path.string());
    }
  }
}

std::string Joined(const std::vector<int>& numbers, char separator) {
  std::string text;
  for (const int number : numbers) {
    if (!text.empty()) text += separator;
    text += std::to_string(number);
  }
  return text;
}

}  // namespace game::world

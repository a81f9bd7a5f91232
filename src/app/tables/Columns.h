#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "app/text/ItemData.h"
#include "app/text/TextParts.h"
#include "engine/text/Xml.h"

namespace game {

using namespace engine;

// How a column's text becomes a value; false when it does not fit.
bool ReadColumn(std::string_view text, int& value);
bool ReadColumn(std::string_view text, int64_t& value);
bool ReadColumn(std::string_view text, float& value);
bool ReadColumn(std::string_view text, double& value);
bool ReadColumn(std::string_view text, bool& value);  // "1" is true, anything else is false
bool ReadColumn(std::string_view text, std::string& value);
template <class E>
  requires std::is_enum_v<E>
bool ReadColumn(std::string_view text, E& value) {
  int number = 0;
  if (!ReadColumn(text, number)) return false;
  value = static_cast<E>(number);
  return true;
}

/// One row of a configuration table, handed to the row type's `Parse`. A column is a child element
/// or an attribute; a list is packed into one column. What does not fit spoils the row, which is
/// then logged and left out.
class Columns {
 public:
  Columns(const Xml& row, bool attributes) : Columns(row.Raw(), attributes) {}

  /// A required column.
  template <class V>
  void operator()(const char* name, V& value, char separator = '|') {
    if (const auto text = Take(name)) {
      Read(name, *text, value, separator);
    } else {
      Spoil(name, "is missing");
    }
  }

  /// Keeps the value that the field began with when the column is missing or empty.
  template <class V>
  void Optional(const char* name, V& value, char separator = '|') {
    const auto text = Take(name);
    if (text && !text->empty()) Read(name, *text, value, separator);
  }

  /// A share that is written as a number of parts, as in 2500 of 10000.
  void Share(const char* name, float parts, float& value) {
    (*this)(name, value);
    value /= parts;
  }

  /// One value for each child element of the name, in order.
  template <class V>
  void Repeated(const char* name, std::vector<V>& values) {
    ForEach(name, [&](std::string_view text) { Read(name, text, values.emplace_back(), '|'); });
  }

  /// Rows within this row.
  template <class Row>
  void Rows(const char* name, std::vector<Row>& rows) {
    ForEachRow(name, [&](Columns& row) { rows.emplace_back().Parse(row); });
  }

  /// The one row within this row, where there is one.
  template <class Row>
  void MaybeRow(const char* name, std::optional<Row>& inner) {
    if (!Has(name)) return;
    std::vector<Row> rows;
    Rows(name, rows);
    inner = std::move(rows.front());
  }

  /// A required attribute of a row whose columns are child elements.
  template <class V>
  void Attribute(const char* name, V& value) {
    const bool before = std::exchange(attributes, true);
    (*this)(name, value);
    attributes = before;
  }

  /// Returns the text of one column of a row, or "" if the row lacks it.
  static std::string_view TextIn(void* row, bool attributes, const char* name);

  bool Has(const char* name) const;
  std::string Name() const;   // of the row's element
  std::string Inner() const;  // the row's own text

  /// What is wrong with the row; empty when it is sound.
  const std::string& Fault() const { return fault; }
  void Spoil(std::string_view column, std::string_view why);

 private:
  friend class TableSource;
  Columns(void* row, bool attributes) : row(row), attributes(attributes) {}

  template <class V>
  void Read(const char* name, std::string_view text, V& value, char) {
    if (!ReadColumn(text, value)) Spoil(name, text);
  }
  template <class V>
  void Read(const char* name, std::string_view text, std::vector<V>& values, char separator) {
    values.clear();
    for (const std::string& part : SplitText(text, separator)) {
      Read(name, part, values.emplace_back(), separator);
    }
  }
  void Read(const char*, std::string_view text, Items& items, char) { items = ParseItems(text); }

  std::optional<std::string_view> Take(const char* name);
  void ForEach(const char* name, const std::function<void(std::string_view)>& use);
  void ForEachRow(const char* name, const std::function<void(Columns&)>& use);

  void* row;
  void* next = nullptr;  // the column after the last one: rows name them in their order
  std::string fault;
  bool attributes;
};

}  // namespace game

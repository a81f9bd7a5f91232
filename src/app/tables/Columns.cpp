#include "app/tables/Columns.h"

#include <bit>
#include <pugixml.hpp>

#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace game {
namespace {

// The parser's handle is a pointer and nothing else. It is taken as one here, since its functions
// for that cost as much as reading a column.
pugi::xml_node At(void* node) { return std::bit_cast<pugi::xml_node>(node); }
void* Raw(pugi::xml_node node) { return std::bit_cast<void*>(node); }

const char* TextOf(const pugi::xml_node& element) {
  const char* text = element.value();
  return *text ? text : element.child_value();  // what stands in a CDATA part
}

/// Compares short names faster than the library, which is asked for each column of each row.
bool IsSame(const char* one, const char* other) {
  while (*one && *one == *other) ++one, ++other;
  return *one == *other;
}

template <class V>
bool Store(const std::optional<V>& read, V& value) {
  if (read) value = *read;
  return read.has_value();
}

}  // namespace

bool ReadColumn(std::string_view text, int& value) { return Store(ParseInt(text), value); }
bool ReadColumn(std::string_view text, int64_t& value) { return Store(ParseLong(text), value); }
bool ReadColumn(std::string_view text, float& value) { return Store(ParseFloat(text), value); }
bool ReadColumn(std::string_view text, double& value) { return Store(ParseDouble(text), value); }
bool ReadColumn(std::string_view text, bool& value) {
  value = text == "1";
  return true;
}
bool ReadColumn(std::string_view text, std::string& value) {
  value = text;
  return true;
}

std::optional<std::string_view> Columns::Take(const char* name) {
  const pugi::xml_node at = At(row);
  if (attributes) {
    const pugi::xml_attribute attribute = at.attribute(name);
    if (!attribute) return {};
    return attribute.value();
  }
  pugi::xml_node column = At(next);
  if (!IsSame(column.name(), name)) {
    column = at.child(name);
    if (!column) return {};
  }
  next = Raw(column.next_sibling());
  return TextOf(column);
}

std::string_view Columns::TextIn(void* row, bool attributes, const char* name) {
  return attributes ? At(row).attribute(name).value() : TextOf(At(row).child(name));
}

void Columns::Spoil(std::string_view column, std::string_view why) {
  if (fault.empty()) fault = Format("column \"{0}\": {1}", column, why);
}

bool Columns::Has(const char* name) const {
  return attributes ? bool(At(row).attribute(name)) : bool(At(row).child(name));
}
std::string Columns::Name() const { return At(row).name(); }
std::string Columns::Inner() const { return TextOf(At(row)); }

void Columns::ForEach(const char* name, const std::function<void(std::string_view)>& use) {
  for (const pugi::xml_node& one : At(row).children(name)) use(TextOf(one));
}

void Columns::ForEachRow(const char* name, const std::function<void(Columns&)>& use) {
  for (const pugi::xml_node& one : At(row).children(name)) {
    Columns inner(one.internal_object(), attributes);
    use(inner);
    if (!inner.Fault().empty()) Spoil(name, inner.Fault());
  }
}

}  // namespace game

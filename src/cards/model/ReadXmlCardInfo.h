#pragma once
#include <map>

#include "cards/model/GeneralInfo.h"

namespace game {

/// A number with a name; the first row of a number counts.
template <const char* table>
struct NamedNumber {
  static constexpr TableSpec spec{.name = table, .key = "id", .cacheAll = true};
  int id = 0;
  std::string name;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
  }
};

/// What countries and professions are called.
class ReadXmlCardInfo {
 public:
  static std::map<int, std::string> GetCardCounty() { return NamesOf<Country, int>(); }
  static std::map<PROFESSION, std::string> GetCardProfession() {
    return NamesOf<Profession, PROFESSION>();
  }
  /// Return their numbers, in the order of the tables.
  static std::vector<int> Countries() { return NumbersOf<Country>(); }
  static std::vector<int> Professions() { return NumbersOf<Profession>(); }
  /// Returns "" for one without a name.
  static std::string GetProfessionByPro(int profession) {
    const auto names = GetCardProfession();
    const auto found = names.find(PROFESSION(profession));
    return found == names.end() ? "" : found->second;
  }

 private:
  static constexpr char kCountries[] = "country_list", kProfessions[] = "general_profession";
  using Country = NamedNumber<kCountries>;
  using Profession = NamedNumber<kProfessions>;

  template <class Row>
  static std::vector<int> NumbersOf() {
    std::vector<int> numbers;
    for (const Row* row : All<Row>()) numbers.push_back(row->id);
    return numbers;
  }
  template <class Row, class Key>
  static std::map<Key, std::string> NamesOf() {
    std::map<Key, std::string> names;
    for (const Row* row : All<Row>()) names.emplace(Key(row->id), row->name);
    return names;
  }
};

}  // namespace game

#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/text/Dates.h"

namespace game {

/// A line of a log: the title of a day, or one of its entries.
template <class Entry>
struct DayLine {
  std::string title;
  std::optional<Entry> entry = {};
};

inline constexpr const char* kPlainDate = "yyyy-MM-dd";

/// The date patterns of a log's first title and of the later ones.
struct DayTitles {
  std::string first = kPlainDate, later = kPlainDate;
};

/// Returns the entries in their order, with a title before each new date. `timeOf` returns an
/// entry's date and time as a text; an unreadable one is its own title, up to the first blank.
template <class Entries, class TimeOf>
auto ByDay(const Entries& entries, TimeOf timeOf, const DayTitles& titles = {}) {
  std::vector<DayLine<typename Entries::value_type>> lines;
  std::string before;
  for (const auto& entry : entries) {
    const std::string& time = std::invoke(timeOf, entry);
    const std::string day = time.substr(0, time.find(' '));
    if (lines.empty() || day != before) {
      const auto date = engine::WallTime::Parse(time);
      lines.push_back({date ? date->Text(lines.empty() ? titles.first : titles.later) : day});
    }
    lines.push_back({"", entry});
    before = day;
  }
  return lines;
}

}  // namespace game

#pragma once

#include "features/guild/model/ByDay.h"
#include "ui/Toolkit.h"

namespace game {

/// A row of "Game/ArmGroup/LogLine": the title of a day, or what happened and when.
struct LogLine : Row {
  /// `describe` returns an entry's words and its time.
  template <class Entry, class Describe>
  void Show(const DayLine<Entry>& line, Describe describe) {
    title->SetText(line.title);
    item->SetActive(line.entry.has_value());
    if (!line.entry) return;
    const auto [what, when] = describe(*line.entry);
    words->SetText(what);
    time->SetText(when);
  }

  Part<Label> title{this, "Title"}, words{this, "Item/NameLabel"}, time{this, "Item/Time"};
  Part<Object> item{this, "Item"};
};

}  // namespace game

#pragma once
#include <algorithm>
#include <charconv>
#include <optional>
#include <string_view>
#include <vector>

#include "app/time/TimeMgr.h"
#include "engine/base/Log.h"
#include "features/social/model/ChatData.h"

// How the lines of both chat servers are taken apart.
namespace game {

/// Takes the first field off a line.
inline std::string_view TakeField(std::string_view& line) {
  const std::string_view field = line.substr(0, line.find('|'));
  line.remove_prefix(std::min(field.size() + 1, line.size()));
  return field;
}

inline std::string_view LastField(std::string_view line) {
  return line.substr(line.rfind('|') + 1);
}

inline std::string_view ThirdField(std::string_view line) {
  TakeField(line);
  TakeField(line);
  return TakeField(line);
}

/// Reads the whole seconds of a time. Without a time it is now.
inline int64_t TimeOrNow(std::string_view field) {
  uint32_t seconds = 0;
  const auto read = std::from_chars(field.data(), field.data() + field.size(), seconds);
  return read.ec == std::errc() ? seconds : ServerNow().value;
}

std::vector<std::string_view> OldestFirst(const auto& lines, auto timeField) {
  std::vector<std::string_view> sorted(lines.begin(), lines.end());
  std::ranges::stable_sort(sorted, {}, [&](auto line) { return TimeOrNow(timeField(line)); });
  return sorted;
}

/// Reads "sender|payload[|time[|receiver]]". Returns nothing, with one log line, if it is broken.
inline std::optional<ChatData> ReadPrivateLine(std::string_view line) {
  const std::string_view sender = TakeField(line);
  auto said = ChatData::Parse(Channel_Private, sender, TakeField(line));
  if (!said) {
    engine::Log::Warn("a broken private line is dropped");
    return {};
  }
  said->time = TimeOrNow(TakeField(line));
  said->target = TakeField(line);
  return said;
}

}  // namespace game

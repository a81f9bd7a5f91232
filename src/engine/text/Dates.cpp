#include "engine/text/Dates.h"

#include <chrono>

#include "engine/objects/Engine.h"

namespace engine {
namespace {

using namespace std::chrono;

struct PatternField {
  std::string_view sign;
  int WallTime::*member;
};
constexpr PatternField kFields[] = {
    {"yyyy", &WallTime::year}, {"MM", &WallTime::month},  {"dd", &WallTime::day},
    {"HH", &WallTime::hour},   {"mm", &WallTime::minute}, {"ss", &WallTime::second},
};

const PatternField* FieldAt(std::string_view pattern) {
  const auto found = std::ranges::find_if(
      kFields, [&](const PatternField& field) { return pattern.starts_with(field.sign); });
  return found == std::end(kFields) ? nullptr : found;
}

year_month_day DateOf(const WallTime& time) {
  return year(time.year) / month(unsigned(time.month)) / day(unsigned(time.day));
}

bool IsOnCalendar(const WallTime& time) {
  return DateOf(time).ok() && time.hour < 24 && time.minute < 60 && time.second < 60;
}

}  // namespace

WallTime WallTime::At(UnixSeconds moment, int zoneOffset) {
  // The calendar ends with the year 9999; a broken time from outside stays on it.
  constexpr int64_t kFirst = -62135596800, kLast = 253402300799;
  const sys_seconds local{seconds(std::clamp(moment.value, kFirst, kLast) + zoneOffset)};
  const auto days = floor<std::chrono::days>(local);
  const year_month_day date(days);
  const hh_mm_ss time(local - days);
  return {int(date.year()),          int(unsigned(date.month())), int(unsigned(date.day())),
          int(time.hours().count()), int(time.minutes().count()), int(time.seconds().count())};
}

WallTime WallTime::OnDevice(UnixSeconds moment) {
  return At(moment, Time().ZoneOffset(double(moment.value)));
}

UnixSeconds WallTime::ToUnix(int zoneOffset) const {
  const auto days = sys_days(DateOf(*this)).time_since_epoch();
  return duration_cast<seconds>(days).count() + hour * 3600 + minute * 60 + second - zoneOffset;
}

int WallTime::DayOfWeek() const { return int(weekday(sys_days(DateOf(*this))).c_encoding()); }

std::string WallTime::Text(std::string_view pattern) const {
  std::string text;
  while (!pattern.empty()) {
    const PatternField* field = FieldAt(pattern);
    if (!field) {
      text += pattern.front();
      pattern.remove_prefix(1);
      continue;
    }
    const std::string digits = std::to_string(this->*(field->member));
    text.append(field->sign.size() - std::min(field->sign.size(), digits.size()), '0') += digits;
    pattern.remove_prefix(field->sign.size());
  }
  return text;
}

std::optional<WallTime> WallTime::Parse(std::string_view text, std::string_view pattern) {
  WallTime time;
  while (!pattern.empty()) {
    const PatternField* field = FieldAt(pattern);
    const size_t length = field ? field->sign.size() : 1;
    if (text.size() < length) return {};
    if (field) {
      int value = 0;
      for (const char c : text.substr(0, length)) {
        if (c < '0' || c > '9') return {};
        value = value * 10 + (c - '0');
      }
      time.*(field->member) = value;
    } else if (text.front() != pattern.front()) {
      return {};
    }
    text.remove_prefix(length);
    pattern.remove_prefix(length);
  }
  if (!text.empty() || !IsOnCalendar(time)) return {};
  return time;
}

}  // namespace engine

#include "ui/Args.h"

#include "engine/base/Log.h"
#include "engine/text/Numbers.h"

namespace game {

int Args::Int(int index, int fallback, Place place) const {
  if (!Has(index)) return fallback;
  const std::any& value = all[size_t(index)];
  if (const auto* whole = std::any_cast<long long>(&value)) return int(*whole);
  if (const auto* number = std::any_cast<double>(&value)) return engine::ToInt32(*number);
  if (const auto* flag = std::any_cast<bool>(&value)) return *flag;
  if (const auto* text = std::any_cast<std::string>(&value)) {
    return engine::ParseInt(*text).value_or(fallback);
  }
  TellWrongType(index, place);
  return fallback;
}

float Args::Float(int index, float fallback, Place place) const {
  if (!Has(index)) return fallback;
  const std::any& value = all[size_t(index)];
  if (const auto* whole = std::any_cast<long long>(&value)) return float(*whole);
  if (const auto* number = std::any_cast<double>(&value)) return float(*number);
  if (const auto* text = std::any_cast<std::string>(&value)) {
    return engine::ParseFloat(*text).value_or(fallback);
  }
  TellWrongType(index, place);
  return fallback;
}

bool Args::Bool(int index, bool fallback, Place place) const {
  if (!Has(index)) return fallback;
  if (const auto* flag = std::any_cast<bool>(&all[size_t(index)])) return *flag;
  return Int(index, fallback, place) != 0;
}

std::string Args::Text(int index, const std::string& fallback, Place place) const {
  if (!Has(index)) return fallback;
  const auto* text = std::any_cast<std::string>(&all[size_t(index)]);
  if (!text) TellWrongType(index, place);
  return text ? *text : fallback;
}

void Args::TellWrongType(int index, Place place) {
  engine::Log::Error("argument " + std::to_string(index) + " is not what its screen reads", place);
}

}  // namespace game

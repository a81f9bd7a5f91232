#include "app/log/Debugger.h"

#include <set>

#include "engine/base/Log.h"

namespace game {
namespace {

bool isOn = false;                           // in debug mode alone
std::set<std::string, std::less<>> filters;  // empty outside debug mode
bool writesAllErrors = false;

}  // namespace

void Debugger::Configure(bool debugMode, std::string_view loggerFilters) {
  filters.clear();
  isOn = debugMode;
  if (!debugMode) return;
  for (const auto part : std::views::split(loggerFilters, ',')) {
    if (!part.empty()) filters.emplace(part.begin(), part.end());  // blanks belong to the key
  }
}

void Debugger::WriteAllErrors() { writesAllErrors = true; }

bool Debugger::Writes(std::string_view key) { return filters.contains(key); }

void Debugger::Logger(std::string_view text, Place place) {
  if (isOn) engine::Log::Write(text, place);
}
void Debugger::LoggerWarning(std::string_view text, Place place) {
  if (isOn) engine::Log::Warn(text, place);
}
void Debugger::LoggerError(std::string_view text, Place place) {
  if (isOn || writesAllErrors) engine::Log::Error(text, place);
}

void Debugger::LogAddKey(std::string_view key, std::string_view text, Place place) {
  if (Writes(key)) Logger(text, place);
}
void Debugger::LogWarningAddKey(std::string_view key, std::string_view text, Place place) {
  if (Writes(key)) LoggerWarning(text, place);
}
void Debugger::LogErrorAddKey(std::string_view key, std::string_view text, Place place) {
  if (Writes(key) || writesAllErrors) LoggerError(text, place);
}

void Debugger::Log(std::string_view text, Place place) { LogAddKey("Default", text, place); }
void Debugger::LogWarning(std::string_view text, Place place) {
  LogWarningAddKey("Default", text, place);
}
void Debugger::LogError(std::string_view text, Place place) {
  LogErrorAddKey("Default", text, place);
}

}  // namespace game

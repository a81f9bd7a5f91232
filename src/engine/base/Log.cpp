#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {
namespace {

const std::thread::id mainThread = std::this_thread::get_id();
std::mutex waitingLock;
std::vector<LogLine> waiting;
std::atomic<LogLevel> printFrom = LogLevel::Warning;
bool telling = false;

void Tell(const LogLine& line) {
  if (telling) return;
  telling = true;
  Log::OnLine().Raise(line);
  telling = false;
}

const char* NameOf(LogLevel level) {
  switch (level) {
    case LogLevel::Log:
      return "log";
    case LogLevel::Warning:
      return "warning";
    case LogLevel::Error:
      return "error";
    case LogLevel::Exception:
      return "exception";
  }
  return "";
}

LogLine LineAt(LogLevel level, std::string_view text, const Log::Place& place) {
  const auto file = std::filesystem::path(place.file_name()).filename().string();
  return {level, std::string(text), file + ":" + std::to_string(place.line())};
}

}  // namespace

void Log::Write(std::string_view text, Place place) { Add(LineAt(LogLevel::Log, text, place)); }
void Log::Warn(std::string_view text, Place place) { Add(LineAt(LogLevel::Warning, text, place)); }
void Log::Error(std::string_view text, Place place) { Add(LineAt(LogLevel::Error, text, place)); }
void Log::Exception(std::string_view text, Place place) {
  Add(LineAt(LogLevel::Exception, text, place));
}

void Log::Add(LogLine line) {
  if (line.level >= printFrom) {
    std::fprintf(stderr, "%s: %s (%s)\n", NameOf(line.level), line.text.c_str(),
                 line.place.c_str());
  }
  if (std::this_thread::get_id() == mainThread) return Tell(line);
  const std::lock_guard lock(waitingLock);
  waiting.push_back(std::move(line));
}

Event<const LogLine&>& Log::OnLine() {
  static Event<const LogLine&> event;
  return event;
}

void Log::DeliverFromThreads() {
  std::vector<LogLine> lines;
  {
    const std::lock_guard lock(waitingLock);
    lines.swap(waiting);
  }
  for (const LogLine& line : lines) Tell(line);
}

void Log::PrintFrom(LogLevel lowest) { printFrom = lowest; }

void LogHandlerFailure() {
  try {
    throw;
  } catch (const std::exception& error) {
    Log::Exception(std::string("a handler failed: ") + error.what());
  } catch (...) {
    Log::Exception("a handler threw something unknown");
  }
}

}  // namespace engine

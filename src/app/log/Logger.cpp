#include "app/log/Logger.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"

namespace game {

void Logger::Log(std::string_view text, Place place) {
  if (enable) engine::Log::Write(AddDT(text), place);
}

void Logger::LogError(std::string_view text, Place place) {
  if (enable) engine::Log::Error(AddDT(text), place);
}

std::string Logger::AddDT(std::string_view text) {
  if (!addTime) return std::string(text);
  const engine::Clock& clock = engine::Time();
  const double now = clock.DeviceTime();
  const int64_t milliseconds = int64_t(std::floor(now * 1000)) % 1000;
  return engine::Format("{0:HH:mm:ss}.{1}-{2}: {3}", engine::WallTime::OnDevice(int64_t(now)),
                        milliseconds, clock.FrameNumber() % 999, text);
}

}  // namespace game

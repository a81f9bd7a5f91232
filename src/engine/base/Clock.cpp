#include "engine/base/Clock.h"

#include <chrono>
#include <ctime>

namespace engine {

double Clock::DeviceTime() const {
  if (deviceAtStart) return *deviceAtStart + realTime;
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration<double>(now).count();
}

int Clock::ZoneOffset(double unixSeconds) const {
  if (fixedZone) return *fixedZone;
  const auto moment = static_cast<time_t>(unixSeconds);
  tm local{};
  return localtime_r(&moment, &local) ? static_cast<int>(local.tm_gmtoff) : 0;
}

void Clock::SetDeviceTime(double unixSeconds) { deviceAtStart = unixSeconds - realTime; }

void Clock::Advance(double seconds) {
  unscaled = static_cast<float>(seconds);
  frameTime = static_cast<float>(seconds * scale);
  realTime += seconds;
  gameTime += seconds * scale;
  ++frame;
}

}  // namespace engine

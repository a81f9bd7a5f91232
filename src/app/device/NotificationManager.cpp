#include "app/device/NotificationManager.h"

#include <stdexcept>

#include "app/start/AppData.h"
#include "app/time/TimeMgr.h"
#include "engine/host/Host.h"

namespace game {

void NotificationManager::SendAfter(int id, const std::string& content, double seconds,
                                    bool repeat) {
  if (seconds <= 0) seconds = 0.1;
  const double now = std::max(double(ServerNow().value), Time().DeviceTime());
  SendAt(id, content, now + seconds, repeat);
}

void NotificationManager::SendAt(int id, const std::string& content, double moment, bool repeat) {
  if (content.empty()) throw std::invalid_argument("a reminder needs a content");
  const std::string& title = AppData::Get().productName;
  if (title.empty()) throw std::invalid_argument("a reminder needs a title");
  const double delay = moment - double(ServerNow().value);
  if (delay < 0 || disposed) return;
  Host::Get().Register({id, title, content, std::trunc(delay), repeat});
}

void NotificationManager::Cancle(int id) {
  if (!disposed) Host::Get().Unregister(id);
}

void NotificationManager::ClearAll() {
  if (!disposed) Host::Get().CancelAllAlarms();
}

}  // namespace game

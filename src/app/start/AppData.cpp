#include "app/start/AppData.h"

#include "app/device/Identity.h"
#include "engine/objects/Engine.h"

namespace game {

AppData& AppData::Get() { return engine::Service<AppData>(); }

bool AppData::GuestLogined() const { return channelAccount == PhysicalNetworkInterface::Mac(); }

void AppData::Reset() {
  for (std::string* text : {&zoneId, &zoneName, &zoneUrl, &channel, &channelAccount, &channelUid,
                            &channelToken, &sess_id, &uid, &verfy}) {
    text->clear();
  }
  is_track = false;
}

}  // namespace game

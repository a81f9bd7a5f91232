#pragma once
#include <map>

#include "app/session/BaseModel.h"
#include "app/time/TimeMgr.h"
#include "ui/model/SceneType.h"

namespace game {

/// How the player left the hubs. They open like that again, until the day or the session ends.
class HubPlaces final : public BaseModel {
 public:
  struct Place {
    std::vector<int> order;  // the ids of its entries
    int chosen = 0;          // the entry whose page was open
    float scrolled = 0;      // lines
  };

  Place& Of(SceneType hub) {
    const int today = Service<TimeMgr>().ServerWallTime().day;
    if (std::exchange(day, today) != today) places.clear();
    return places[hub];
  }

 private:
  int day = 0;
  std::map<SceneType, Place> places;
};

}  // namespace game

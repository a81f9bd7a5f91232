#include "features/rewards/widgets/Claiming.h"

#include "app/time/TimeMgr.h"
#include "features/rewards/model/RewardTimes.h"
#include "login/model/PayTab.h"

namespace game {

void OpenCashier() { SwitchTo(SceneType::ScenePay, PayTab::Recharge); }

void OnDayTurn(Owner& owner, std::function<void()> run) {
  const auto look = [day = DeviceDayOf(ServerNow()), run = std::move(run)]() mutable {
    const int64_t today = DeviceDayOf(ServerNow());
    if (std::exchange(day, today) != today) run();
  };
  owner.Every(1, 1, look, CallClock::Real);
}

}  // namespace game

/*
 * Feeds three server answers into the models: the activity list and the daily expedition go to
 * `ActivityModel`, the hint counts to `UserModel`. Each activity list may arm a timer for its
 * closest change, and when that fires, the list is requested again.
 */
#include "features/activities/LogicActivity.h"

#include "features/activities/model/ActivityModel.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/UserModel.h"
#include "ui/Toolkit.h"

namespace game {

LogicActivity::LogicActivity() {
  ActivityModel& model = GetModel<ActivityModel>();
  On(model.onRefusal, [](TextId<> reason) { Warn(reason); });
  server.OnAny(Msg::Resactivity_Pb, [this, &model](const Resactivity_Pb* reply) {
    model.UpdateActivityList(reply);
    onRefreshActivityFinish.Raise();
    if (reply && reply->closest_time() != 0) ReloadAt(reply->closest_time());
  });
  server.OnAny(Msg::Rescycelchapter_Pb, [this, &model](const Rescycelchapter_Pb* reply) {
    if (reply) model.Updatecycelchapter_Pb(*reply);
    onDailyExpeditionFinish.Raise();
  });
  server.On(Msg::Resgetwarhints_Pb, [](const Resgetwarhints_Pb& reply) {
    UserModel& user = GetModel<UserModel>();
    user.bossNum = reply.boss_num();
    user.treasureNum = reply.treasure_num();
    user.lotFastNum = reply.star_soul_fast_free_num();
  });
}

/// The clock is watched, so that a device that sleeps through the moment reloads when it wakes.
void LogicActivity::ReloadAt(int moment) {
  // Cancelling first keeps at most one watch alive. A moment already past arms none, so an
  // outdated answer cannot start a loop of requests.
  reload.Cancel();
  if (moment <= ServerNow().value) return;
  const auto look = [this, moment] {
    if (ServerNow().value < moment) return;
    // Without this the watch would send the request again at every tick.
    reload.Cancel();
    RefreshActivity();
  };
  reload = Every(1, 1, look, CallClock::Real);
}

}  // namespace game

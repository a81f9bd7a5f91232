#include "features/activities/LogicActivity.h"

#include "features/activities/model/ActivityModel.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Shops.pb.h"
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
}

void LogicActivity::ReloadAt(int moment) {
  const WallTime at = WallTime::At(moment, TimeMgr::kServerZone);
  const auto only = [](int number) { return std::vector{number}; };
  reload.End();
  reload = Service<TimeMgr>().OnTimePoint(
      *this, {only(at.month), only(at.day), only(at.hour), only(at.minute), only(at.second)},
      [this] { RefreshActivity(); });
}

}  // namespace game

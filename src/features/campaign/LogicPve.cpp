/*
 * Stores the fetched parts in `PveModel` and passes the model's update event on as
 * `onRefreshPartFinish`; an empty reply is only logged and changes nothing.
 */
#include "features/campaign/LogicPve.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "features/campaign/model/PveModel.h"
#include "net/messages/Campaign.pb.h"

namespace game {

LogicPve::LogicPve() {
  server.OnAny(Msg::Resgetpart_Pb, [](const Resgetpart_Pb* reply) {
    if (!reply) return Debugger::LogError(Format("返回空包！resid={0}", int(Msg::Resgetpart_Pb)));
    GetModel<PveModel>().UpdatePartModel(*reply);
  });
  On(GetModel<PveModel>().onUpdatePartModel, [this] { onRefreshPartFinish.Raise(); });
}

}  // namespace game

#include "player/LogicWarehouse.h"

#include "app/session/Session.h"
#include "net/messages/Common.pb.h"
#include "player/model/PropWarehouseModel.h"

namespace game {

LogicWarehouse::LogicWarehouse() {
  server.On(Msg::Resupstorageitem_Pb, [this](const Resupstorageitem_Pb& news) {
    auto& bag = GetModel<PropWarehouseModel>();
    bag.Merge(news);
    if (news.is_new() == 1) onRefreshPropWarehouseFinish.Raise();
    bag.UpdateFinish.Raise();
  });
}

}  // namespace game

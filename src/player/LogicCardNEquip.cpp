#include "player/LogicCardNEquip.h"

#include "app/session/Session.h"
#include "cards/model/CardNEquipModel.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "ui/items/Rewards.h"

namespace game {

LogicCardNEquip::LogicCardNEquip() {
  server.On(Msg::Resupnewequipitem_Pb, [this](const Resupnewequipitem_Pb& news) {
    GetModel<CardNEquipModel>().Merge(news);
    if (news.is_new() == 1) onRefreshNewEquipFinish.Raise();
  });
  server.On(Msg::Resbatchsellitem_Pb, [](const Resdodecompose_Pb& reply) {
    ShowRewards(ToItems(reply.getitems_pb().iteminfo()));
  });
}

void LogicCardNEquip::ReqRelaseEq(const std::vector<int>& records) {
  Reqbatchsellitem_Pb request;
  request.mutable_sell()->Assign(records.begin(), records.end());
  server.Send(Msg::Reqbatchsellitem_Pb, request);
}

}  // namespace game

#include "player/LogicCardNEquip.h"

#include "app/session/Session.h"
#include "cards/model/equipment/CardNEquipModel.h"
#include "net/Requests.h"
#include "net/ToItems.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/items/RewardsInARow.h"

namespace game {

LogicCardNEquip::LogicCardNEquip() {
  auto& model = GetModel<CardNEquipModel>();
  server.On(Msg::Resupnewequipitem_Pb, [this, &model](const Resupnewequipitem_Pb& news) {
    model.Merge(news);
    if (news.is_new() == 1) onRefreshNewEquipFinish.Raise();
    model.RefleshUI.Raise(EquipNews::Listed, news.is_new());
  });
  server.On(Msg::Resbatchsellitem_Pb, [&model](const Resdodecompose_Pb& reply) {
    ShowRewardsInARow(ToItems(reply.getitems_pb().iteminfo()));
    model.RefleshUI.Raise(EquipNews::Released, 0);
  });
  server.On(Msg::Resdotakeoffnewequip, [&model](const Rescommon_Pb& reply, const Answer& answer) {
    if (reply.is_ok() == 1) model.TakeOff(answer.Asked<Reqonlyidint_Pb>().id());
  });
  // This reply means the same whatever it says.
  server.On(Msg::Resdotakeoffcardnewequip, [&model](const Rescommon_Pb&, const Answer& answer) {
    model.TakeOffAll(answer.Asked<Reqonlyidint_Pb>().id());
  });
  server.On(Msg::Resupenchantitem_Pb, [&model](const Resupenchantitem_Pb& news) {
    for (const Enchantitem& learned : news.enchantitem()) {
      model.EnchantDic[learned.s_id()] =
          learned.check_num() != 0 ? learned.num() : CardNEquipModel::kUncounted;
    }
    model.RefleshUI.Raise(EquipNews::EnchantsListed, news.is_new());
  });
  server.On(Msg::Resuseenchant_Pb, [&model](const Resuseenchant_Pb& reply, const Answer& answer) {
    const auto& asked = answer.Asked<Requseenchant_Pb>();
    model.Enchant(asked.id(), asked.s_id(), reply.new_eft());
  });
}

void LogicCardNEquip::ReqUseEquip(const std::vector<int>& bagRecords) {
  auto& model = GetModel<CardNEquipModel>();
  const int card = model.CurrentCardRecordId;
  Requsenewequip_Pb request;
  request.set_id(card);
  std::vector<int> pieces;
  for (const int id : bagRecords) {
    request.add_s_id(id);
    if (const PropRecord entry = GetModel<PropWarehouseModel>().GetPropById(id))
      pieces.push_back(entry->content);
  }
  server.Ask(Msg::Requsenewequip_Pb, request, [&model, card, pieces](const Rescommon_Pb& reply) {
    if (reply.is_ok() == 1) model.PutOn(card, pieces);
  });
}

void LogicCardNEquip::ReqTalkOffEquip(int piece) {
  server.Send(Msg::Reqdotakeoffnewequip, OnlyId(piece));
}

void LogicCardNEquip::ReqTakeOffAllNEQ(int card) {
  server.Send(Msg::Reqdotakeoffcardnewequip, OnlyId(card));
}

void LogicCardNEquip::ReqUseEnchat(int piece, int enchant) {
  Requseenchant_Pb request;
  request.set_id(piece);
  request.set_s_id(enchant);
  server.Send(Msg::Requseenchant_Pb, request);
}

void LogicCardNEquip::ReqRelaseEq(const std::vector<int>& bagRecords) {
  Reqbatchsellitem_Pb request;
  request.mutable_sell()->Assign(bagRecords.begin(), bagRecords.end());
  server.Send(Msg::Reqbatchsellitem_Pb, request);
}

}  // namespace game

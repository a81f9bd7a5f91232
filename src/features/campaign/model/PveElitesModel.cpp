/*
 * Copies the server's line-up of an elite part into the CorpsModel, turning each member into the
 * message type that SetCorpsMember takes.
 */
#include "features/campaign/model/PveElitesModel.h"

#include <deque>

#include "net/messages/Campaign.pb.h"

namespace game {

void PveElitesModel::SetCorpsModel(const ProtocolBuf::Resgetelitemem_Pb& reply, EliteFetch why) {
  if (why == EliteFetch::NewPart || !corpsModel) {
    corpsModel = std::make_shared<CorpsModel>(CorpsType::ELITES, reply.id());
  }
  // A deque doesn't move its elements when it grows at the end, so the pointers kept in records
  // stay valid.
  std::deque<ProtocolBuf::Corpsmem> members;
  std::vector<const ProtocolBuf::Corpsmem*> records;
  for (const ProtocolBuf::Elitemem& told : reply.elitemem()) {
    ProtocolBuf::Corpsmem& member = members.emplace_back();
    member.set_c_id(told.c_id());
    member.set_uid(told.uid());
    member.set_card_id(told.card_id());
    member.set_is_order(told.is_order());
    records.push_back(&member);
  }
  corpsModel->SetCorpsMember(records);
}

}  // namespace game

#include "features/campaign/LogicPveElites.h"

#include "app/Toolkit.h"
#include "features/campaign/model/EliteInfo.h"
#include "net/messages/Campaign.pb.h"

namespace game {

LogicPveElites::LogicPveElites() {
  PveElitesModel& model = GetModel<PveElitesModel>();
  server.On(Msg::reselitegetmem, [&model](auto& reply, const Answer& answer) {
    const auto* why = std::any_cast<EliteFetch>(&answer.followData);
    if (!why || answer.Asked<Reqgetelitemem_Pb>().part() != model.nowpid) return;
    model.SetCorpsModel(reply, *why);
  });
  On(model.membersSaved, [this] { ReqGetMen(EliteFetch::NewMembers); });
}

void LogicPveElites::SetElitepart(const Resgetelitepart_Pb& reply) {
  elitepart.clear();
  for (const Elitepart& part : reply.elitepart()) {
    elitepart[part.p_id()] = {part.last_stage(), part.num()};
  }
}

void LogicPveElites::ChoosePart(int partId) {
  PveElitesModel& model = GetModel<PveElitesModel>();
  const auto part = elitepart.find(partId);
  model.nowpid = partId;
  model.laststage = part == elitepart.end() ? 0 : NextEliteStage(partId, part->second.last_stage);
  ReqGetMen(EliteFetch::NewPart);
}

void LogicPveElites::ReqGetMen(EliteFetch why) {
  Reqgetelitemem_Pb request;
  request.set_part(GetModel<PveElitesModel>().nowpid);
  server.Send(Msg::reqelitegetmem, request, why);
}

}  // namespace game

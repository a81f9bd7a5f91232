/*
 * Keeps the listed parts by id and loads the line-up of the current one into `PveElitesModel`.
 * `SetElitepart` fills the map that `ChoosePart` looks in; `ChoosePart` sets the current part and
 * fetches its line-up, and saved members cause another fetch.
 */
#include "features/campaign/LogicPveElites.h"

#include "app/Toolkit.h"
#include "features/campaign/model/EliteInfo.h"
#include "net/messages/Campaign.pb.h"

namespace game {

LogicPveElites::LogicPveElites() {
  On(GetModel<PveElitesModel>().membersSaved, [this] { ReqGetMen(EliteFetch::NewMembers); });
}

void LogicPveElites::SetElitepart(const Resgetelitepart_Pb& reply) {
  elitepart.clear();
  for (const Elitepart& part : reply.elitepart()) {
    elitepart[part.p_id()] = {part.last_stage(), part.num()};
  }
}

void LogicPveElites::ChoosePart(int partId, std::function<void(bool)> then) {
  PveElitesModel& model = GetModel<PveElitesModel>();
  const auto part = elitepart.find(partId);
  model.nowpid = partId;
  // A part that is not in the map starts at stage 0.
  model.laststage = part == elitepart.end() ? 0 : NextEliteStage(partId, part->second.last_stage);
  ReqGetMen(EliteFetch::NewPart, std::move(then));
}

void LogicPveElites::ReqGetMen(EliteFetch why, std::function<void(bool)> then) {
  PveElitesModel& model = GetModel<PveElitesModel>();
  Reqgetelitemem_Pb request;
  request.set_part(model.nowpid);
  // The part is remembered with the request: if the player moves from part 3 to part 4 meanwhile,
  // the late answer for 3 is not stored.
  const auto take = [&model, why, part = model.nowpid, then](const Resgetelitemem_Pb* reply) {
    if (reply && part == model.nowpid) model.SetCorpsModel(*reply, why);
    if (then) then(reply != nullptr);
  };
  server.AskAny(Msg::reqelitegetmem, request, take);
}

}  // namespace game

/*
 * Sends requests about line-ups and writes the server's replies into the shared models. Replies
 * about leaders and removals are applied with the card id of the request they answer. A line-up's
 * first reply creates its model and raises the event that preloading waits for; later ones only
 * refresh its figures. Apart from that, it keeps one full line-up aside while a stage has it cut,
 * and sends it back when the battle stops.
 */
#include "battle/LogicCorps.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "battle/LogicPlayer.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "features/campaign/model/PveElitesModel.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

std::shared_ptr<CorpsModel> LineUpOfKind(int type) {
  return GetModel<CorpsListModel>().GetCorpsModel(CorpsType(type));
}

/// A line-up that has records in the push consists of exactly those from now on.
void TakeMembers(const Resupcorpsmem_Pb& news) {
  // Records are gathered by line-up first, because SetCorpsMember takes the whole membership at
  // once. A line-up without a record here keeps its members. The pointers lead into `news` and are
  // used only during this call.
  std::map<int, std::vector<const Corpsmem*>> byLineUp;
  for (const Corpsmem& record : news.corpsmem()) byLineUp[record.c_id()].push_back(&record);
  for (const auto& [id, records] : byLineUp) {
    if (const auto corps = GetModel<CorpsListModel>().GetCorpsModel(id)) {
      corps->SetCorpsMember(records);
    } else {
      Log::Warn(Format("members came for line-up {0}, which is not known", id));
    }
  }
}

// The reply is read only for `is_ok`; kind and card come from the request. Nothing changes unless
// `is_ok` is 1 and the line-up is known.
void TakeLeader(const Rescommon_Pb& reply, const Answer& answer) {
  const auto& asked = answer.Asked<Reqcorpschangeorder_Pb>();
  const auto corps = LineUpOfKind(asked.type());
  if (corps && reply.is_ok() == 1) corps->SetCorpsLeader(asked.id());
}

/// Any reply counts, whatever its `is_ok`.
void TakeEliteLeader(const Rescommon_Pb&, const Answer& answer) {
  if (const auto corps = GetModel<PveElitesModel>().corpsModel) {
    corps->SetCorpsLeader(answer.Asked<Reqelitechangeorder_Pb>().id());
  }
}

/// A card has left all line-ups. The reply names their leaders as "kind|card".
void TakeRemoval(const Rescorpsdelallmem_Pb& reply, const Answer& answer) {
  if (reply.is_ok() == 0) return;
  for (const std::string& entry : reply.neworder()) {
    const TextParts leader(entry, '|');
    // An entry "3|1205" makes card 1205 the leader of kind 3. A kind without a line-up is skipped.
    if (const auto corps = LineUpOfKind(leader.Int(0))) corps->SetCorpsLeader(leader.Int(1));
  }
  // The card is taken out of the campaign's line-up only; the other kinds get just their new
  // leaders here.
  if (const auto campaign = LineUpOfKind(int(CorpsType::PVE))) {
    campaign->RemoveMember(answer.Asked<Reqcorpsdelallmem_Pb>().id());
  }
}

}  // namespace

LogicCorps::LogicCorps() {
  server.OnAny(Msg::Resusercorps_Pb, [this](auto* reply) { TakeLineUp(reply); });
  server.On(Msg::Resupcorpsmem_Pb, TakeMembers);
  server.On(Msg::Rescorpsdelallmem_Pb, TakeRemoval);
  server.On(Msg::Rescorpschangeorder_Pb, TakeLeader);
  server.On(Msg::reselitechangeorder, TakeEliteLeader);
}

void LogicCorps::RefreshCorpsPve() {
  Requsercorps_Pb request;
  request.set_type(int(CorpsType::PVE));
  server.Send(Msg::Requsercorps_Pb, request);
}

void LogicCorps::ReqSetLeader(int cardIndex, CorpsType type) {
  Reqcorpschangeorder_Pb request;
  request.set_type(int(type));
  request.set_id(cardIndex);
  server.Send(Msg::Reqcorpschangeorder_Pb, request);
}

void LogicCorps::ReqSetEliteLeader(int cardIndex) {
  Reqelitechangeorder_Pb request;
  request.set_part(GetModel<PveElitesModel>().nowpid);
  request.set_id(cardIndex);
  server.Send(Msg::reqelitechangeorder, request);
}

void LogicCorps::KeepWhileCut(const CorpsModel& lineUp) {
  // A second call while cards are kept must not save again, or the line-up that is already cut
  // would replace the full one.
  if (!uncut.empty()) return;
  cutType = lineUp.type;
  uncut = lineUp.LeaderFirst();
  // FightAgain does not raise onStopped, so the full line-up stays aside through repeated fights.
  fightsOver.On(GetLogic<LogicPlayer>().onStopped, [this] { BringBackUncut(); });
}

void LogicCorps::BringBackUncut() {
  // Stops listening, so that the end of a later battle does not send this line-up again.
  fightsOver.Clear();
  // Emptying `uncut` lets the next KeepWhileCut save anew.
  const std::vector<int> cards = std::exchange(uncut, {});
  Reqcorpschangemem_Pb request;
  request.set_type(int(cutType));
  request.mutable_ids()->Add(cards.begin(), cards.end());
  server.Send(Msg::Reqcorpschangemem_Pb, request);
  // LeaderFirst put the leader in front, so the first card is the one to lead.
  ReqSetLeader(cards.front(), cutType);
}

void LogicCorps::TakeLineUp(const Resusercorps_Pb* reply) {
  // A missing reply, or a type without a name, is logged and leaves the models as they are.
  if (!reply || NameOf(CorpsType(reply->type())).empty()) {
    return Debugger::LogError("拉取军团数据出错");
  }
  auto corps = LineUpOfKind(reply->type());
  const bool isNew = !corps;
  if (isNew) corps = std::make_shared<CorpsModel>(CorpsType(reply->type()), reply->id());
  const UserModel& user = GetModel<UserModel>();
  // The player's otherScore counts once for each of num(): a reply of 1000 with otherScore 50 and
  // num() 3 gives 1150. Priority works the same way.
  corps->score = reply->score() + user.otherScore * corps->num();
  corps->priority = reply->priority() + user.otherPriority * corps->num();
  if (!isNew) return;
  GetModel<CorpsListModel>().AddCorpsModel(corps);
  onRefreshCorpsPveFinish.Raise();
}

}  // namespace game

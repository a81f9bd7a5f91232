/*
 * Connects the escort messages with the escort model. The constructor registers all reply handlers
 * through Hear, which logs an empty reply, or Relay, which also raises the reply as an event.
 * Where a reply changes stored values, these are written before the event is raised, so listeners
 * read the new state. StartCarry and EndWar gather their requests from the model and the running
 * battle.
 */
#include "features/pvp/LogicEscort.h"

#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "net/ToItems.h"
#include "net/messages/Arena.pb.h"
#include "player/model/UserModel.h"

namespace game {

/// A reply that was expected and did not come is only logged.
template <class Reply, class Handler>
void LogicEscort::Hear(ReplyId<GameServer, Reply> id, Handler handler) {
  // OnAny also reports empty replies, as null. Handlers can therefore take a reference and need no
  // test of their own.
  server.OnAny(id, [handler](const Reply* reply, const Answer& answer) {
    reply ? handler(*reply, answer) : Log::Warn(Format("返回空包！resid={0}", answer.id));
  });
}

template <class Reply>
void LogicEscort::Relay(ReplyId<GameServer, Reply> id, Event<const Reply&>& event) {
  // The event is captured by reference and must live as long as the handler is registered.
  Hear(id, [&event](const Reply& reply, auto&) { event.Raise(reply); });
}

LogicEscort::LogicEscort() {
  Hear(Msg::Resgetusercarry_Pb, [this](auto& state, auto&) { model.TakeState(state); });
  Hear(Msg::Resoutsupplies_Pb, [this](const Resoutsupplies_Pb& reply, auto&) {
    // The model is updated first, so that listeners who receive the items already see the supplies
    // as taken.
    model.GetOutSupplies();
    model.getOutSupplies.Raise(ToItems(reply.carryout()));
  });
  Relay(Msg::Resgetrankreward_Pb, model.getRankReward);
  Relay(Msg::Resopencountryadd_Pb, model.OpenCountryAdd);
  Relay(Msg::Resgettalent_Pb, model.GetTalent);
  Hear(Msg::Resuplvtalent_Pb, [this](const Rescommon_Pb& reply, const Answer& answer) {
    // The reply carries no talent, so its id is read from the request that was answered.
    if (reply.is_ok() == 1) model.UpLvTalent.Raise(answer.Asked<Reqonlyidint_Pb>().id());
  });

  Hear(Msg::Rescarrytask_Pb, [this](auto& task, auto&) { TakeTask(task); });
  Hear(Msg::Resrefreshtask_Pb, [this](auto& task, auto&) { TakeTask(task); });
  Hear(Msg::Resstartcarry_Pb, [this](const Rescommon_Pb& reply, auto&) {
    if (reply.is_ok() == 1) model.StartCarry.Raise();
  });
  Relay(Msg::Rescarryinfo_Pb, model.GetCarryInfo);
  Relay(Msg::Rescarryvictim_Pb, model.GetCarryVictim);
  Hear(Msg::Resendcarry_Pb, [this](const Resendcarry_Pb& reply, auto&) {
    UserModel& user = GetModel<UserModel>();
    // Cleared before the model checks its icon again and before listeners hear of the end, so
    // neither works with the finished escort's times.
    user.carry_end_time = 0;
    user.carry_end = false;
    model.CheckNeedShowRedIcon();
    model.EndCarry.Raise(reply);
  });

  Relay(Msg::Resgetfriendbycountry_Pb, model.GetFriendByCountry);
  Relay(Msg::Resgethelplog_Pb, model.GetHelpLog);
  Hear(Msg::Resgetcarrycorpmem, [this](const Rescarrycorpsmem_Pb& reply, const Answer& answer) {
    // Drops a late answer: if the player asks for helper A and then picks B, A's reply no longer
    // matches Help_id and raises nothing.
    if (answer.Asked<Reqonlyuid_Pb>().id() == model.Help_id.Get())
      model.GetCarryCorpMem.Raise(reply);
  });

  Relay(Msg::Rescanintercept_Pb, model.CountryCanIntercept);
  Relay(Msg::Resinterceptinfo_Pb, model.GetInterceptPlayerInfo);
  Hear(Msg::Resendintercept_Pb, [this](const Resendintercept_Pb& reply, auto&) {
    model.EndInterceptWar.Raise(reply);
    // Comes after the event, so listeners have the result before the new request goes out.
    Dorequsercarry();
  });
  Hear(Msg::Resclearintercepttime_Pb, [this](const Rescommon_Pb& reply, auto&) {
    // A refusal leaves the waiting time as it was and tells no listener.
    if (reply.is_ok() != 1) return;
    // The reply brings no new values, so both fields are set here by hand.
    model.Next_intercept_time = 0;
    model.Can_intercept = 1;
    model.ClearInterceptTime.Raise(reply);
  });
}

// Shared by the replies to fetching and to refreshing a task. The event carries no data, so it is
// raised only when all four fields are set.
void LogicEscort::TakeTask(const Rescarrytask_Pb& task) {
  model.C_id = task.c_id();
  model.Task = task.task();
  model.Carry_num = task.carry_num();
  model.Free_num = task.free_num();
  model.refreshTask.Raise();
}

void LogicEscort::StartCarry(bool isBuy, const std::vector<int>& generals) {
  Reqstartcarry_Pb request;
  request.set_use_gold(isBuy ? 1 : 0);
  request.mutable_atk()->Add(generals.begin(), generals.end());
  // The helper is whoever the model holds at this moment, not an argument, so it must be chosen
  // before this call.
  request.set_help_uid(model.Help_id.Get());
  server.Send(Msg::Reqstartcarry_Pb, request);
}

void LogicEscort::EndWar(const std::string& uid) {
  const Ref<Player> battle = LogicPlayer::player();
  // The result is read from the running battle, so without one nothing is sent.
  if (!battle) return;
  Reqendintercept_Pb result;
  // The uid is sent in the form that HorseData::BareId gives it, not as it was passed in.
  result.set_id(HorseData::BareId(uid));
  *result.mutable_endwar_pb() = battle->GetEndwar_pb();
  server.Send(Msg::Reqendintercept_Pb, result);
}

}  // namespace game

/*
 * Turns the server messages of a campaign run into changes of `BattleModel` and events on it, and
 * packs the requests that carry data. The constructor subscribes to every reply before any request
 * of this class can be sent. The screens don't get replies from here directly: they call a request
 * method and then hear the model. Only the chosen generals and the last choices are kept in this
 * object itself.
 */
#include "features/campaign_map/run/LogicBattle.h"

#include "app/Toolkit.h"
#include "battle/LogicPlayer.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "battle/screens/Player.h"
#include "cards/model/CardLibraryModel.h"
#include "login/model/SDKInterface.h"
#include "net/ToItems.h"
#include "net/WithId.h"
#include "net/messages/Common.pb.h"

namespace game {

// A null reply stands for one that is missing: it raises `requestFailed` and the handler is
// skipped. Handlers can therefore take the message by reference without a check of their own.
template <class Reply, class Handler>
void LogicBattle::OnReply(ReplyId<GameServer, Reply> id, Handler handle) {
  server.OnAny(id, [this, handle](const Reply* reply) {
    if (!reply) return battleModel.requestFailed.Raise();
    handle(*reply);
  });
}

// The line-up saved for PVE fills `generals` first, each marked as in the line-up. Without a saved
// one the map starts empty.
LogicBattle::LogicBattle() : battleModel(GetModel<BattleModel>()) {
  if (const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE)) {
    for (const CorpsMember& member : lineUp->corpsMembers()) generals[member.cardIndex] = true;
  }
  OnReply(Msg::Resupuserbattle_Pb, [this](const Resupuserbattle_Pb& run) {
    battleModel.BattleResetData({run.b_w_id(), run.way(), run.help(), run.get_reward(),
                                 run.is_new() != 0, RunStatus(run.status())});
  });
  OnReply(Msg::Resentrypoint_Pb, [this](const Resentrypoint_Pb& point) {
    // Zero means that the point brought no help, so nothing is added. Help goes into the model
    // before the point does, so whoever hears of the point finds it there.
    if (point.help() != 0) battleModel.AddHelp(point.help());
    battleModel.UpdateCurPoint(PointData::From(point), false);
  });
  OnReply(Msg::ReRandomsentrypoint_Pb, [this](const Resentrypoint_Pb& point) {
    battleModel.UpdateCurPoint(PointData::From(point), true);
  });
  // A failed revival can show in two ways, as a missing reply or as `is_ok` 0, and both end in
  // `requestFailed`.
  OnReply(Msg::Resuserelive_Pb, [this](const Rescommon_Pb& reply) {
    (reply.is_ok() == 0 ? battleModel.requestFailed : battleModel.reviveDone).Raise();
  });
  OnReply(Msg::Resendbattlewar_Pb, [this](const Resendbattlewar_Pb& reply) {
    battleModel.EndBattleUIset.Raise(ToItems(reply.battleget()));
  });
  OnReply(Msg::Resupbattlemem_Pb,
          [this](const Resupbattlemem_Pb& list) { battleModel.MergeMembers(list); });
  // These two have no reply of their own that could be missing.
  server.On(Msg::Resreport_Pb, [this](const Resreport_Pb& report) {
    // Reports can name other requests too; only the start of a run and the next step count as
    // failures here.
    if (report.id() == Msg::Reqstartbattle_Pb || report.id() == Msg::Reqnextstep_Pb)
      battleModel.requestFailed.Raise();
  });
  server.On(Msg::Resgetoverbattle_Pb, [this](const Resgetoverbattle_Pb& reply) {
    std::map<int, int> best;
    // `emplace` keeps the first entry if a campaign is listed twice.
    for (const Overbattle& one : reply.overbattle()) best.emplace(one.b_id(), one.max_lv());
    battleModel.RefleshBattleOver.Raise(best);
  });
}

void LogicBattle::StartBattle(int battlewarId, const std::vector<int>& members, bool isDouble) {
  Reqstartbattle_Pb request;
  request.set_id(std::to_string(battlewarId));
  request.mutable_mem()->Add(members.begin(), members.end());
  request.set_double_(isDouble);
  server.Send(Msg::Reqstartbattle_Pb, request);
  SDKInterface::GetInstance().OnBattleStart(battlewarId);
}

// The record of the fight is read from the current player, so this has to be called before that
// player is replaced or closed.
void LogicBattle::EndWar(const std::string& atk, const std::string& dfd) {
  Reqendbattlewar_Pb request;
  request.set_atk(atk);
  request.set_dfd(dfd);
  *request.mutable_endwar_pb() = LogicPlayer::player()->GetEndwar_pb();
  server.Send(Msg::Reqendbatlewar_Pb, request);
}

void LogicBattle::UseRelive(int recordId) {
  server.Send(Msg::Requserelive_Pb, WithId<Requserelive_Pb>(recordId));
}

// Returns the live map, not a copy: what a caller changes is still there at the next call. Each
// call may erase entries, so don't call it while iterating over the result of an earlier one.
std::map<int, bool>& LogicBattle::GeneralDic() {
  std::erase_if(generals,
                [](const auto& one) { return !GetModel<CardLibraryModel>().GetCard(one.first); });
  return generals;
}

}  // namespace game

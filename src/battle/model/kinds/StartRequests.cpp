/*
 * Builds the start request for each kind of battle and turns the reply into `StartReplies` for the
 * caller. The public methods differ in the body they fill and in what they take from the reply;
 * `AskToStart` does the sending, checks the answer and brings the line-ups into one message type.
 * Values that outlast the start, such as boss ids, are written into the battle record, while the
 * line-ups go to `answered`. A null there means that the fight cannot start.
 */
#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "battle/model/kinds/BattleRequests.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/model/line_ups/CorpsModel.h"
#include "battle/model/units/NpcInfo.h"
#include "features/campaign/model/StageInfo.h"
#include "features/guild/model/UnionStageInfo.h"
#include "features/pvp/model/BossBattleModel.h"
#include "login/model/SDKInterface.h"
#include "net/Requests.h"
#include "net/ServerLink.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/StateWar.pb.h"

namespace game {
namespace {

/// Sends a start request. `take` reads what the reply has beside the line-ups.
template <class Server, class Body, class Reply, class Take>
void AskToStart(StartRequest& start, RequestId<Server, Body, Reply> request, Body body, Take take) {
  LinkTo<Server> link(&start.owner);
  // The handler copies `start`, but `battle` inside it is a reference, so the battle record must
  // still exist when the reply comes.
  link.OnAny(ReplyId<Server, Reply>(request.replies[0]),
             [start, take](const Reply* reply, const Answer& answer) {
               if (!reply) return start.answered(nullptr);
               StartReplies held;
               // `take` runs before the line-ups are checked. What it writes into the battle
               // therefore stays even if the start is then refused.
               take(start.battle, answer.Keep(*reply), held);
               // A reply without line-ups counts as a failed start, as there is nobody to put on
               // the field.
               if (!reply->has_warcorpsinfo_pb()) {
                 Debugger::LogError("服务端的战斗信息为null或者本地没有参战成员");
                 return start.answered(nullptr);
               }
               // The choice must be made at compile time: the other server's line-ups have a type
               // that cannot be assigned to this field.
               if constexpr (std::same_as<Server, GameServer>) {
                 held.warcorpsinfo_pb = answer.Keep(reply->warcorpsinfo_pb());
               } else {
                 held.SetLineUps(reply->warcorpsinfo_pb());
               }
               // `held` ends with this handler, so the receiver must copy what it wants to keep.
               start.answered(&held);
             });
  link.Send(request, std::move(body));
}

// For kinds that need nothing but the line-ups; the empty lambda accepts whatever `take` is given.
template <class Request, class Body>
void AskToStart(StartRequest& start, Request request, Body body) {
  AskToStart(start, request, std::move(body), [](auto&&...) {});
}

void PutLineUp(const StartRequest& start, google::protobuf::RepeatedField<int32_t>* field) {
  // Without a line-up the field stays empty and the request is still sent.
  if (!start.battle.corpsModel) return;
  // The order matters to the message: the leader's card goes first, then the others in their own
  // order.
  for (int card : start.battle.corpsModel->LeaderFirst()) field->Add(card);
}

Reqstartboss_Pb OnlyLineUp(const StartRequest& start) {
  Reqstartboss_Pb body;
  PutLineUp(start, body.mutable_atk());
  return body;
}

Reqstartsports_Pb Challenge(const StartRequest& start, const std::string& uid) {
  Reqstartsports_Pb body;
  body.set_id(uid);
  PutLineUp(start, body.mutable_atk_id());
  return body;
}

// City and JingZhou fights name their opponent by the same body and differ only in the request
// they send it with.
PBCountry::Reqgetdfdcorps_Pb CityDefender(const PlayerData& battle) {
  PBCountry::Reqgetdfdcorps_Pb body;
  body.set_id(battle.cityId);
  body.set_dfd_uid(battle.bestKingAtkUid);
  return body;
}

// Gives 0 when the battle has no stage.
int LoggedStageId(const PlayerData& battle) {
  const int id = battle.pveStageInfo ? battle.pveStageInfo->id : 0;
  Debugger::Log(Format("LogicPlayer.player.playerData.pveStageId={0}", id));
  return id;
}

}  // namespace

// For fights that need no word from the server. The empty replies are not null, so the caller does
// not take them for a failure, and `answered` runs before this method returns.
void Starts::AtOnce(StartRequest& start) {
  const StartReplies nothing;
  start.answered(&nothing);
}

void Starts::Stage(StartRequest& start) {
  Reqstartwar_Pb body;
  body.set_id(LoggedStageId(start.battle));
  // `uid` is left unset without a helper, unlike in `Tower`, which sends "0".
  if (const auto& helper = start.battle.appointHelperPlayer()) body.set_uid(helper->uid());
  // The body is passed as a copy, because its id is read again below. A move would leave that id
  // unspecified.
  AskToStart(start, Msg::Reqstartwar_Pb, body);
  if (start.battle.type == PlayerType::PveNormal)
    SDKInterface::GetInstance().OnMainStageStart(body.id());
}

void Starts::Expedition(StartRequest& start) {
  Reqseniorwar_Pb body;
  body.set_id(LoggedStageId(start.battle));
  PutLineUp(start, body.mutable_atk_id());
  AskToStart(start, Msg::Reqseniorwar_Pb, body);
  // `PveEvt2` may use the same request, but only `PveEvt1` is reported to the platform SDK.
  if (start.battle.type == PlayerType::PveEvt1)
    SDKInterface::GetInstance().OnCrusadeStart(body.id());
}

void Starts::MapPoint(StartRequest& start) {
  const NpcInfo* helper = start.battle.appointHelperNpc();
  Reqstartbattlewar_Pb body;
  // The helper here is an NPC, sent by id, with 0 for none.
  body.set_help(helper ? helper->id : 0);
  PutLineUp(start, body.mutable_atk());
  // The whole reply is kept beside the line-ups, since the campaign map reads more from it.
  AskToStart(
      start, Msg::Reqstartbattlewar_Pb, body,
      [](PlayerData&, auto reply, StartReplies& held) { held.resstartbattlewar_Pb = reply; });
}

void Starts::City(StartRequest& start) {
  AskToStart(start, WarMsg::Reqstartwar_Pb, CityDefender(start.battle));
}

void Starts::JingZhou(StartRequest& start) {
  AskToStart(start, WarMsg::ReqgetbattleStartWar, CityDefender(start.battle));
}

void Starts::Arena(StartRequest& start) {
  Debugger::Log(Format("LogicPlayer.player.playerData.sportAtkUID={0}", start.battle.sportAtkUID));
  AskToStart(start, Msg::Reqstartsports_Pb, Challenge(start, start.battle.sportAtkUID));
}

void Starts::WorldBoss(StartRequest& start) {
  AskToStart(start, Msg::Reqstartboss_Pb, OnlyLineUp(start),
             [](PlayerData& battle, auto reply, StartReplies&) {
               battle.bossId = reply->boss();
               // The server sends whole percent: 25 becomes 0.25. The cast comes before the
               // division, which would otherwise drop the fraction.
               battle.bossBonus = float(reply->add()) / 100;
               // `take` also runs for a reply without line-ups, so this check keeps a refused
               // start from updating the battle times.
               if (reply->has_warcorpsinfo_pb()) GetModel<BossBattleModel>().UpdateBattleTimes();
             });
  SDKInterface::GetInstance().OnWorldBossStart(start.battle.bossId);
}

void Starts::GuildBoss(StartRequest& start) {
  AskToStart(
      start, Msg::Reqstartunionboss_Pb, OnlyLineUp(start),
      [](PlayerData& battle, auto reply, StartReplies&) { battle.unionBossId = reply->boss(); });
}

void Starts::Dungeon(StartRequest& start) {
  const auto& stage = start.battle.unionStageInfo;
  // A missing stage is sent as id 0.
  AskToStart(start, Msg::Requnionstartwar_Pb, OnlyId(stage ? stage->id : 0));
}

void Starts::Carriage(StartRequest& start) {
  constexpr size_t kNpcPrefix = 3;  // "npc"
  const PlayerData& battle = start.battle;
  Reqstartintercept_Pb body;
  // An NPC's carriage has its number behind a prefix: "npc3" is sent as "3" with the NPC flag set
  // to 1, while a player's uid goes out whole. The `min` keeps the start within a shorter text, as
  // `substr` throws when it begins past the end.
  body.set_id(
      battle.atkUid.substr(battle.horseIsNpc ? std::min(kNpcPrefix, battle.atkUid.size()) : 0));
  body.set_npc(battle.horseIsNpc ? 1 : 0);
  PutLineUp(start, body.mutable_atk_id());
  AskToStart(start, Msg::Reqstartintercept_Pb, body);
  SDKInterface::GetInstance().OnInterceptStart();
}

void Starts::Ladder(StartRequest& start) {
  AskToStart(start, Msg::Reqmultsportstartwar, OnlyUid(start.battle.bestKingAtkUid));
}

void Starts::Lane(StartRequest& start) {
  // The country war's reply is handed on whole, in addition to its line-ups.
  AskToStart(start, Msg::Reqcwstartwar_Pb, Challenge(start, start.battle.countryUID),
             [](PlayerData&, auto reply, StartReplies& held) { held.rescwstartwar_Pb = reply; });
}

void Starts::Treasure(StartRequest& start) {
  AskToStart(start, Msg::Reqstarttreasurewar_Pb, OnlyLineUp(start),
             [](PlayerData& battle, auto reply, StartReplies&) {
               // Both values go into the battle record because they are needed after this reply is
               // gone.
               battle.npcWarId = reply->war();
               battle.npcIds = reply->npc_info();
             });
}

void Starts::Friend(StartRequest& start) {
  AskToStart(start, Msg::Reqfriendstartwar_Pb, OnlyUid(start.battle.atkFriendUid));
}

void Starts::Tower(StartRequest& start) {
  Reqstartwar_Pb body;
  body.set_id(start.battle.ebId);
  body.set_uid("0");  // no helper
  AskToStart(start, Msg::ReqEightbattleformationStartWar, body);
}

void Starts::Elite(StartRequest& start) {
  const PlayerData& battle = start.battle;
  Reqstartelitewar_Pb body;
  // Hell and elite stages share one request and differ only in which id field they use.
  body.set_id(battle.type == PlayerType::PveNormalHell ? battle.hellId : battle.eilteId);
  AskToStart(start, Msg::reqeltestartwar, body);
}

void Starts::GuildWar(StartRequest& start) {
  AskToStart(start, Msg::ReqUwarStartwar, Challenge(start, start.battle.pvpUnionWarUid));
}

}  // namespace game

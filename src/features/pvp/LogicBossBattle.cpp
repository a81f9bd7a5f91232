/*
 * Sends the world boss's requests and passes each reply on as an event of BossBattleModel, keeping
 * no state of its own.
 */
#include "features/pvp/LogicBossBattle.h"

#include "net/messages/Arena.pb.h"

namespace game {

LogicBossBattle::LogicBossBattle() {
  BossBattleModel& model = GetModel<BossBattleModel>();
  server.Relay(Msg::Resgetuserbossinfo_Pb, model.updateUserBossInfo);
  server.Relay(Msg::Resgetbossinfo_Pb, model.updateBossInfo);
  server.Relay(Msg::Resbossinspire_Pb, model.updateInspire);
  server.Relay(Msg::Resbossbuynumneedgold_Pb, model.updateBattleBuyNewGold);
}

void LogicBossBattle::GetBossBattleInfo() {
  // Two separate requests, each with its own event, so listeners should not count on both being
  // there together.
  server.Send(Msg::Reqgetuserbossinfo_Pb);
  server.Send(Msg::Reqgetbossinfo_Pb);
}

void LogicBossBattle::BossBattleInspire(InspireType inspireType) {
  Reqbossinspire_Pb request;
  // The enum's number itself is sent, so its values must not be renumbered.
  request.set_type(inspireType);
  server.Send(Msg::Reqbossinspire_Pb, request);
}

}  // namespace game

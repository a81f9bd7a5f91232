/*
 * Reports the damage done to a boss and shows the reward. Settle stores the damage, picks the
 * verdict and sends the request that fits the kind of boss; TakeEnd then receives the reply,
 * credits the items and displays them beside the stored damage.
 */
#include "battle/screens/results/PanelBossBattleEnd.h"

#include "battle/screens/Player.h"
#include "login/model/SDKInterface.h"
#include "net/ToItems.h"
#include "net/messages/Battle.pb.h"
#include "player/model/CreditPlayer.h"

namespace game {
namespace {

constexpr TextId kBossHasFallen{90003};

}  // namespace

void PanelBossBattleEnd::OnInitDone() {
  OnButton("BtnReturn", [this] {
    if (onWin) RunHook(onWin);
    EndPlayer();
  });
}

void PanelBossBattleEnd::Settle(Player& battle, const Args& args) {
  endDamageValue = battle.GetDefenderLost();
  // The boss counts as fallen once the damage reaches the life that was left to him: with 5000
  // left, 5200 damage is enough even if a defender still stands. Without that argument, only an
  // empty defence counts.
  const bool hasFallen = args.Has(1) && endDamageValue >= args.Int(1);
  if (hasFallen || battle.GetDefendStatus().empty()) verdict->SetText(Text(kBossHasFallen));
  Reqendboss_Pb request;
  request.set_damage(endDamageValue);
  *request.mutable_endwar_pb() = battle.GetEndwar_pb();
  const auto take = [this](const Resendboss_Pb* reply) { TakeEnd(reply); };
  if (args.Int(0) == WorldBoss) {
    server.OnAny(Msg::Resendboss_Pb, take);
    server.Send(Msg::Reqendboss_Pb, request);
  } else if (args.Int(0) == GuildBoss) {
    server.OnAny(Msg::Resendunionboss_Pb, take);
    server.Send(Msg::Reqendunionboss_Pb, request);
  }
  SDKInterface::GetInstance().OnWorldBossComplete(battle.playerData.bossId);
}

void PanelBossBattleEnd::TakeEnd(const Resendboss_Pb* reply) {
  // A null reply leaves nothing to show, so the battle ends at once.
  if (!reply) return EndPlayer();
  const Items items = ToItems(reply->bossget());
  label->SetText(endDamageValue);
  CreditPlayer(items);
  ShowFigureOver(*figure, rewards, items);
}

}  // namespace game

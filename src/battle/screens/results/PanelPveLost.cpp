#include "battle/screens/results/PanelPveLost.h"

#include "battle/LogicPlayer.h"
#include "battle/model/kinds/BattleKind.h"
#include "battle/model/line_ups/CorpsModel.h"
#include "battle/screens/Player.h"
#include "cards/model/CardModel.h"
#include "features/rewards/model/MasteryInfo.h"
#include "net/messages/Rewards.pb.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/common/HoldTouches.h"

namespace game {
namespace {

/// Returns whether the player has the points for another level of some type.
bool CanRaiseMastery(const Resgetmastery_Pb& mastery) {
  return std::ranges::any_of(mastery.masterytype(), [&](const Masterytype& one) {
    int highest = 0, need = 0;
    for (const MasteryInfo& node : All<MasteryInfo>())
      highest += node.type == one.type() ? node.max_lv : 0;
    for (const MasteryLvInfo& step : All<MasteryLvInfo>()) {
      if (step.num <= one.up_num() + 1) need = step.need;
    }
    return one.up_num() < highest && mastery.mastery_num() >= need;
  });
}

/// Returns whether nobody in a line-up can be fed before the player has another level.
bool WaitsForLord(const CorpsModel& lineUp) {
  const int level = GetModel<UserModel>().lv;
  return Find<UserLvInfo>(level + 1) &&
         std::ranges::all_of(lineUp.corpsMembers(), [&](const CorpsMember& member) {
           const CardModel* card = member.cardModel();
           return card && card->lv >= level;
         });
}

}  // namespace

void PanelPveLost::OnInitDone() {
  server.On(Msg::Resgetmastery_Pb, [this](const Resgetmastery_Pb& mastery) {
    advice->Find("Mastery")->SetActive(CanRaiseMastery(mastery));
    LayOutAgain(*advice);
  });
  OnButton("BtnChallenge", [this] { Leave(true); });
  OnButton("BtnReturn", [this] { Leave(false); });
  On(tweenPosition->onFinished, [this] {
    buttons->SetActive(true);
    HoldTouches();
    LayOutAgain(*buttons);
  });
}

void PanelPveLost::Settle(Player& battle, const Args&) {
  btnChallenge->SetActive(battle.playerData.kind().againAfterLoss);
  ShowAdvice(battle.playerData);
  // Only the treasure hunt keeps the wounds of a lost fight.
  if (battle.playerData.type == PlayerType::KingRiches) ReportEnd(0, [](const BattleEnd*) {});
}

/// Shows only the advice that holds in this kind of battle, and that the player can follow by now.
void PanelPveLost::ShowAdvice(const PlayerData& battle) {
  const bool hasHelper = battle.allowSelectHelper() && CheckUnlock(UnlockId::FightHelp);
  advice->Find("Balls")->SetActive(!GetLogic<LogicPlayer>().IsAgainstPlayer());
  std::string_view growth = hasHelper ? "Helper" : "Growth";
  if (battle.corpsModel && WaitsForLord(*battle.corpsModel)) growth = "Lord";
  if (!CheckUnlock(UnlockId::CardAdvanced)) growth = hasHelper ? "EarlyHelper" : "EarlyGrowth";
  if (!CheckUnlock(UnlockId::CardCompose)) growth = "";
  for (const char* line : {"Helper", "Growth", "EarlyHelper", "EarlyGrowth", "Lord"}) {
    advice->Find(line)->SetActive(line == growth);
  }
  advice->Find("Combos")->SetActive(CheckUnlock(UnlockId::LuckyCard));
  if (CheckUnlock(UnlockId::Mastery)) server.Send(Msg::Reqgetmastery_Pb);
}

void PanelPveLost::Leave(bool fightsAgain) {
  std::optional<PlayerData> again;
  if (const Ref<Player> battle = LogicPlayer::player(); battle && fightsAgain) {
    again = battle->playerData.Clone();
    again->pveTalk = false;
  }
  if (lostCallBack) RunHook(lostCallBack);
  EndPlayer(std::move(again));
}

}  // namespace game

/*
 * Shows one biography stage and turns the server's count of fights into what the player can do:
 * fight, sweep, buy attempts or nothing. OnSetArgs fills in the table data and asks for the
 * record; UpdateBtns then sets the counters and buttons, and a sweep makes the panel ask again.
 * ClickFight reads the same counters and either opens the reset dialog or hands a filled battle to
 * the scene's callback.
 */
#include "features/campaign/biography/PanelBiographyStage.h"

#include "features/campaign/LogicStageTalk.h"
#include "features/campaign/model/VipRights.h"
#include "net/messages/Campaign.pb.h"

namespace game {
namespace {

constexpr TextId kChallenge{4212}, kResetAttempts{4213};
constexpr TextId<1> kSweepTimes{4166};

}  // namespace

void PanelBiographyStage::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnFight", [this] { ClickFight(); });
  server.On(Msg::Resstageinfo_Pb, [this](auto& reply) {
    if (mStageInfo && reply.s_id() == mStageInfo->id) UpdateBtns(reply);
  });
}

void PanelBiographyStage::OnSetArgs(const Args& args) {
  mStageInfo = args.Value<const StageInfo*>(0);
  play = args.Value<Play>(1);
  // Until the reply comes, the empty count makes ClickFight do nothing and Record return nothing.
  canWarNum.reset();
  if (!mStageInfo) return Close();
  stageInfo = *mStageInfo;
  title->SetText(mStageInfo->name);
  description->SetText(mStageInfo->desc);
  cost->SetText(DiscountedStamina(mStageInfo->needAction, OwnVipRights().day_senior_action));
  rewards.Show(mStageInfo->rewards);
  UpdateGeneral();
  ReqStageInfo();
}

std::optional<StageRecord> PanelBiographyStage::Record() const {
  if (!canWarNum) return {};
  return StageRecord{mStageInfo->id, mStarNums, haveWarNum};
}

void PanelBiographyStage::ReqStageInfo() {
  server.Send(Msg::Reqstageinfo_Pb, WithId<Reqstageinfo_Pb>(mStageInfo->id));
}

void PanelBiographyStage::UpdateBtns(const Resstageinfo_Pb& reply) {
  haveWarNum = reply.war_num();
  // With maxNum 3 and war_num 1, two attempts are left, and the sweep label shows the smaller of 2
  // and kMostSweeps.
  canWarNum = mStageInfo->maxNum - haveWarNum;
  mStarNums = reply.num();
  // Spent means that neither an attempt nor a reset is left; while a reset remains, the button
  // stays and offers it.
  const bool canFight = *canWarNum > 0, isSpent = !canFight && ResetsLeft(reply.reset_num()) <= 0;
  btnOne->SetActive(canFight);
  btnTen->SetActive(canFight);
  tenLabel->SetText(Text(kSweepTimes, std::min(*canWarNum, kMostSweeps)));
  timesFull->SetActive(!canFight);
  full->SetActive(isSpent);
  btnFight->GetObject().SetActive(!isSpent);
  btnFight->SetSpriteName(canFight ? "btn_1_n" : "btn_2_n");
  fightLabel->SetText(Text(canFight ? kChallenge : kResetAttempts));
}

void PanelBiographyStage::ClickFight() {
  if (!canWarNum) return;
  if (*canWarNum < 1) return void(Open(PanelName::PanelBiographiesReset, mStageInfo->id));
  if (!HasStamina()) return;
  PlayerData battle(PlayerType::PveBiography, mStageInfo->sceneId);
  battle.pveStageInfo = mStageInfo;
  battle.pveStar = mStarNums;
  battle.warNum = haveWarNum;
  LogicStageTalk::TellIn(battle);
  if (play) play(std::move(battle));
  CloseImmediate();
}

}  // namespace game

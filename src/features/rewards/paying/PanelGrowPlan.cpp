#include "features/rewards/paying/PanelGrowPlan.h"

#include "app/text/ButtonTexts.h"
#include "app/text/OutcomeTexts.h"
#include "features/rewards/model/EventValues.h"

namespace game {
namespace {

constexpr TextId kPlanIsBought{2147};
constexpr TextId<1> kPlanFromVip{2148};
constexpr TextId<1> kPlanPrice{2149};
constexpr TextId<1> kPlanLevel{2151};
constexpr TextId kPlanNeedsVip{2152};
constexpr TextId kPlanBoughtAlready{2153};
constexpr TextId kAskBuyPlan{2154};
constexpr TextId<2> kPlanTerms{2225};
constexpr TextId<1> kPlanPaysInAll{2226};

}  // namespace

void PanelGrowPlan::OnInitDone() {
  OnButton("BtnVIP", [this] { AskToBuy(); });
  server.On(Msg::Reslvreturngold_Pb, [this](const Reslvreturngold_Pb& reply) {
    isBuy = reply.buy() == 1;
    isAllDone = reply.status() == 1;
    mGetList = ListedNumbers(reply.use_info());
    ShowPlan();
  });
}

void PanelGrowPlan::OnShowDone() {
  paylabel->SetText(Text(kPlanPrice, needGold));
  content->SetText(Text(kPlanTerms, ClientConfig::GetString("GrowMultiple"), needGold));
  allRewardLabel->SetText(Text(kPlanPaysInAll, ClientConfig::GetString("GrowAllMoney")));
  server.Send(Msg::Reqlvreturngold_Pb);
}

void PanelGrowPlan::ShowPlan() {
  const bool mayBuy = GetModel<UserModel>().vipLv >= needVip;
  const std::string offer = mayBuy ? Text(kBuy) : Text(kPlanFromVip, needVip);
  buyLabel->SetText(isBuy ? Text(kPlanIsBought) : offer);
  SetLook(btnGetVip, "btn_1", isBuy ? ButtonLook::Disabled : ButtonLook::Normal);

  SetRewardDot(hintGrowPlan, false);
  const auto rows = All<LvreturnGoldInfo>();
  const float first = FirstClaimable(rows, [this](const auto& row) { return StateOf(row); });
  levels.Show(
      rows, [this](LevelCell& cell, const LvreturnGoldInfo& row) { Fill(cell, row); },
      std::floor(first / float(levels.options.perLine)));
}

ClaimState PanelGrowPlan::StateOf(const LvreturnGoldInfo& row) const {
  const bool isReached = isBuy && curLv >= row.lv;
  return ClaimStateOf(isReached,
                      isAllDone || (isReached && std::ranges::count(mGetList, row.lv) > 0));
}

void PanelGrowPlan::Fill(LevelCell& cell, const LvreturnGoldInfo& row) {
  cell.labelTitle->SetText(Text(kPlanLevel, row.lv));
  cell.gold->SetText(row.reward);
  cell.button.Show(StateOf(row), [this, row] { Claim(row); });
  if (StateOf(row) == ClaimState::Claimable) SetRewardDot(hintGrowPlan, true);
}

void PanelGrowPlan::AskToBuy() {
  if (GetModel<UserModel>().vipLv < needVip) {
    return PanelMgr::GetInstance().Alert(Text(kPlanNeedsVip), Text(kUnderstood));
  }
  if (isBuy) return Warn(kPlanBoughtAlready);
  ConfirmPay(Text(kAskBuyPlan), needGold, [this] { Buy(); });
}

void PanelGrowPlan::Buy() {
  if (GetModel<UserModel>().gold < needGold) return Warn(kTooLittleGold);
  server.Ask(Msg::Reqopenlvreturngold, [this](const Rescommon_Pb& reply) {
    if (!IsNoRefusal(reply)) return;
    Done(kPurchased);
    isBuy = true;
    isAllDone = false;
    mGetList.clear();
    ShowPlan();
  });
}

void PanelGrowPlan::Claim(const LvreturnGoldInfo& row) {
  server.Ask(Msg::Reqonlydayreturngold_Pb, OnlyDay(row.lv), [this, row](const Rescommon_Pb& reply) {
    if (!IsNoRefusal(reply)) return;
    mGetList.push_back(row.lv);
    ShowPlan();
    ShowRewards(GoldReward(ToInt(row.reward)));
  });
}

}  // namespace game

#include "features/rewards/paying/SceneFirstCharge.h"

#include "app/text/ButtonTexts.h"
#include "login/model/SDKInterface.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kFirstChargeTitle{2142};
constexpr TextId kPayFirstTime{2143};
constexpr TextId<1> kHasClaimedFirstCharge{2146};

}  // namespace

void SceneFirstCharge::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kFirstChargeTitle));
  OnButton("BtnGet", [this] { user.first_status == NotPaid ? OpenCashier() : Claim(); });
  On(user.first_status, [this](int, int) { ShowButton(); });
  server.On(Msg::Resgetfirstbuygold_Pb, [this](const Resgetfirstbuygold_Pb& reply) {
    user.first_status = reply.status();
    endLess.RollClaimers(kHasClaimedFirstCharge,
                         {reply.use_name().begin(), reply.use_name().end()});
  });
}

void SceneFirstCharge::OnShowDone() {
  rewards.Show(list);
  ShowButton();
  server.Send(Msg::Reqgetfirstbuygold_Pb);
}

void SceneFirstCharge::ShowButton() {
  const bool isOpen = user.first_status == NotPaid || user.first_status == Paid;
  const TextId deed = user.first_status == Paid ? kClaim : kPayFirstTime;
  btnLabel->SetText(Text(isOpen ? deed : kClaimed));
  SetLook(btnGet, "btn_1", isOpen ? ButtonLook::Normal : ButtonLook::Disabled);
}

void SceneFirstCharge::Claim() {
  server.Ask(Msg::Requsefirstbuygold, [this](const Rescommon_Pb& reply) {
    if (!IsNoRefusal(reply)) return;
    user.first_status = Claimed;
    ShowRewards(list);
    SDKInterface::GetInstance().OnTheFirstPayRwd();
  });
}

}  // namespace game

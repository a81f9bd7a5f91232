#include "features/rewards/welfare/SingleClaims.h"

#include "app/text/PackedItems.h"
#include "app/time/TimeMgr.h"
#include "features/rewards/model/RewardTimes.h"
#include "ui/common/WebLinks.h"

namespace game {

void PanelDayAction::OnInitDone() {
  content->SetText(ClientConfig::GetString("DayActionTips"));
  OnButton("BtnStart", [this] { Claim(); });
  Service<TimeMgr>().OnHalfHour(*this, [this] { ShowWindow(); });
  ShowWindow();
}

void PanelDayAction::ShowWindow() {
  const bool isOpen = OpenDayAction().has_value();
  SetRewardDot(hintDayAction, isOpen);
  SetLook(btnStart, "btn_1", isOpen ? ButtonLook::Normal : ButtonLook::Disabled);
}

void PanelDayAction::Claim() {
  const std::optional<ItemData> meal = OpenDayAction();
  if (!meal) return ShowWindow();
  server.Ask(Msg::Reqgetdayaction_Pb, [this, meal](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    GetModel<UserModel>().day_action_time = int(ServerNow().value);
    CreditAndShow({*meal});
    ShowWindow();
    server.Send(Msg::Reqgetactivityhints_Pb);
  });
}

void PanelAppraise::OnInitDone() {
  OnButton("BtnAppraise", [this] {
    isAppraise = true;
    OpenWebPage(androidurl);
  });
  OnButton("BtnGet", [this] {
    server.Ask(Msg::Reqacclaimgetreward_Pb, [this](const Rescommon_Pb& reply) {
      if (reply.is_ok() != 1) return;
      ShowRewards(itemLists);
      ShowClaimed(true);
    });
  });
  server.On(Msg::Resacclaiminfo_Pb,
            [this](const Rescommon_Pb& reply) { ShowClaimed(reply.is_ok() == 1); });
}

void PanelAppraise::OnSetArgs(const Args& args) {
  const ActivityView activity(args, ActivityId::Appraise);
  itemLists = ParseLetteredItems(activity.Value().Text(1));
  androidurl = activity.Value().Text(2);
  rewards.Show(itemLists);
  server.Send(Msg::Reqacclaiminfo_Pb);
}

void PanelAppraise::Paused(bool isInBackground) {
  constexpr double intervalTime = 15;  // seconds that a rating takes
  const double now = Service<TimeMgr>().ServerTime();
  if (isInBackground) {
    preTime = now;
  } else if (std::exchange(isAppraise, false) && now - preTime > intervalTime) {
    btnReward->Get<Sprite>()->SetSpriteName("btn_7_n");
    btnReward->FirstBelow<Label>(Sweep::All)->SetColor({1, 0.886f, 0.627f, 1});
  }
}

void PanelAppraise::ShowClaimed(bool isClaimed) {
  btnReward->SetActive(!isClaimed);
  rewardGone->SetActive(isClaimed);
  SetRewardDot(hintAppraise, !isClaimed);
}

}  // namespace game

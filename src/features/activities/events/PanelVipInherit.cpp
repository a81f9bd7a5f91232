/*
 * Shows one of two views, chosen by `is_use` in the server's answer: the offer to inherit, or the
 * plan with a row for each day. The answer is kept in `inheritance`, from which all rows, amounts
 * and the menu hint are derived. Activating and claiming do not patch it but request it again, so
 * the answer's handler is the single place where the view changes.
 */
#include "features/activities/events/PanelVipInherit.h"

#include "app/text/ListTexts.h"
#include "app/text/OutcomeTexts.h"
#include "app/text/UnitTexts.h"
#include "features/activities/model/EventTables.h"
#include "features/shared/events/UnclaimedMail.h"
#include "login/model/PayTab.h"
#include "login/pay/LogicPay.h"
#include "net/messages/Common.pb.h"
#include "player/LogicUser.h"
#include "player/model/CreditPlayer.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"
#include "ui/common/ShortNumber.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId<1> kInheritsPercent{4436};
constexpr TextId<1> kClaimWithin{4437};

constexpr int kPercentField = 1, kClaimPeriodField = 2;  // of the event's value

}  // namespace

void PanelVipInherit::OnInitDone() {
  OnButton("BtnDes", [this] {
    Open(PanelName::PanelHelpDescription, activity ? activity.Content() : Text(kEventHasNotBegun));
  });
  OnButton("BtnGoInherit", [this] {
    server.Ask(Msg::ReqUsevipinherit, [this](const Rescommon_Pb& reply) {
      if (reply.is_ok() == 1) server.Send(Msg::ReqGetvipinherit);
    });
  });
  server.On(Msg::ResGetvipinherit, [this](const Resgetvipinherit_Pb& reply) {
    inheritance = reply;
    const bool isOffer = inheritance.is_use() == 0;
    // A claim is open while fewer days are claimed than paid, and until the midnight after the end
    // time.
    const bool hasClaim = inheritance.use_day() < inheritance.pay_day() &&
                          ServerNow() < MidnightAfter(inheritance.end_time());
    GetModel<UserHintModel>().Set(hintVipInherit,
                                  isOffer ? inheritance.can_inherit() != 0 : hasClaim);
    offer->SetActive(isOffer);
    btnDes->SetActive(isOffer);
    plan->SetActive(!isOffer);
    isOffer ? ShowOffer() : ShowPlan();
  });
  On(GetLogic<LogicUser>().onNewDay, [this] {
    // Judged by the old answer, so this has to come before the new request.
    const bool hasClaim = inheritance.use_day() < inheritance.pay_day();
    if (hasClaim) TellOfUnclaimed(MidnightAfter(inheritance.end_time()));
    activity = ActivityView(ActivityId::VipInherit);
    server.Send(Msg::ReqGetvipinherit);
  });
  if (activity) description->SetText(Text(kInheritsPercent, activity.Value().Text(kPercentField)));
}

void PanelVipInherit::ShowOffer() {
  time->SetText(activity.Period(Text(kEventDate)));
  claimPeriod->SetText(activity ? Text(kClaimWithin, activity.Value().Text(kClaimPeriodField))
                                : "");
  const bool can = inheritance.can_inherit() != 0;
  // The percentage is applied to the other role's experience: 50 percent of 2000 gives 1000.
  // Without a role to inherit from it is 0.
  const int amount =
      can ? ToInt32(activity.Value().Float(kPercentField) * 0.01f * float(inheritance.vip_exp()))
          : 0;
  vipGain->SetText(ShortNumber(amount, {99999, Suffix199}));
  goldGain->SetText(ShortNumber(amount, {99999, Suffix199}));
  otherName->SetText(can ? inheritance.inherit_name() : Text(kNoneText));
  otherServer->SetText(can ? inheritance.server_name() : Text(kNoneText));
  otherLevel->SetText(can ? inheritance.vip_lv() : 0);
  SetLook(btnInherit, "btn_1", can ? ButtonLook::Normal : ButtonLook::Disabled);
}

void PanelVipInherit::ShowPlan() {
  timeLeft.Until(MidnightAfter(inheritance.end_time()));
  days.Show(inheritance.max_day(),
            [this](ItemVipInherit& row, int index) { FillDay(row, index + 1); });
}

void PanelVipInherit::FillDay(ItemVipInherit& row, int day) {
  // With 3 days paid and 1 claimed, day 1 is claimed, days 2 and 3 can be claimed, and day 4 is
  // not reached.
  const ClaimState claim = ClaimStateOf(inheritance.pay_day() >= day, inheritance.use_day() >= day);
  row.Show(Text(kDayNumber, day), InheritedOnDay(day, inheritance.vip_exp(), inheritance.max_day()),
           claim, [this] { Claim(); });
  // Paying is offered on one row at most: the day after the last paid one, once all paid days are
  // claimed and nothing was paid today. With 2 paid and 2 claimed, that is day 3.
  const bool mayPay = inheritance.pay_day() == inheritance.use_day() &&
                      day - 1 == inheritance.pay_day() && !HasPaidToday();
  row.btnPay->SetActive(mayPay);
  if (mayPay) row.cannotPay->SetActive(false);
  row.OnTap(row.btnPay, [] { SwitchTo(SceneType::ScenePay, PayTab::Recharge); });
}

bool PanelVipInherit::HasPaidToday() const {
  constexpr std::string_view kDate = "yyyy-MM-dd";
  // Year, month and day stand in falling order with fixed widths, so comparing the texts compares
  // the dates. An empty pay time sorts before any date and counts as not paid.
  return inheritance.pay_time().substr(0, kDate.size()) >= LocalDate(ServerNow(), kDate);
}

/// The server pays the first day that is not claimed, whichever row was tapped.
void PanelVipInherit::Claim() {
  // Worked out before the request and captured, because a newer answer may move `use_day` on
  // before the reply comes. With 2 days claimed this is the share of day 3.
  const Items share =
      InheritedOnDay(inheritance.use_day() + 1, inheritance.vip_exp(), inheritance.max_day());
  server.Ask(Msg::ReqGetvipinheritreward, [this, share](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    CreditPlayer(share);
    GetLogic<LogicPay>().GetAfterPay();  // tells the VIP level that this has brought
    ShowRewards(share);
    server.Send(Msg::ReqGetvipinherit);
  });
}

}  // namespace game

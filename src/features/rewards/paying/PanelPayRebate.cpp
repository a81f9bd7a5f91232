#include "features/rewards/paying/PanelPayRebate.h"

#include "app/text/UnitTexts.h"
#include "app/time/TimeMgr.h"

namespace game {

void PanelPayRebate::OnInitDone() {
  OnButton("BtnPay", [] { OpenCashier(); });
  OnButton("BtnPay2", [] { SwitchTo(SceneType::SceneShop); });
  OnButton("BtnGet", [this] { Collect(); });
  server.On(Msg::resgetsalepay, [this](const Resgetsalepay_Pb& reply) {
    nowMoney = reply.num();
    overNum = reply.pay_num();
    canGetGold = reply.can_get_gold();
    ShowView();
  });
  AskEachDay([this] {
    activity = ActivityView(ActivityId::PayRebate);
    terms = RebateTerms(activity.Value());
    AskForState();
  });
  AskForState();
}

void PanelPayRebate::AskForState() {
  StartClock();
  server.Send(Msg::reqgetsalepay);
}

void PanelPayRebate::StartClock() {
  const auto draw = [this](int left) {
    time->SetText(
        Text(kDaysToSeconds, left / 86400, left % 86400 / 3600, left % 3600 / 60, left % 60));
  };
  if (activity.End() <= ServerNow()) return;
  overtime.Until(activity.End(), {.draw = draw, .end = [draw] { draw(0); }});
}

void PanelPayRebate::ShowView() {
  const int haveNum = terms.Chances(nowMoney, overNum);
  panel1->SetActive(haveNum < 1);
  panel2->SetActive(haveNum >= 1);
  btnPay->SetActive(haveNum >= 1);
  chances->SetText(haveNum);
  nextRate->SetText(terms.RateOf(int64_t(overNum) + 1));
  laterRate->SetText(terms.RateOf(int64_t(overNum) + 2));
  usesLeft->SetText(Format("{0}/{1}", terms.overMaxNum - overNum, terms.overMaxNum));
  usesLeft->SetColor(overNum < terms.overMaxNum ? Color(1, 1, 1, 1) : Color(1, 0, 0, 1));

  moneyNum->SetText(canGetGold);
  moneyNum->GetObject().SetActive(canGetGold > 0);
  btnGet->SetActive(canGetGold > 0);

  const int counted = terms.TowardsNext(nowMoney);
  expTxt->SetText(Format("{0}/{1}", counted, terms.oneneed));
  uiprob->SetValue(terms.oneneed > 0 ? float(counted) / float(terms.oneneed) : 0);
}

void PanelPayRebate::Collect() {
  server.Ask(Msg::reqdogetsalepaygold, [this](const Rescommon_Pb& reply) {
    if (!IsNoRefusal(reply)) return;
    ShowRewards(GoldReward(std::exchange(canGetGold, 0)));
    ShowView();
    server.Send(Msg::Reqgetactivityhints_Pb);
  });
}

}  // namespace game

#include "login/pay/LogicPay.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "login/model/PayInfo.h"
#include "login/model/SDKInterface.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Rewards.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kHasCardAlready{1168};

}  // namespace

LogicPay::LogicPay() {
  server.On(Msg::Resgetpayorder_Pb, [](const Resgetpayorder_Pb& order, const Answer& answer) {
    SDKInterface::GetInstance().OnGetPayOrderSuccess(answer.Asked<Reqgetorder_Pb>(), order);
  });
  server.On(Msg::Resonlyidinttestpay_Pb, [this](const Rescommon_Pb& arrived) {
    if (arrived.is_ok() == 1) GetAfterPay();
  });
  server.On(Msg::Resafterpay_Pb, [this](const Resafterpay_Pb& state) { Take(state); });
  server.On(Msg::ResAppPay, [](const Rescommon_Pb& checked, const Answer& answer) {
    SDKInterface::GetInstance().OnAppPayFinish(answer.Asked<Reqapppay_Pb>(), checked);
  });
}

void LogicPay::ReqPay(int payItem) {
  const auto item = PayInfoList::GetPayInfoById(payItem);
  if (!item) return Log::Error(Format("there is no pay item {0}", payItem));
  const bool hasCard = GetModel<UserModel>().privilege_999_opened();
  if (item->consume_type == PayInfo::kPrivilege && hasCard) return Warn(kHasCardAlready);
  SDKInterface::GetInstance().OnClickPayBtn(payItem, NumberText(item->price));
  payString = Format("1|{0}", payItem);
  Reqgetorder_Pb request;
  request.set_id(payItem);
  request.set_no_apple(1);
  server.Send(Msg::Reqgetpayorder_Pb, request);
  Debugger::LogAddKey("SDK", Format("LogicPay:ReqPay id={0}", payItem));
}

void LogicPay::ReqAppPay(const std::string& order, const std::string& receipt) {
  Reqapppay_Pb request;
  request.set_token(order + "|" + AppData::Get().gmChannel);
  request.set_receipt(receipt);
  server.Send(Msg::ReqAppPay, request);
}

void LogicPay::Take(const Resafterpay_Pb& state) {
  UserModel& user = GetModel<UserModel>();
  const int before = user.vipExp;
  user.privilege_7_time = state.p_7_time();
  user.privilege_30_time = state.p_30_time();
  user.privilege_999_time = state.p_999_time();
  user.gold = state.gold();
  user.vipExp = state.vip_exp();
  user.vipLv = state.vip_lv();
  user.coin = state.coin();
  if (user.vipExp == before) return;

  if (user.first_status == 0) {
    user.first_status = 1;
    SDKInterface::GetInstance().OnTheFirstPay();
  }
  StopReceivePay();
  onArrived.Raise();
  // What the payment has earned waits in the reward hub.
  server.Ask(Msg::Reqgetactivityhints_Pb, [](const Resgetactivityhints_Pb& dots) {
    UserHintModel& hints = GetModel<UserHintModel>();
    if (dots.one_pay() == 1) hints.Set(hintOncePay, true);
    if (dots.count_pay() == 1) hints.Set(hintTotalPay, true);
    if (dots.sale_pay() == 1) hints.Set(hintPayRebate, true);
  });
}

void LogicPay::StartReceivePay() {
  constexpr double kPeriod = 3;
  constexpr int kMost = 22;
  polling = Every(kPeriod, kPeriod, [this, asked = 0]() mutable {
    GetAfterPay();
    if (++asked == kMost) StopReceivePay();
  });
}

}  // namespace game

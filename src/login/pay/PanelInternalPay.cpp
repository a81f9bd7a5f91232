#include "login/pay/PanelInternalPay.h"

#include "app/Toolkit.h"
#include "app/start/AppData.h"
#include "features/guild/model/UnionMoneyInfo.h"
#include "login/model/PayInfo.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kUnderWay{1236};

}  // namespace

void PanelInternalPay::OnInitDone() {
  OnButton("BtnBack", [this] { Close(); });
  OnButton("BtnAlipay", [this] { Pay(Alipay); });
  OnButton("BtnWeChat", [this] { Pay(WeChat); });
}

void PanelInternalPay::OnSetArgs(const Args& args) {
  const auto take = [this](const auto& row) {
    if (row) purchase = {row->price, row->name, row->desc, ""};
  };
  if (args.Holds<const PayInfo>(1)) {
    take(args.Get<const PayInfo>(1));
  } else {
    take(args.Get<const UnionMoneyInfo>(1));
  }
  purchase.remark = args.Text(0) + "|" + AppData::Get().bundleId;
  labelName->SetText(Format("{0}       {1:0.00}", purchase.name, purchase.price));
}

bool PanelInternalPay::AcceptsClick() {
  if (internalPayType != None) Warn(kUnderWay);
  return internalPayType == None;
}

void PanelInternalPay::Pay(int type) {
  internalPayType = type;
  Start([this] {
    return GetLogic<LogicInternalPay>().PassportAddOrder(
        purchase,
        [this](bool granted, const std::string& order) { granted ? Prepare(order) : Close(); });
  });
}

/// On a phone the service's own app would go on from here.
void PanelInternalPay::Prepare(const std::string& order) {
  Start([this, order] {
    auto& pay = GetLogic<LogicInternalPay>();
    if (internalPayType == WeChat) {
      return pay.PassportXywxapp(order, [this](auto&&...) { Close(); });
    }
    return pay.PassportAlipayapp(order, purchase, [this](auto&&...) { Close(); });
  });
}

}  // namespace game

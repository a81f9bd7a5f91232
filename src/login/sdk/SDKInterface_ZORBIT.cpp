/*
 * Runs login through the client's own account panels and payment through the host. Login and
 * logout end in SDKListener, which raises the events that the rest of the client waits for. A
 * purchase starts when the server has answered with an order: its table row is looked up, packed
 * into Goods and handed to the host by Pay. OnPayReceive ends the purchase when the payment is
 * reported.
 */
#include "login/sdk/SDKInterface_ZORBIT.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "app/text/OutcomeTexts.h"
#include "app/time/TimeMgr.h"
#include "engine/host/Host.h"
#include "features/guild/model/UnionMoneyInfo.h"
#include "login/model/PassportMgrModel.h"
#include "login/model/PayInfo.h"
#include "login/pay/LogicPay.h"
#include "login/sdk/SDKListener.h"
#include "net/GameServer.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Login.pb.h"
#include "player/model/UserModel.h"
#include "ui/PanelMgr.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr const char* kKey = "SDK";
constexpr double kSameArrival = 0.5;  // the server may tell of one payment in two ways

bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

// Works byte by byte on ASCII digits, so other UTF-8 letters stay whole. "60 Gold" becomes "
// Gold", with its space.
std::string WithoutDigits(std::string text) {
  std::erase_if(text, IsDigit);
  return text;
}

/// Returns how much of it is bought: the count of what the item gives, or 1 if its name tells no
/// number. Returns nothing if the table is wrong.
std::optional<std::string> AmountOf(const PayInfo& item) {
  if (std::ranges::none_of(item.name, IsDigit)) return "1";
  const size_t bar = item.get_item.find('|');
  const bool isList = bar != std::string::npos && bar > 0;  // the gold stands second
  // The count is the third field: "1:2:60" gives "60". In a list such as "5:6:7|1:2:60" the second
  // entry is read, which gives "60" again.
  const TextParts gives(isList ? SplitText(item.get_item)[1] : item.get_item, ':');
  // Two fields or fewer hold no count, so the caller gets nothing and starts no payment.
  if (gives.Count() < 3) return {};
  return gives.Text(2);
}

}  // namespace

void SDKInterface_ZORBIT::Init() { SDKListener::GetInstance().OnInitSuccess(); }

void SDKInterface_ZORBIT::Login() {
  const bool isKnown = !GetModel<PassportMgrModel>().List().empty();
  Open(isKnown ? PanelName::PanelPassportSelect : PanelName::PanelPassportPortal);
}

void SDKInterface_ZORBIT::Logout(bool autoLogin) {
  // No outside service has to confirm the logout, so success is reported as soon as the base class
  // has done its part.
  SDKInterface::Logout(autoLogin);
  SDKListener::GetInstance().OnLogoutSuccessAndDoReleaseUser();
}

void SDKInterface_ZORBIT::Exit() { SDKListener::GetInstance().OnShowExit(); }

void SDKInterface_ZORBIT::OnGetPayOrderSuccess(const Reqgetorder_Pb& asked,
                                               const Resgetpayorder_Pb& order) {
  const auto item = Find<PayInfo>(asked.id());
  const auto amount = item ? AmountOf(*item) : std::nullopt;
  // An unknown id and a row without a readable amount both end here, before the host is asked for
  // money.
  if (!amount) return Log::Error(Format("pay item {0} cannot be paid: mend its row", asked.id()));
  Pay({item->id, item->product_id, order.order_id(), WithoutDigits(item->name), item->desc,
       item->price, *amount});
}

void SDKInterface_ZORBIT::OnUnionGetPayOrderSuccess(const Requnionsendmoney_Pb& asked,
                                                    const Resgetpayorder_Pb& order) {
  const auto gift = Find<UnionMoneyInfo>(asked.id());
  if (!gift) return Log::Error(Format("there is no red gift {0} to be paid", asked.id()));
  Pay({gift->id, gift->product_id, order.order_id(), WithoutDigits(gift->name), gift->desc,
       gift->price, NumberText(gift->gold_num)});
}

/// The server hears from the payment service, and tells the client when the goods have arrived.
void SDKInterface_ZORBIT::Pay(const Goods& goods) {
  Debugger::LogAddKey(kKey, Format("SDKInterface_ZORBIT:Pay   Strat ,pid={0}", goods.id));
  const AppData& app = AppData::Get();
  const UserModel& user = GetModel<UserModel>();
  // Numbers travel as text. The user id is the checked one, which SDKListener fills in at login,
  // so a login has to come first.
  Host::Get().Pay({NumberText(goods.id), goods.product, goods.order, goods.name, goods.description,
                   NumberText(goods.price), goods.amount, app.zoneSName, app.zoneName,
                   app.channelUidChecked, user.uid, user.name, NumberText(user.lv.Get()),
                   NumberText(user.vipLv.Get()), NumberText(user.gold.Get()), user.UnionName,
                   Format("{0}/{1}/pay.php", app.gmUrl, app.sdkChannel)});
  GetLogic<LogicPay>().StartReceivePay();
  Debugger::LogAddKey(kKey, "SDKInterface_ZORBIT:Pay   End");
}

void SDKInterface_ZORBIT::OnPayReceive(int type, int id, const std::string&) {
  GetLogic<LogicPay>().GetAfterPay();
  const double now = Service<TimeMgr>().ServerTime();
  // Only the toast and its log line are held back; GetAfterPay has run for both reports. With
  // reports at 100.0, 100.3 and 100.6 the second is silent and leaves the time at 100.0, so the
  // third is shown.
  if (now - receiveServerTime < kSameArrival) return;
  receiveServerTime = now;
  Done(kPurchased);
  Debugger::LogAddKey(kKey, Format("LogicChat Success:type={0}id={1}", type, id));
}

}  // namespace game

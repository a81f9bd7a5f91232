#pragma once
#include "net/LogicBase.h"

namespace game {

/// Purchases for real money: it orders them, has the channel collect, and takes over what they
/// bring, whatever screen is open by then.
class LogicPay final : public LogicBase {
 public:
  LogicPay();

  /// Names the last purchase: "1|" and the pay item, or "2|" and a red gift of the guild.
  std::string payString;
  /// A payment has brought VIP experience.
  Event<> onArrived;

  void ReqPay(int payItem);
  /// Asks what the player has by now.
  void GetAfterPay() { server.Send(Msg::Reqafterpay_Pb); }
  /// Has the server check a store's receipt.
  void ReqAppPay(const std::string& order, const std::string& receipt);

  /// Asks again and again until the payment has arrived, about a minute long.
  void StartReceivePay();
  void StopReceivePay() { polling.Cancel(); }

 private:
  void Take(const Resafterpay_Pb& state);

  Call polling;
};

}  // namespace game

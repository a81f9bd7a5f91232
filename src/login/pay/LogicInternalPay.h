#pragma once
#include <functional>
#include <string>

#include "net/LogicBase.h"

namespace game {

/// Payment through the makers' own web platform, where the channel's service is not to be used.
class LogicInternalPay final : public LogicBase {
 public:
  /// Returns whether it is offered to this player.
  bool internalPay() const;
  /// Asks whose payments this package takes; once for each login.
  void ReqInternalPay();

  /// What the player wants to buy, and how it is called on the bill.
  struct Purchase {
    float price = 0;
    std::string name, description;
    std::string remark;  // tells the server what to credit
  };

  using ResultBoolStr = std::function<void(bool succeeded, const std::string& text)>;
  using ResultBoolStrStr =
      std::function<void(bool succeeded, const std::string& token, const std::string& services)>;

  // The dialog that waits for the result starts these. It is told once.
  Routine PassportAddOrder(Purchase purchase, ResultBoolStr onResult);
  Routine PassportAlipayapp(std::string order, Purchase purchase, ResultBoolStr onResult);
  Routine PassportXywxapp(std::string order, ResultBoolStrStr onResult);

 private:
  Routine PassportPayPlatform();
  bool internalPayEnable = false;
};

}  // namespace game

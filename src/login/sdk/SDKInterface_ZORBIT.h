#pragma once
#include "login/model/SDKInterface.h"

namespace game {

/// The channel of this build: the client's own account screens log in, and the host takes payments.
class SDKInterface_ZORBIT final : public SDKInterface {
 public:
  void Init() override;
  void Login() override;
  void Logout(bool autoLogin) override;
  void Exit() override;

  void OnGetPayOrderSuccess(const Reqgetorder_Pb& asked, const Resgetpayorder_Pb& order) override;
  void OnUnionGetPayOrderSuccess(const Requnionsendmoney_Pb& asked,
                                 const Resgetpayorder_Pb& order) override;
  void OnPayReceive(int type, int id, const std::string& transId) override;

 private:
  /// What is bought, as the payment service wants to know it.
  struct Goods {
    int id;
    std::string product, order, name, description;
    float price;
    std::string amount;
  };
  void Pay(const Goods& goods);

  double receiveServerTime = 0;  // when the player was last told of a payment
};

}  // namespace game

/*
 * Copies the server's reply into the model's fields and then tells the listeners.
 */
#include "features/activities/model/UserBackModel.h"

#include "net/messages/Shops.pb.h"

namespace game {

void UserBackModel::UpdateUserBackModelInfo(const Resgetuserback_Pb& reply) {
  const auto claimedIn = [](const std::string& text) {
    const std::vector<int> numbers = ParseInts(text);
    return std::set(numbers.begin(), numbers.end());
  };
  is_back = reply.is_back() == 1;
  login_num = reply.login_num();
  userBackTime = reply.back_time();
  pay_gold = reply.pay_gold();
  get_login_reward = claimedIn(reply.get_login_reward());
  get_pay_reward = claimedIn(reply.get_pay_reward());
  // Goods that the reply doesn't name keep their earlier count.
  for (const Backitem& goods : reply.backitem()) backShopBuyNum[goods.s_id()] = goods.num();
  // Raised last, since listeners read the fields at once and must find them all renewed.
  UpdateUserBackModel.Raise();
}

}  // namespace game

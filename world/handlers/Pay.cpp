#include "world/handlers/Pay.h"

#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Rewards.pb.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Life.h"

// Orders and what they bring.
namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

// How much VIP experience the price of one brings.
constexpr int kVipExperience = 10;

/// Returns whether the item is bought for the first time, which is remembered.
bool IsFirstTime(int payItem, Visit& visit) {
  auto& bought = visit.role.game.Change(Msg::Reqgetusepayprop_Pb);
  const std::string mark = "|" + std::to_string(payItem) + "|";
  if (("|" + bought.use_id() + "|").find(mark) != std::string::npos) return false;
  bought.set_use_id(bought.use_id() + (bought.use_id().empty() ? "" : "|") +
                    std::to_string(payItem));
  return true;
}

void Order(const Reqgetorder_Pb& asked, Visit& visit) {
  const auto deliver = [id = asked.id()](Visit& buyer) {
    const Row row = buyer.realm.rows.Find("DB/pay_prop", id).value();
    buyer.Give(row.ItemsIn("get_item"));
    if (IsFirstTime(id, buyer)) buyer.Give(row.ItemsIn("first_send"));
  };
  visit.Answer(Msg::Resgetpayorder_Pb, PlaceOrder("DB/pay_prop", asked.id(), deliver, visit));
}

}  // namespace

Resgetpayorder_Pb PlaceOrder(const std::string& table, int id, Hooks::Step deliver, Visit& visit) {
  Resgetpayorder_Pb order;
  order.set_order_id(
      Format("{0}-{1}-{2}", visit.role.uid, id, ++visit.role.notes.Number("pay/orders")));
  visit.realm.orders[order.order_id()] = {visit.role.uid, table, id, std::move(deliver)};
  return order;
}

void PayOrder(Realm& realm, const std::string& id) {
  const auto order = realm.orders.extract(id);
  if (order.empty()) return engine::Log::Warn("nobody has ordered " + id);
  const int payItem = order.mapped().payItem;
  const auto row = realm.rows.Find(order.mapped().table, payItem);
  if (!row) return engine::Log::Error(Format("there is no pay item {0}", payItem));
  Role* role = realm.roles.Find(order.mapped().uid);
  if (!role) return engine::Log::Warn("nobody was logged in who ordered " + id);

  Visiting(realm, *role, [&](Visit& visit) {
    CatchUp(visit);
    order.mapped().deliver(visit);
    const int worth = int(row->Float("price") * kVipExperience);
    visit.Give({ItemType::VipExp, 0, worth});
    for (const Hooks::Payment& payment : realm.hooks.payments) payment(worth, visit);
    Rescommon_Pb arrived;
    arrived.set_is_ok(1);
    visit.Tell(Msg::Resonlyidinttestpay_Pb, arrived);
  });
  realm.chat.Say(Format("202|0|0|uppay|{0}|1|{1}|{2}", role->uid, payItem, id));
}

void AddPay(Handlers& handlers) {
  handlers.On(Msg::Reqgetpayorder_Pb, Order);
  handlers.On(Msg::Reqafterpay_Pb, [](Visit& visit) {
    auto answer = visit.PartOfMain(Msg::Resafterpay_Pb);
    CopyShared(visit.role.game.Read(Msg::Requserprivilege_Pb), *answer);
    visit.AnswerByNumber(Msg::Resafterpay_Pb, *answer);
  });
}

}  // namespace game::world

#include "world/handlers/Pay.h"

#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Rewards.pb.h"
#include "world/handlers/Handlers.h"

// Orders and what they bring.
namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

constexpr int kDay = 24 * 3600;
// How much VIP experience the price of one brings.
constexpr int kVipExperience = 10;

void Order(const Reqgetorder_Pb& asked, Visit& visit) {
  auto& orders = visit.realm.orders;
  const std::string id = Format("{0}-{1}-{2}", visit.role.uid, asked.id(), orders.size() + 1);
  orders[id] = {visit.role.uid, asked.id()};
  Resgetpayorder_Pb answer;
  answer.set_order_id(id);
  visit.Answer(Msg::Resgetpayorder_Pb, answer);
}

/// A card that gives privileges for 7 or 30 days, or for good.
void GivePrivilege(const ItemData& card, Visit& visit) {
  auto& until = visit.role.game.Change(Msg::Requserprivilege_Pb);
  const int now = visit.realm.clock.Seconds();
  if (card.id == 7) until.set_p_7_time(std::max(now, until.p_7_time()) + 7 * kDay);
  if (card.id == 30) until.set_p_30_time(std::max(now, until.p_30_time()) + 30 * kDay);
  if (card.id == 999) until.set_p_999_time(now);
}

void RaiseVip(int experience, Visit& visit) {
  auto& main = visit.ChangeMain();
  main.set_vip_exp(main.vip_exp() + experience);
  while (const auto next = visit.realm.rows.Find("DB/vip_info", main.vip_lv() + 1, "lv")) {
    if (main.vip_exp() < next->Int("need_money")) break;
    main.set_vip_lv(main.vip_lv() + 1);
  }
}

/// Whether the item is bought for the first time, which is remembered.
bool IsFirstTime(int payItem, Visit& visit) {
  auto& bought = visit.role.game.Change(Msg::Reqgetusepayprop_Pb);
  const std::string mark = "|" + std::to_string(payItem) + "|";
  if (("|" + bought.use_id() + "|").find(mark) != std::string::npos) return false;
  bought.set_use_id(bought.use_id() + (bought.use_id().empty() ? "" : "|") +
                    std::to_string(payItem));
  return true;
}

}  // namespace

void PayOrder(Realm& realm, const std::string& id) {
  const auto order = realm.orders.extract(id);
  if (order.empty()) return engine::Log::Warn("nobody has ordered " + id);
  const int payItem = order.mapped().payItem;
  const auto row = realm.rows.Find("DB/pay_prop", payItem);
  if (!row) return engine::Log::Error(Format("there is no pay item {0}", payItem));

  Visit visit(realm, realm.roles.Of(order.mapped().uid));
  for (const ItemData& item : ParseItems(row->Text("get_item"))) {
    item.type == ItemType::VipTime ? GivePrivilege(item, visit) : visit.Give(item);
  }
  if (IsFirstTime(payItem, visit)) visit.Give(ParseItems(row->Text("first_send")));
  RaiseVip(int(engine::ToFloat(row->Text("price")) * kVipExperience), visit);
  Rescommon_Pb arrived;
  arrived.set_is_ok(1);
  visit.Tell(Msg::Resonlyidinttestpay_Pb, arrived);
  realm.roles.Save(visit.role);
  realm.chat.Say(Format("202|0|0|uppay|{0}|1|{1}|{2}", visit.role.uid, payItem, id));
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

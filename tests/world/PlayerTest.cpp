#include "app/start/AppData.h"
#include "net/Requests.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Equipment.pb.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Rewards.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/WorldTest.h"

namespace game {
namespace {

Reqcheckname_Pb Name(const std::string& name) {
  Reqcheckname_Pb body;
  body.set_name(name);
  return body;
}

Reqsellitem_Pb Sell(int record, int count) {
  Reqsellitem_Pb body;
  body.set_id(record);
  body.set_num(count);
  return body;
}

Reqstorageuse_Pb Use(int record, int count) {
  Reqstorageuse_Pb body;
  body.set_id(record);
  body.set_num(count);
  return body;
}

class PlayerTest : public WorldTest {
 protected:
  /// Logs a guest into a zone of the plain start; what comes of it stands in the login's `ret`.
  Reslogin_Pb LogIn(const std::string& device = "aa:bb") {
    Reqnotuserlogin_Pb zone;
    zone.set_mac(device);
    zone.set_sid("s3");
    AppData::Get().sess_id = Ask(Msg::Reqnotuserlogin_Pb, zone).sess_id();
    AppData::Get().uid = "";
    Reqlogin_Pb login;
    login.set_account(device);
    const auto reply = Ask(Msg::Reqlogin_Pb, login);
    AppData::Get().uid = reply.uid();
    AppData::Get().verfy = reply.verfiy();
    return reply;
  }
  int Create(const std::string& name, int country = 2, const std::string& device = "aa:bb") {
    Reqactivation_Pb role;
    role.set_name(name);
    role.set_country(country);
    role.set_mac(device);
    return Ask(Msg::Reqactivation_Pb, role).is_ok();
  }
  void Join(const std::string& name = "云长之友") {
    LogIn();
    ASSERT_EQ(Create(name), 1);
    ASSERT_EQ(LogIn().ret(), 1);
  }

  Resusermain_Pb Main() { return Ask(Msg::Requsermain_Pb); }
  int CountOf(int item) {
    int count = 0;
    const auto bag = Ask(Msg::Requpstorageitem_Pb);
    for (const auto& record : bag.storageitem()) {
      if (record.item_id() == item) count += record.item_num();
    }
    return count;
  }
};

TEST_F(PlayerTest, ANewcomerMakesARoleAndFindsItAfterANewStart) {
  EXPECT_EQ(LogIn().ret(), -2) << "there is no role yet";
  EXPECT_EQ(Ask(Msg::Reqcheckname_Pb, Name("刘备")).is_ok(), 0);
  EXPECT_EQ(Ask(Msg::Reqcheckname_Pb, Name("　")).is_ok(), 0) << "nobody could read it";
  EXPECT_EQ(Ask(Msg::Reqcheckname_Pb, Name("阿斗")).is_ok(), 1);
  EXPECT_EQ(Create("阿斗"), 1);
  EXPECT_EQ(LogIn().ret(), 1);
  Reqperson_Pb asked;
  asked.set_account("aa:bb");
  EXPECT_EQ(Ask(Msg::Reqperson_Pb, asked).person(0).name(), "阿斗");

  LogIn("cc:dd");
  EXPECT_EQ(Ask(Msg::Reqcheckname_Pb, Name("阿斗")).is_ok(), 0) << "the name is taken";

  Begin();
  const auto login = LogIn();
  EXPECT_EQ(login.ret(), 1);
  EXPECT_EQ(login.server_time(), int(Time().DeviceTime()));
  EXPECT_EQ(Main().name(), "阿斗");
  EXPECT_EQ(Main().country(), 2);
}

TEST_F(PlayerTest, ARequestNeedsTheSessionOfItsRole) {
  Join();
  const AppData first = AppData::Get();
  LogIn("cc:dd");
  ASSERT_EQ(Create("路人", 1, "cc:dd"), 1);
  LogIn("cc:dd");
  const std::string other = AppData::Get().sess_id;
  std::vector<std::string> told;
  server.On(Msg::Resreport_Pb, [&](auto& report) { told.push_back(report.reportmsg()); });
  server.On(Msg::Resusermain_Pb, [&](auto& main) { told.push_back(main.name()); });
  AppData::Get().uid = first.uid;
  for (const auto& [session, proof] : {std::pair(other, other),
                                       {first.sess_id, ""},
                                       {"", first.verfy},
                                       {first.sess_id, first.verfy}}) {
    AppData::Get().sess_id = session;
    AppData::Get().verfy = proof;
    server.Send(Msg::Requsermain_Pb);
    StepUntilTold();
  }
  EXPECT_EQ(told, (std::vector<std::string>{"159", "159", "159", "云长之友"}));
}

TEST_F(PlayerTest, WhatIsSoldLeavesTheBagForCoins) {
  Join();
  const int coins = Main().coin(), wine = CountOf(301);
  int told = 0;
  server.On(Msg::Resusercoin_Pb, [&](auto& reply) { told = reply.coin(); });
  EXPECT_EQ(Ask(Msg::Reqsellitem_Pb, Sell(1, 2)).coin(), 100);
  EXPECT_EQ(told, coins + 100);
  EXPECT_EQ(CountOf(301), wine - 2);

  Ask(Msg::Reqsellitem_Pb, Sell(1, wine - 2));
  EXPECT_EQ(CountOf(301), 0);
  Begin();
  LogIn();
  EXPECT_EQ(CountOf(301), 0);
  EXPECT_EQ(Main().coin(), coins + 50 * wine);
}

TEST_F(PlayerTest, AChestOpensWithItsKey) {
  Join();
  server.Send(Msg::Reqstorageuse_Pb, Use(5, 2));
  Settle();
  EXPECT_EQ(CountOf(501), 2) << "one key, so they stay shut";
  Ask(Msg::Requseexchange, OnlyUid("KEYS"));
  const auto got = Ask(Msg::Reqstorageuse_Pb, Use(5, 3));  // he has three keys, but two chests
  EXPECT_EQ(got.storageget_size(), 3);
  EXPECT_EQ(got.storageget(0).num(), 6000);
  EXPECT_EQ(CountOf(501), 0);
  EXPECT_EQ(CountOf(304), 1);
}

TEST_F(PlayerTest, AChoiceBoxGivesWhatWasChosenFromIt) {
  Join();
  Reqstorageuseselect_Pb choice;
  choice.set_id(6);
  choice.set_num(1);
  choice.set_item_type(8);
  choice.set_item_id(999);
  EXPECT_EQ(Ask(Msg::Reqstorageuseselect_Pb, choice).is_ok(), 0);
  const int wine = CountOf(301);
  choice.set_item_id(301);
  EXPECT_EQ(Ask(Msg::Reqstorageuseselect_Pb, choice).is_ok(), 1);
  EXPECT_EQ(CountOf(301), wine + 10);
  EXPECT_EQ(CountOf(502), 0);
}

TEST_F(PlayerTest, EquipmentComesAndGoesWithItsRecordInTheBag) {
  Join();
  const auto pieces = [&] { return Ask(Msg::ReqgetNewEquip).newequipitem_size(); };
  const int before = pieces();
  Ask(Msg::Requseexchange, OnlyUid("BOOTS"));
  EXPECT_EQ(pieces(), before + 1);
  const auto bag = Ask(Msg::Requpstorageitem_Pb);
  const Storageitem& boots = bag.storageitem(bag.storageitem_size() - 1);
  EXPECT_EQ(boots.content(), before + 1);

  const int coins = Main().coin();
  Reqbatchsellitem_Pb asked;
  asked.add_sell(boots.id());
  EXPECT_EQ(Ask(Msg::Reqbatchsellitem_Pb, asked).getitems_pb().iteminfo(0).num(), 3000);
  EXPECT_EQ(Main().coin(), coins + 3000);
  EXPECT_EQ(pieces(), before);
  EXPECT_EQ(CountOf(1004), 0);
}

TEST_F(PlayerTest, HeadNameAndCodes) {
  Join("旧名");
  Reqsetuserhead_Pb head;
  head.set_id(49);
  head.set_type(1);
  EXPECT_EQ(Ask(Msg::Reqsetuserhead_Pb, head).is_ok(), 1);
  EXPECT_EQ(Main().head(), "g_49");
  EXPECT_EQ(Main().head_quality(), 3);

  const int gold = Main().gold();
  EXPECT_EQ(Ask(Msg::Req_rename_Pb, Name("新名")).is_ok(), 1);
  EXPECT_EQ(Main().name(), "新名");
  EXPECT_EQ(Main().gold(), gold) << "the first time is free";
  EXPECT_EQ(Ask(Msg::Req_rename_Pb, Name("又新")).is_ok(), 1);
  EXPECT_EQ(Main().gold(), gold - 200);

  EXPECT_EQ(Ask(Msg::Requseexchange, OnlyUid("WRONG")).is_ok(), 0);
  const int coins = Main().coin();
  EXPECT_EQ(Ask(Msg::Requseexchange, OnlyUid(" taoyuan ")).is_ok(), 1);
  EXPECT_EQ(Ask(Msg::Requseexchange, OnlyUid("TAOYUAN")).is_ok(), 0) << "a code counts once";
  EXPECT_EQ(Main().coin(), coins + 8888);
}

TEST_F(PlayerTest, APaidOrderRaisesTheVipLevelAndIsRemembered) {
  Join();
  const int gold = Main().gold();
  bool arrived = false;
  server.On(Msg::Resonlyidinttestpay_Pb, [&](auto& reply) { arrived = reply.is_ok() == 1; });
  Reqgetorder_Pb order;
  order.set_id(2);
  std::array<std::string, 17> texts;
  texts[2] = Ask(Msg::Reqgetpayorder_Pb, order).order_id();
  EXPECT_EQ(Main().gold(), gold) << "nothing is paid yet";
  world->Pay(texts);
  const auto after = Ask(Msg::Reqafterpay_Pb);
  EXPECT_TRUE(arrived);
  EXPECT_EQ(after.gold(), gold + 600) << "the first purchase counts twice";
  EXPECT_EQ(after.vip_lv(), 2);
  world->Pay(texts);
  EXPECT_EQ(Main().gold(), gold + 600) << "an order is paid once";

  Begin();
  LogIn();
  EXPECT_EQ(Ask(Msg::Reqgetusepayprop_Pb).use_id(), "2");
  EXPECT_EQ(Main().vip_lv(), 2);
}

TEST_F(PlayerTest, APackIsBoughtOnceADayFromItsLevelOn) {
  Join();
  Reqshopbuy_Pb pack;
  pack.set_type(2);
  pack.set_id(101);
  pack.set_num(1);
  EXPECT_EQ(Ask(Msg::Reqshopbuy_Pb, pack).is_ok(), 0) << "it is for VIP level 1";
  world->Push(605,
              "vip_lv: 1 vip_exp: 60 gold: 500 coin: 0 p_7_time: 0 p_30_time: 0 p_999_time: 0");
  Main();
  EXPECT_EQ(Ask(Msg::Reqshopbuy_Pb, pack).is_ok(), 1);
  EXPECT_EQ(CountOf(511), 1);
  EXPECT_EQ(Ask(Msg::Reqshopbuy_Pb, pack).is_ok(), 0);
  Reqshoppropinfo_Pb asked;
  asked.set_type(14);
  asked.set_id(511);
  const auto counts = Ask(Msg::Reqshoppropinfo, asked);
  EXPECT_EQ(counts.num(), counts.max_num());

  Time().SetDeviceTime(Time().DeviceTime() + 24 * 3600);
  game.Step();
  EXPECT_EQ(Ask(Msg::Reqshopbuy_Pb, pack).is_ok(), 1) << "a new day";
}

}  // namespace
}  // namespace game

#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "net/HttpBusyness.h"
#include "net/Requests.h"
#include "net/ServerTest.h"
#include "net/StateWarServer.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/StateWar.pb.h"

namespace game {
namespace {

struct Screen : Owner {
  ServerLink server{this};
};

class GameServerTest : public ServerTest {
 protected:
  Screen screen;
  std::vector<std::string> news;
};

Reqsellitem_Pb Sell(int id) {
  Reqsellitem_Pb body;
  body.set_id(id);
  return body;
}

TEST_F(GameServerTest, ARequestIsAHeadWithItsMessageBehind) {
  AppData::Get().uid = "u7";
  screen.server.Send(156);
  StepUntilQuiet();
  screen.server.Send(27, [] {
    Reqstorageuse_Pb body;
    body.set_id(5);
    return body;
  }());
  StepUntilQuiet();

  const auto asked = web.Asked();
  ASSERT_EQ(asked.size(), 2u);
  EXPECT_EQ(asked[0].Header("PROTOCOL_TYPE"), "1");
  EXPECT_EQ(asked[0].Header("HEAD_LENGTH"), std::to_string(asked[0].body.size()));
  const Order_Pb first = HeadOf(asked[0]);
  EXPECT_EQ(Describe(&first), "{Order_Pb:id:156,length:0,serial:0,uid:u7,verfy:***,sess_id:***}");
  EXPECT_EQ(HeadOf(asked[1]).serial(), 1);
  EXPECT_TRUE(asked[1].body.ends_with(std::string("\x08\x05\x10\x00", 4)));
}

TEST_F(GameServerTest, ListenersHearEveryMessageOfAReplyInOrderAndAMissingOne) {
  screen.server.OnAny<Resusercoin_Pb>(
      18, [&](const auto* coin) { news.push_back(coin ? "coin" : "no coin"); });
  screen.server.OnAny<Resusergold_Pb>(
      19, [&](const auto* gold) { news.push_back(gold ? "gold" : "no gold"); });
  screen.server.On<Resusergold_Pb>(19, [&] { news.push_back("gold again"); });
  screen.server.On<Rescommon_Pb>(19, [&] { news.push_back("another class"); });

  answers[22] = ReplyOf({{18, Encode(Common(5))}, {19, Encode(Common(6))}});
  screen.server.Send(22);
  StepUntilQuiet();
  EXPECT_EQ(news, (std::vector<std::string>{"coin", "gold", "gold again"}));

  news.clear();
  answers[22] = ReplyOf({{18, Encode(Common(5))}});
  screen.server.Send(22);
  StepUntilQuiet();
  EXPECT_EQ(news, (std::vector<std::string>{"coin", "no gold"}));
}

TEST_F(GameServerTest, TheTableSaysWhatHappensToTheSameRequestAgain) {
  auto& busyness = Service<HttpBusyness>();
  screen.On(busyness.onBusynessStart, [&] { news.push_back("busy"); });
  screen.On(busyness.onBusynessEnd, [&] { news.push_back("free"); });
  web.Hold();
  screen.server.Send(156);  // dropped while the same one is under way
  screen.server.Send(157);
  screen.server.Send(29, PageOf(1, 10));  // sent always
  screen.server.Send(29, PageOf(2, 10));
  EXPECT_TRUE(StepUntil([&] { return web.Asked().size() == 3; }));
  for (const int item : {1, 2, 3}) screen.server.Send(23, Sell(item));  // one after the other
  EXPECT_TRUE(StepUntil([&] { return web.Asked().size() == 4; }));
  EXPECT_EQ(news, std::vector<std::string>{"busy"});

  web.Release();
  StepUntilQuiet();
  const std::vector<int> ids = AskedIds();
  EXPECT_EQ(std::ranges::count(ids, 156), 1);
  EXPECT_EQ(std::ranges::count(ids, 29), 2);
  EXPECT_EQ(std::ranges::count(ids, 23), 3);
  const auto asked = web.Asked();
  for (const int item : {1, 2, 3}) {
    const std::string& body = asked[asked.size() - 4 + size_t(item)].body;
    EXPECT_EQ(body[body.size() - 3], item);
  }
  EXPECT_EQ(news, (std::vector<std::string>{"busy", "free"}));
}

TEST_F(GameServerTest, AskHearsTheAnswerToItsOwnRequest) {
  answers[755] = ReplyOf({{756, ""}});
  answers[919] = ReplyOf({{920, Encode(Common(1))}, {18, Encode(Common(1))}});
  const auto claim = [&](Screen& from, int day) {
    from.server.Ask<Rescommon_Pb>(919, OnlyId(day), [&](auto& reply, const Answer& answer) {
      const int asked = answer.Asked<Reqonlyidint_Pb>().id();
      news.push_back(std::to_string(asked) + ":" + std::to_string(reply.is_ok()));
    });
  };
  Screen other;
  claim(screen, 1);
  claim(screen, 2);
  claim(other, 3);
  screen.server.Ask<Resusercoin_Pb>(755, OnlyId(1), [&] { news.push_back("never"); });
  StepUntilQuiet();
  EXPECT_EQ(news, (std::vector<std::string>{"1:1", "2:1", "3:1"}));
}

TEST_F(GameServerTest, AskingTwiceForWhatIsSentOnceIsToldOnceToEachWhoAsked) {
  answers[468] = ReplyOf({{469, Encode(Common(40))}});
  Screen other;
  const auto ask = [&](Screen& from, const std::string& who) {
    from.server.Ask<Resuserotherscore_Pb>(
        468, [&, who](auto& reply) { news.push_back(who + std::to_string(reply.score())); });
  };
  ask(screen, "a");
  ask(screen, "a");
  ask(other, "b");
  {
    Screen closed;
    ask(closed, "c");
  }
  StepUntilQuiet();
  EXPECT_EQ(AskedIds(), std::vector<int>{468});
  EXPECT_EQ(news, (std::vector<std::string>{"a40", "b40"}));
}

TEST_F(GameServerTest, AReplyBecomesNewsAndItsRecordsOutliveIt) {
  Event<const Resupstorageitem_Pb&> bagChanged;
  std::shared_ptr<const Storageitem> kept;
  screen.server.Relay(17, bagChanged);
  screen.On(bagChanged, [&](auto& bag) { news.push_back(std::to_string(bag.is_new())); });
  screen.server.On<Resupstorageitem_Pb>(
      17, [&](auto& bag, const Answer& answer) { kept = answer.Keep(bag.storageitem(0)); });
  Resupstorageitem_Pb bag;
  bag.set_is_new(1);
  bag.add_storageitem()->set_item_num(30);
  answers[20] = ReplyOf({{17, Encode(bag)}});
  screen.server.Send(20);
  StepUntilQuiet();
  EXPECT_EQ(news, std::vector<std::string>{"1"});
  ASSERT_TRUE(kept);
  EXPECT_EQ(kept->item_num(), 30);
}

TEST_F(GameServerTest, AFailureIsToldOnceAndTheClientGoesOn) {
  screen.On(GameServer::GetInstance().onNetworkAnomaly, [&] { news.push_back("anomaly"); });
  screen.server.OnAny<Reslogin_Pb>(
      9, [&](const auto* reply) { news.push_back(reply ? "reply" : "nothing"); });
  Reslogin_Pb login;
  login.set_verfiy("peach garden");
  TestWeb::Reply good = ReplyOf({{9, Encode(login)}});
  TestWeb::Reply failed = good, headless = good, cut = good;
  failed.status = 500;
  headless.headers.clear();
  cut.body.pop_back();
  for (const TestWeb::Reply& bad : {failed, headless, cut}) {
    news.clear();
    answers[8] = bad;
    screen.server.Send(8, Reqlogin_Pb());
    StepUntilQuiet();
    EXPECT_EQ(news, (std::vector<std::string>{"anomaly", "nothing"}));
  }
  const auto lines = TakeErrors();
  EXPECT_EQ(lines.size(), 2u);  // the web layer's own failure needs none
  for (const std::string& line : lines) EXPECT_EQ(line.find("peach"), line.npos);

  news.clear();
  answers[8] = good;
  screen.server.Send(8, Reqlogin_Pb());
  StepUntilQuiet();
  EXPECT_EQ(news, std::vector<std::string>{"reply"});
}

TEST_F(GameServerTest, NoLogHoldsASecret) {
  Debugger::Configure(true, "Default,Server");
  std::string log;
  screen.On(Log::OnLine(), [&](const LogLine& line) { log += line.text + '\n'; });
  AppData::Get().sess_id = "secret session";
  Reqpassportlogin_Pb login;
  login.set_pwd("secret word");
  Respassportlogin_Pb reply;
  reply.set_msg("welcome");
  reply.set_sess_id("secret key");
  answers[4] = ReplyOf({{5, Encode(reply)}});
  screen.server.Send(4, login);
  StepUntilQuiet();
  Debugger::Configure(false, "");
  EXPECT_NE(log.find("welcome"), log.npos);
  EXPECT_EQ(log.find("secret"), log.npos);
}

TEST_F(GameServerTest, AnUnknownRequestIsNotSentAWrongBodyIs) {
  screen.server.Send(12345);
  EXPECT_EQ(TakeErrors().size(), 1u);
  screen.server.Send(156, OnlyId(1));
  EXPECT_EQ(TakeErrors().size(), 1u);
  StepUntilQuiet();
  EXPECT_EQ(AskedIds(), std::vector<int>{156});
}

TEST_F(GameServerTest, AReloginBeginsAnewWithTheGameServerAlone) {
  StateWarServer::GetInstance().url = web.Address();
  ServerLink stateWar{&screen, StateWarServer::GetInstance()};
  stateWar.OnAny<PBCountry::Rescommon_Pb>(6, [&] { news.push_back("cities"); });
  screen.server.OnAny<Resusercoin_Pb>(18, [&] { news.push_back("coin"); });
  screen.server.Send(21);
  stateWar.Send(5);
  StepUntilQuiet();
  EXPECT_EQ(news.size(), 2u);

  screen.server.Send(23, Sell(1));
  screen.server.Send(23, Sell(2));
  EXPECT_TRUE(Service<HttpBusyness>().IsBusy());
  GameServer::GetInstance().Destroy();
  EXPECT_FALSE(Service<HttpBusyness>().IsBusy());
  StepUntilQuiet();

  news.clear();
  screen.server.Send(21);
  stateWar.Send(5);
  StepUntilQuiet();
  EXPECT_EQ(news, std::vector<std::string>{"cities"});
  std::vector<int> serials;
  for (const auto& question : web.Asked()) {
    const Order_Pb head = HeadOf(question);
    if (head.id() == 21) serials.push_back(head.serial());
    if (head.id() == 5) serials.push_back(10 + head.serial());
  }
  std::ranges::sort(serials);
  EXPECT_EQ(serials, (std::vector<int>{0, 0, 10, 11}));
}

}  // namespace
}  // namespace game

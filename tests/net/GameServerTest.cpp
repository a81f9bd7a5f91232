/*
 * Drives the request layer against a test web server and checks what is sent, in which order, and
 * who hears the replies. A test puts the reply for a request into answers, sends through a
 * Screen's link and steps until nothing is under way; listeners write into news, and the questions
 * the web server got show heads, ids and serials. Further tests cover failures, secrets in the
 * log, requests that must not compile and a relogin beside the second server, StateWarServer.
 */
#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "net/HttpBusyness.h"
#include "net/Requests.h"
#include "net/ServerTest.h"
#include "net/StateWarServer.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Shops.pb.h"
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
  AppData::Get().verfy = "v7";
  AppData::Get().sess_id = "s7";
  screen.server.Send(Msg::Reqchatconfig_Pb);
  StepUntilQuiet();
  screen.server.Send(Msg::Reqstorageuse_Pb, [] {
    Reqstorageuse_Pb body;
    body.set_id(5);
    return body;
  }());
  StepUntilQuiet();

  const auto asked = web.Asked();
  ASSERT_EQ(asked.size(), 2u);
  EXPECT_EQ(asked[0].Header("PROTOCOL_TYPE"), "1");
  // This request has no message of its own, so the head is the whole body.
  EXPECT_EQ(asked[0].Header("HEAD_LENGTH"), std::to_string(asked[0].body.size()));
  const Order_Pb first = HeadOf(asked[0]);
  // The description masks verfy and sess_id, so the real values are checked on the head itself.
  EXPECT_EQ(Describe(&first), "{Order_Pb:id:156,length:0,serial:0,uid:u7,verfy:***,sess_id:***}");
  EXPECT_EQ(first.verfy(), "v7");
  EXPECT_EQ(first.sess_id(), "s7");
  EXPECT_EQ(HeadOf(asked[1]).serial(), 1);
  // The bytes are field 1 with the value 5 and field 2 with an explicit 0. The length 4 has to be
  // given, because a text taken from the literal alone would end before its zero byte.
  EXPECT_TRUE(asked[1].body.ends_with(std::string("\x08\x05\x10\x00", 4)));
}

TEST_F(GameServerTest, ListenersHearEveryMessageOfAReplyInOrderAndAMissingOne) {
  screen.server.OnAny(Msg::Resusercoin_Pb,
                      [&](const auto* coin) { news.push_back(coin ? "coin" : "no coin"); });
  screen.server.OnAny(Msg::Resusergold_Pb,
                      [&](const auto* gold) { news.push_back(gold ? "gold" : "no gold"); });
  screen.server.On(Msg::Resusergold_Pb, [&] { news.push_back("gold again"); });

  answers[Msg::Requsercurgold_Pb] =
      ReplyOf({{Msg::Resusercoin_Pb, Encode(Common(5))}, {Msg::Resusergold_Pb, Encode(Common(6))}});
  screen.server.Send(Msg::Requsercurgold_Pb);
  StepUntilQuiet();
  EXPECT_EQ(news, (std::vector<std::string>{"coin", "gold", "gold again"}));

  news.clear();
  // Without the gold message OnAny is called with null, while the plain On listener stays silent,
  // so "gold again" is missing.
  answers[Msg::Requsercurgold_Pb] = ReplyOf({{Msg::Resusercoin_Pb, Encode(Common(5))}});
  screen.server.Send(Msg::Requsercurgold_Pb);
  StepUntilQuiet();
  EXPECT_EQ(news, (std::vector<std::string>{"coin", "no gold"}));
}

TEST_F(GameServerTest, TheTableSaysWhatHappensToTheSameRequestAgain) {
  auto& busyness = Service<HttpBusyness>();
  screen.On(busyness.onBusynessStart, [&] { news.push_back("busy"); });
  screen.On(busyness.onBusynessEnd, [&] { news.push_back("free"); });
  // Holding the answers keeps the first requests under way, so that the repeats below meet one of
  // their own kind. With one 156 and two 29 sent, the fourth question is the first sale; the other
  // two wait.
  web.Hold();
  screen.server.Send(Msg::Reqchatconfig_Pb);  // dropped while the same one is under way
  GameServer::GetInstance().SendPackage(Msg::Reschatconfig_Pb);
  screen.server.Send(Msg::Reqgetmail_Pb, PageOf(1, 10));  // sent always
  screen.server.Send(Msg::Reqgetmail_Pb, PageOf(2, 10));
  EXPECT_TRUE(StepUntil([&] { return web.Asked().size() == 3; }));
  for (const int item : {1, 2, 3})
    screen.server.Send(Msg::Reqsellitem_Pb, Sell(item));  // one after the other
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
    // Six questions were asked and the sales are the last three: item 1 is at 6 - 4 + 1 = 3. Two
    // more bytes follow the id at the end of the body, hence the 3 below.
    const std::string& body = asked[asked.size() - 4 + size_t(item)].body;
    EXPECT_EQ(body[body.size() - 3], item);
  }
  EXPECT_EQ(news, (std::vector<std::string>{"busy", "free"}));
}

TEST_F(GameServerTest, AskHearsTheAnswerToItsOwnRequest) {
  answers[Msg::Reqgetusereggreward] = ReplyOf({});
  // The reply is the same for each sale, so the first number in the news can only come from the
  // request that the answer remembers.
  answers[Msg::Reqsellitem_Pb] =
      ReplyOf({{Msg::Ressellitem_Pb, Encode(Common(1))}, {Msg::Resusercoin_Pb, Encode(Common(1))}});
  const auto sell = [&](Screen& from, int item) {
    from.server.Ask(Msg::Reqsellitem_Pb, Sell(item), [&](auto& reply, const Answer& answer) {
      const int asked = answer.Asked<Reqsellitem_Pb>().id();
      news.push_back(std::to_string(asked) + ":" + std::to_string(reply.coin()));
    });
  };
  Screen other;
  sell(screen, 1);
  sell(screen, 2);
  sell(other, 3);
  // The reply to this request is empty, and a handler given to Ask is not called without its
  // message.
  screen.server.Ask(Msg::Reqgetusereggreward, OnlyId(1), [&] { news.push_back("never"); });
  StepUntilQuiet();
  EXPECT_EQ(news, (std::vector<std::string>{"1:1", "2:1", "3:1"}));
}

TEST_F(GameServerTest, AskingTwiceForWhatIsSentOnceIsToldOnceToEachWhoAsked) {
  answers[Msg::Requserotherscore_Pb] = ReplyOf({{Msg::Resuserotherscore_Pb, Encode(Common(40))}});
  Screen other;
  const auto ask = [&](Screen& from, const std::string& who) {
    from.server.Ask(Msg::Requserotherscore_Pb,
                    [&, who](auto& reply) { news.push_back(who + std::to_string(reply.score())); });
  };
  // The same screen asking twice hears one answer and the other screen hears its own; closed is
  // destroyed before the answer arrives, which takes its handler with it. A single request goes
  // out for the four.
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
  screen.server.Relay(Msg::Resupstorageitem_Pb, bagChanged);
  screen.On(bagChanged, [&](auto& bag) { news.push_back(std::to_string(bag.is_new())); });
  // The record lies inside the reply, so a plain reference would not do for the reads after
  // StepUntilQuiet; Keep returns a shared pointer.
  screen.server.On(Msg::Resupstorageitem_Pb, [&](auto& bag, const Answer& answer) {
    kept = answer.Keep(bag.storageitem(0));
  });
  Resupstorageitem_Pb bag;
  bag.set_is_new(1);
  bag.add_storageitem()->set_item_num(30);
  answers[Msg::Requpstorageitem_Pb] = ReplyOf({{Msg::Resupstorageitem_Pb, Encode(bag)}});
  screen.server.Send(Msg::Requpstorageitem_Pb);
  StepUntilQuiet();
  EXPECT_EQ(news, std::vector<std::string>{"1"});
  ASSERT_TRUE(kept);
  EXPECT_EQ(kept->item_num(), 30);
}

TEST_F(GameServerTest, AFailureIsToldOnceAndTheClientGoesOn) {
  screen.On(GameServer::GetInstance().onNetworkAnomaly, [&] { news.push_back("anomaly"); });
  screen.server.OnAny(Msg::Reslogin_Pb,
                      [&](const auto* reply) { news.push_back(reply ? "reply" : "nothing"); });
  Reslogin_Pb login;
  login.set_verfiy("peach garden");
  TestWeb::Reply good = ReplyOf({{Msg::Reslogin_Pb, Encode(login)}});
  TestWeb::Reply failed = good, headless = good, cut = good;
  failed.status = 500;
  headless.headers.clear();
  cut.body.pop_back();
  // A bad status, missing headers and a body one byte short end alike: the anomaly is told first,
  // then the listener gets null.
  for (const TestWeb::Reply& bad : {failed, headless, cut}) {
    news.clear();
    answers[Msg::Reqlogin_Pb] = bad;
    screen.server.Send(Msg::Reqlogin_Pb, Reqlogin_Pb());
    StepUntilQuiet();
    EXPECT_EQ(news, (std::vector<std::string>{"anomaly", "nothing"}));
  }
  const auto lines = TakeErrors();
  EXPECT_EQ(lines.size(), 2u);  // the web layer's own failure needs no further line
  // The word comes from the reply itself, so the lines about an unusable reply must not quote its
  // content.
  for (const std::string& line : lines) EXPECT_EQ(line.find("peach"), line.npos);

  news.clear();
  answers[Msg::Reqlogin_Pb] = good;
  screen.server.Send(Msg::Reqlogin_Pb, Reqlogin_Pb());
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
  // Finding this harmless word proves that the reply was logged at all; otherwise the search for
  // "secret" would prove nothing. That word stands in the head, the request and the reply.
  reply.set_msg("welcome");
  reply.set_sess_id("secret key");
  answers[Msg::Reqpassportlogin] = ReplyOf({{Msg::Respassportlogin, Encode(reply)}});
  screen.server.Send(Msg::Reqpassportlogin, login);
  StepUntilQuiet();
  Debugger::Configure(false, "");
  EXPECT_NE(log.find("welcome"), log.npos);
  EXPECT_EQ(log.find("secret"), log.npos);
}

TEST_F(GameServerTest, AskHearsWhicheverReplyItsRequestGets) {
  // The two handlers belong to the two possible replies in order, and just the one whose message
  // came is called. An empty body is enough for that.
  for (const int reply : {Msg::Resunionnoboss_Pb.id, Msg::Resunionhaveboss_Pb.id}) {
    answers[Msg::ReqgetUnionBoss] = ReplyOf({{reply, ""}});
    screen.server.Ask(
        Msg::ReqgetUnionBoss, [&] { news.push_back("no boss"); },
        [&] { news.push_back("a boss"); });
    StepUntilQuiet();
  }
  answers[Msg::Reqgetfeatshop] = ReplyOf({{Msg::Resupshopitem_Pb, ""}});
  screen.server.Ask(Msg::Reqgetfeatshop, [&] { news.push_back("a shared reply"); });
  StepUntilQuiet();
  EXPECT_EQ(news, (std::vector<std::string>{"no boss", "a boss", "a shared reply"}));
}

// Tells whether a call of Send with these arguments would compile. As the arguments are template
// parameters, a wrong call makes this false instead of stopping the build.
template <class... Arguments>
constexpr bool kCanSend = requires(ServerLink& link, Arguments... all) { link.Send(all...); };
static_assert(kCanSend<decltype(Msg::Requseexchange), Reqonlyuid_Pb>);
static_assert(!kCanSend<decltype(Msg::Requseexchange), Reqonlyidint_Pb>, "a wrong body");
static_assert(!kCanSend<decltype(Msg::Requseexchange)>, "no body");
static_assert(!kCanSend<decltype(WarMsg::Reqgetcitylist)>, "the other server");
static_assert(!kCanSend<int>, "a bare number");

TEST_F(GameServerTest, AnUnknownRequestIsNotSentAWrongBodyIs) {
  GameServer::GetInstance().SendPackage(12345);
  EXPECT_EQ(TakeErrors().size(), 1u);
  // The number 156 is known, so the request goes out in spite of its wrong body and the mistake is
  // logged; 12345 was logged and not sent.
  GameServer::GetInstance().SendPackage(156, std::make_shared<Reqonlyidint_Pb>(OnlyId(1)));
  EXPECT_EQ(TakeErrors().size(), 1u);
  StepUntilQuiet();
  EXPECT_EQ(AskedIds(), std::vector<int>{156});
}

TEST_F(GameServerTest, AReloginBeginsAnewWithTheGameServerAlone) {
  StateWarServer::GetInstance().url = web.Address();
  WarLink stateWar{&screen};
  stateWar.OnAny(WarMsg::Resgetcitylist, [&] { news.push_back("cities"); });
  screen.server.OnAny(Msg::Resusercoin_Pb, [&] { news.push_back("coin"); });
  screen.server.Send(Msg::Requsercurcoin_Pb);
  stateWar.Send(WarMsg::Reqgetcitylist);
  StepUntilQuiet();
  EXPECT_EQ(news.size(), 2u);

  // Of the two sales one is under way and one waits its turn; Destroy has to drop both, or the
  // busyness would not end at once.
  screen.server.Send(Msg::Reqsellitem_Pb, Sell(1));
  screen.server.Send(Msg::Reqsellitem_Pb, Sell(2));
  EXPECT_TRUE(Service<HttpBusyness>().IsBusy());
  GameServer::GetInstance().Destroy();
  // Destroy has cleared the address, so the exchange checks that and sets it again for the
  // requests below.
  EXPECT_EQ(std::exchange(GameServer::GetInstance().url, web.Address()), "");
  EXPECT_FALSE(Service<HttpBusyness>().IsBusy());
  StepUntilQuiet();

  news.clear();
  screen.server.Send(Msg::Requsercurcoin_Pb);
  stateWar.Send(WarMsg::Reqgetcitylist);
  StepUntilQuiet();
  // Destroy took the game server's listener for coins along, while the one at the state war server
  // lives on.
  EXPECT_EQ(news, std::vector<std::string>{"cities"});
  std::vector<int> serials;
  for (const auto& question : web.Asked()) {
    const Order_Pb head = HeadOf(question);
    if (head.id() == 21) serials.push_back(head.serial());
    // The 10 keeps the two servers apart in one sorted list. Request 21 has the serial 0 both
    // times, since its server began anew, while request 5 went from 0 to 1 and gives 10 and 11.
    if (head.id() == 5) serials.push_back(10 + head.serial());
  }
  std::ranges::sort(serials);
  EXPECT_EQ(serials, (std::vector<int>{0, 0, 10, 11}));

  news.clear();
  stateWar.Send(WarMsg::Reqgetcitylist);
  StateWarServer::GetInstance().AbandonRequests();
  StepUntilQuiet();
  EXPECT_TRUE(news.empty()) << "the answer is for the player who has left";
}

TEST_F(GameServerTest, AMistakenRequestIsOnlyInTheDevelopersLog) {
  // With the debugger off, neither the unknown number nor the sale without its body leaves an
  // error behind.
  Debugger::Configure(false, "");
  GameServer::GetInstance().SendPackage(99999);
  GameServer::GetInstance().SendPackage(Msg::Reqsellitem_Pb);
  StepUntilQuiet();
  EXPECT_EQ(TakeErrors(), std::vector<std::string>());
}

}  // namespace
}  // namespace game

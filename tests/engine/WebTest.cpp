#include <gmock/gmock.h>

#include <latch>

#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "engine/web/Address.h"
#include "engine/web/Socket.h"
#include "engine/web/WebClient.h"
#include "engine/web/WebRequest.h"
#include "support/EngineTest.h"
#include "support/LoopbackServer.h"

namespace engine {
namespace {

using Peer = LoopbackServer::Peer;
using testing::ElementsAre;
using testing::HasSubstr;

class Web : public EngineTest {
 protected:
  void WaitForAnswers(int unanswered = 0) {
    while (WebRequest::InFlight() > unanswered) std::this_thread::yield();
  }
  WebAnswer Ask(WebQuestion question) {
    const WebRequest request(std::move(question));
    WaitForAnswers();
    game.Step();
    EXPECT_TRUE(request.IsDone());
    return request.Answer();
  }
};

TEST_F(Web, AnswersComeInLaterFramesInTheOrderOfFinishing) {
  std::latch second(1);
  LoopbackServer server([&](Peer& peer) {
    const bool first = peer.ReadRequest().starts_with("GET /first ");
    if (first) second.wait();
    peer.Answer(first ? "first" : "second");
  });
  std::vector<std::string> heard;
  const auto hear = [&](const WebAnswer& answer) { heard.push_back(answer.body); };
  const WebRequest first({.address = server.Address("/first")}, hear);
  const WebRequest other({.address = server.Address("/second")}, hear);
  WaitForAnswers(1);
  EXPECT_TRUE(heard.empty());
  second.count_down();
  WaitForAnswers();
  EXPECT_FALSE(other.IsDone());
  game.Step();
  EXPECT_THAT(heard, ElementsAre("second", "first"));
}

TEST_F(Web, QuestionsThatTakeTurnsLeaveOneByOneAndAreAnsweredInThatOrder) {
  std::latch second(1);
  LoopbackServer server([&](Peer& peer) {
    const bool first = peer.ReadRequest().starts_with("GET /first ");
    if (first) second.wait();
    peer.Answer(first ? "first" : "second");
  });
  std::vector<std::string> heard;
  const auto hear = [&](const WebAnswer& answer) { heard.push_back(answer.body); };
  std::optional<WebRequest> first, other;
  Engine::Get().At(Phase::Input, [&] {  // as a click that is worked through before the answers
    if (first) return;
    first.emplace(WebQuestion{.address = server.Address("/first")}, hear);
    other.emplace(WebQuestion{.address = server.Address("/second")}, hear);
  });
  WebClient& web = Service<WebClient>();
  web.TakeTurns();
  game.Step();
  EXPECT_EQ(WebRequest::InFlight(), 0);
  web.LetNextLeave();
  EXPECT_EQ(WebRequest::InFlight(), 1);
  web.LetNextLeave();
  WaitForAnswers(1);
  second.count_down();
  WaitForAnswers();
  game.Step();
  EXPECT_THAT(heard, ElementsAre("first", "second"));
}

TEST_F(Web, AQuestionAskedAtTheStartOfAFrameWaitsForTheNext) {
  LoopbackServer server([](Peer& peer) {
    while (!peer.ReadRequest().empty()) peer.Answer("now");
  });
  int64_t asked = 0, answered = 0;
  const WebRequest outer({.address = server.Address()}, [&](const WebAnswer&) {
    asked = Time().FrameNumber();
    WebRequest({.address = server.Address()}, [&](const WebAnswer&) {
      answered = Time().FrameNumber();
    }).Detach();
    WaitForAnswers();
  });
  WaitForAnswers();
  game.Step(0.025, 3);
  EXPECT_EQ(answered, asked + 1);
}

TEST_F(Web, ARoutineGoesOnRightThen) {
  LoopbackServer server([](Peer& peer) {
    peer.ReadRequest();
    peer.Answer("body", "200 OK", "Head_Length: 7|7\r\n");
  });
  struct Asker : Owner {
  } asker;
  std::string heard;
  game.At(Phase::FixedSteps, [&] { heard += "|"; });
  asker.Start([&]() -> Routine {
    const WebAnswer answer = co_await WebRequest({.address = server.Address()});
    heard += answer.body + answer.Header("HEAD_LENGTH");
  });
  WaitForAnswers();
  game.Step();
  EXPECT_EQ(heard, "body7|7|");
}

TEST_F(Web, QuestionsArriveAsTheyWereAsked) {
  std::string asked;
  LoopbackServer server([&](Peer& peer) {
    asked = peer.ReadRequest();
    peer.Answer("");
  });
  Ask({.address = server.Address("/a b?n=刘"),
       .headers = {{"Zone", "7"}, {"Bad", "x\r\nEvil: 1"}}});
  EXPECT_THAT(asked, HasSubstr("GET /a%20b?n=%E5%88%98 HTTP/1.1\r\n"));
  EXPECT_THAT(asked, HasSubstr("\r\nZone: 7\r\n"));
  EXPECT_THAT(asked, testing::Not(HasSubstr("Evil")));

  Ask({.address = server.Address(), .post = std::string("\0\1\2", 3)});
  EXPECT_TRUE(asked.starts_with("POST / "));
  EXPECT_TRUE(asked.ends_with(std::string("\r\n\r\n\0\1\2", 7)));

  Ask({.address = server.Address(), .form = {{"uid", "1&2"}, {"content", "a b\n+"}}});
  EXPECT_TRUE(asked.ends_with("\r\n\r\nuid=1%262&content=a%20b%0A%2B"));
}

TEST_F(Web, FailuresAreTold) {
  LoopbackServer server([](Peer& peer) {
    const std::string asked = peer.ReadRequest();
    if (asked.starts_with("GET /loop")) peer.Answer("", "302 Found", "Location: /loop\r\n");
    if (asked.starts_with("GET /file"))
      peer.Answer("", "302 Found", "Location: file:///etc/passwd\r\n");
    if (asked.starts_with("GET /missing")) peer.Answer("sorry", "404 Not Found");
    if (asked.starts_with("GET /large")) peer.Answer(std::string(1001, 'x'));
    if (asked.starts_with("GET /endless")) {
      peer.Write("HTTP/1.1 200 OK\r\n\r\n" + std::string(1001, 'x'));
    }
  });
  const WebAnswer missing = Ask({.address = server.Address("/missing")});
  EXPECT_EQ(missing.status, 404);
  EXPECT_EQ(missing.error, "404 Not Found");
  EXPECT_EQ(missing.body, "sorry");
  for (const char* path : {"/loop", "/file", "/large", "/endless", "/hangs-up"}) {
    const WebAnswer answer = Ask({.address = server.Address(path), .limit = 1000});
    EXPECT_FALSE(answer.Ok()) << path;
    EXPECT_LE(answer.body.size(), 1000u);
  }
  for (const char* address : {"", "nonsense", "file:///etc/passwd", "http://127.0.0.1:1/"}) {
    EXPECT_FALSE(Ask({.address = address}).Ok()) << address;
  }
}

TEST_F(Web, SilenceCountsOnTheEnginesClock) {
  std::latch read(1), over(1);
  LoopbackServer server([&](Peer& peer) {
    peer.ReadRequest();
    read.count_down();
    over.wait();
  });
  const WebRequest request({.address = server.Address(), .post = "asked"});
  game.Step(1, 10);
  read.wait();  // what was sent is no sound from the server, however late it left
  game.Step(1, 19);
  EXPECT_EQ(WebRequest::InFlight(), 1);
  game.Step(1);
  WaitForAnswers();
  game.Step();
  EXPECT_EQ(request.Answer().error, "the server does not answer");
  over.count_down();
}

TEST_F(Web, DroppingTheHandleCancels) {
  std::latch over(1);
  LoopbackServer server([&](Peer& peer) {
    peer.ReadRequest();
    over.wait();
    peer.Answer("late");
  });
  std::vector<std::string> heard;
  const auto hear = [&](const WebAnswer& answer) { heard.push_back(answer.body); };
  { const WebRequest dropped({.address = server.Address()}, hear); }
  WebRequest({.address = server.Address()}, hear).Detach();
  struct Asker : Owner {
  } asker;
  WebRequest cancelled({.address = server.Address()}, hear);
  asker.Start([&]() -> Routine { heard.push_back((co_await cancelled).error); });
  cancelled.Cancel();
  EXPECT_EQ(WebRequest::InFlight(), 1);
  over.count_down();
  WaitForAnswers();
  game.Step();
  EXPECT_THAT(heard, ElementsAre("late", "cancelled"));
}

TEST_F(Web, ShippedFilesAreAskedForInTheSameWay) {
  Resources::SetFolder(data.Path());
  ASSERT_TRUE(Files::Write(data.Path() + "/StartUp/client.xml", "<client/>"));
  EXPECT_EQ(Ask({.address = "asset:StartUp/client.xml"}).body, "<client/>");
  EXPECT_EQ(Ask({.address = "asset:missing.xml"}).status, 404);
  EXPECT_EQ(Ask({.address = "asset:../../etc/passwd"}).status, 404);
}

class Sockets : public Web {
 protected:
  void Settle() {
    while (Socket::InFlight() > 0) std::this_thread::yield();
  }
};

TEST_F(Sockets, CarryLinesBothWays) {
  std::latch answered(1);
  LoopbackServer server([&](Peer& peer) {
    const std::string asked = peer.Read();
    peer.Write("one\r\n\r\ntw");
    peer.Write("o|\xE5");
    peer.Write("\x88\x98\r");
    peer.Write("\nyou said " + asked + "\r\nunfinished");
    answered.count_down();
  });
  Socket socket;
  EXPECT_FALSE(socket.Write("too early"));
  socket.Connect("127.0.0.1", server.Port());
  Settle();
  EXPECT_EQ(socket.TakeNews(), Socket::News::Connected);
  EXPECT_EQ(socket.TakeNews(), std::nullopt);
  EXPECT_TRUE(socket.Write("100|hello"));
  answered.wait();
  while (socket.TakeNews() != Socket::News::Lost) std::this_thread::yield();

  socket.Close();
  for (const char* line : {"one", "", "two|刘", "you said 100|hello"}) {
    EXPECT_EQ(socket.TakeLine(), line);
  }
  EXPECT_EQ(socket.TakeLine(), std::nullopt);
  EXPECT_EQ(socket.TakeNews(), std::nullopt);
}

TEST_F(Sockets, TellFailureOnce) {
  Socket socket;
  socket.Connect("127.0.0.1", 1);
  Settle();
  EXPECT_EQ(socket.TakeNews(), Socket::News::Failed);
  EXPECT_EQ(socket.TakeNews(), std::nullopt);
  EXPECT_FALSE(socket.Write("x"));
}

TEST_F(Sockets, AnOldConnectionNeverTouchesANewOne) {
  std::latch closed(1);
  std::atomic<int> count = 0;
  LoopbackServer server([&](Peer& peer) {
    const int number = ++count;
    peer.Write("hello " + std::to_string(number) + "\r\nhalf");
    if (number == 1) closed.wait();
    peer.Read();  // until the other side closes
    if (number == 1) peer.Write("too late\r\n");
  });
  Socket socket;
  const auto takeLine = [&] {
    std::optional<std::string> line;
    while (!(line = socket.TakeLine())) std::this_thread::yield();
    return *line;
  };
  socket.Connect("127.0.0.1", server.Port());
  EXPECT_EQ(takeLine(), "hello 1");
  socket.Connect("127.0.0.1", server.Port());
  closed.count_down();
  EXPECT_EQ(takeLine(), "hello 2");
  EXPECT_EQ(socket.TakeNews(), Socket::News::Connected);
  EXPECT_EQ(socket.TakeNews(), std::nullopt);
  EXPECT_EQ(socket.TakeLine(), std::nullopt);
}

TEST_F(Sockets, WritingToAClosedConnectionFailsWithoutASignal) {
  LoopbackServer server([](Peer&) {});
  Socket socket;
  socket.Connect("127.0.0.1", server.Port());
  while (socket.TakeNews() != Socket::News::Lost) std::this_thread::yield();
  while (socket.Write("x")) std::this_thread::yield();
}

TEST(Addresses, AreTakenByTheirScheme) {
  const struct {
    const char* address;
    bool web, here;
  } cases[] = {{"http://127.0.0.1:80/x", true, true},    {"HTTPS://a.com", true, false},
               {"http://127.0.0.1.a.com/", true, false}, {"file:///etc/passwd", false, false},
               {"javascript:http://", false, false},     {"http://", false, false}};
  for (const auto& one : cases) {
    EXPECT_EQ(IsWebAddress(one.address), one.web) << one.address;
    EXPECT_EQ(IsOnThisMachine(one.address), one.here) << one.address;
  }
}

}  // namespace
}  // namespace engine

/*
 * Runs the chat client against a real socket on the loopback address and checks its lines, its
 * connection news and its rules for coming back. ChatHouse takes one guest and handles raw bytes;
 * the fixtures connect the client, accept it and step the game until the events arrive. The first
 * fixture tests the connection by itself, the second the link above it, which logs in, gives signs
 * of life and asks for a new connection after a loss.
 */
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "app/start/AppData.h"
#include "engine/objects/Owner.h"
#include "net/ServerTest.h"
#include "net/chat/ChatLink.h"
#include "net/chat/ChatServer.h"
#include "net/messages/Social.pb.h"

namespace game {
namespace {

/// A chat server for one client at a time, on a free port.
class ChatHouse {
 public:
  ChatHouse() {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* any = reinterpret_cast<sockaddr*>(&address);
    // The port was left at 0, so bind picks a free one and getsockname reads it back.
    if (bind(door, any, size) != 0 || listen(door, 1) != 0 || getsockname(door, any, &size) != 0) {
      throw std::runtime_error("no port for the test's chat server");
    }
    port = ntohs(address.sin_port);
  }
  ~ChatHouse() {
    Leave();
    close(door);
  }
  // Blocks until a client has knocked, so Connect has to come first.
  void Accept() { guest = accept(door, nullptr, nullptr); }
  void Say(std::string_view bytes) {
    EXPECT_EQ(write(guest, bytes.data(), bytes.size()), bytes.size());
  }
  // Blocks until something arrives and returns what one read yields; a closed connection or an
  // error gives an empty text.
  std::string Hear() {
    char bytes[1000];
    const ssize_t size = read(guest, bytes, sizeof bytes);
    return {bytes, size_t(std::max<ssize_t>(size, 0))};
  }
  void Leave() {
    if (guest >= 0) close(std::exchange(guest, -1));
  }
  int port = 0;

 private:
  int door = socket(AF_INET, SOCK_STREAM, 0), guest = -1;
};

struct Talker : Owner {};

class ChatServerTest : public ServerTest {
 protected:
  ChatServerTest() {
    talker.On(chat.onConnectResult, [this](bool good) { news.push_back(good ? "in" : "failed"); });
    talker.On(chat.onConnectClose, [this] { news.push_back("closed"); });
    // The type 202| is listened to as well, because a line that ends right after its bar arrives
    // under that name, with empty content. The lambda keeps the bare pointer, which is fine for a
    // literal.
    for (const char* type : {"200", "202", "202|"}) {
      chat.Listen(talker, type, [this, type](const std::string& content) {
        news.push_back(type + (":" + content));
      });
    }
  }
  void Enter() {
    chat.Connect("127.0.0.1", house.port);
    house.Accept();
    EXPECT_TRUE(StepUntil([&] { return chat.GetState() == ChatServer::State::Connected; }));
    EXPECT_EQ(std::exchange(news, {}), std::vector<std::string>{"in"});
  }
  // Waits for enough news but compares the whole list, so a surplus entry fails too, and leaves
  // the list empty for the next step.
  void Expect(const std::vector<std::string>& expected) {
    EXPECT_TRUE(StepUntil([&] { return news.size() >= expected.size(); }));
    EXPECT_EQ(std::exchange(news, {}), expected);
  }

  ChatHouse house;
  ChatServer& chat = ChatServer::GetInstance();
  Talker talker;
  std::vector<std::string> news;
};

TEST_F(ChatServerTest, SendsBlocksWithoutALineEnd) {
  EXPECT_FALSE(chat.SendPackage("103"));
  chat.Connect("127.0.0.1", house.port);
  EXPECT_FALSE(chat.SendPackage("103"));
  house.Accept();
  Expect({"in"});
  EXPECT_TRUE(chat.SendPackage("100", "u1|key"));
  EXPECT_EQ(house.Hear(), "100|u1|key");
  EXPECT_TRUE(chat.SendPackage("103"));
  EXPECT_EQ(house.Hear(), "103");
  EXPECT_TRUE(chat.SendPackage("102", ""));
  EXPECT_EQ(house.Hear(), "102|");
}

TEST_F(ChatServerTest, HandsOverOneLineAFrame) {
  Enter();
  // The first four lines are complete and come one a frame; 999 has no listener and leaves no
  // news. The fifth stops after two of the three bytes of a character, so it has to be kept until
  // the rest and the line end arrive.
  house.Say("200\r\n202|a|b\r\n999|nobody\r\n202|\r\n202|\xE5\x88");
  Expect({"200:"});
  game.Step();
  Expect({"202:a|b"});
  Expect({"202|:"});
  house.Say("\x98\r\n");
  Expect({"202:刘"});
}

TEST_F(ChatServerTest, ALostConnectionIsToldOnceAndANewOneStartsClean) {
  Enter();
  // This unfinished line must be neither handed over nor put in front of the first line of the
  // next connection.
  house.Say("202|the rest of this li");
  house.Leave();
  Expect({"closed"});
  game.Step(0.025, 5);
  EXPECT_TRUE(news.empty());

  Enter();
  house.Say("200\r\n");
  Expect({"200:"});
  chat.Close();
  chat.Close();
  Expect({"closed"});
}

TEST_F(ChatServerTest, ALineWithoutEndClosesTheConnection) {
  Enter();
  // A write of this size can block until the client reads, so it runs beside the thread that steps
  // the game.
  std::thread flood([this] { house.Say(std::string((1 << 20) + 5000, 'x')); });
  Expect({"closed"});
  flood.join();
  game.Step();  // what a thread logs is told a frame later
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(ChatServerTest, AFailedAttemptIsTold) {
  chat.Connect("127.0.0.1", 1);
  Expect({"failed"});
  EXPECT_EQ(chat.GetState(), ChatServer::State::Closed);
  chat.Close();
  Expect({"closed"});
}

TEST_F(ChatServerTest, LinesOfASessionEndWithIt) {
  Enter();
  house.Say("200\r\n202|old\r\n");
  Expect({"200:"});
  chat.Destroy();
  // Listens again after Destroy, so that the waiting 202 line would be heard if it had survived.
  chat.Listen(talker, "202", [this](const std::string& content) { news.push_back(content); });
  game.Step(0.025, 5);
  EXPECT_EQ(news, std::vector<std::string>());
}

TEST_F(ChatServerTest, ATypeHasOneListenerWhileItsOwnerLives) {
  Enter();
  {
    // The type 200 already belongs to talker, so second does not get it. The type 201 is free and
    // goes to second, and once second is gone at the end of the block talker can take it.
    Talker second;
    chat.Listen(second, "200", [this](const std::string&) { news.push_back("second"); });
    chat.Listen(second, "201", [this](const std::string&) { news.push_back("second"); });
  }
  chat.Listen(talker, "201", [this](const std::string& code) { news.push_back(code); });
  house.Say("200\r\n201|10002\r\n");
  Expect({"200:", "10002"});
  chat.Destroy();
  house.Say("200\r\n");
  game.Step(0.025, 5);
  EXPECT_TRUE(news.empty());
}

/// A controller that stays in the chat.
class ChatLinkTest : public ServerTest {
 protected:
  ChatLinkTest() {
    AppData::Get().uid = "u1";
    talker.On(link.onRefused, [this](TextId<> text) { refused.push_back(text.number); });
  }
  void Enter() {
    Reschatconfig_Pb config;
    config.set_server("127.0.0.1");
    config.set_port(house.port);
    config.set_key("peach");
    link.Enter(&config);
    house.Accept();
    EXPECT_TRUE(StepUntil([&] { return chat.GetState() == ChatServer::State::Connected; }));
    EXPECT_EQ(house.Hear(), "100|u1|peach");
    house.Say("200\r\n");
    EXPECT_TRUE(StepUntil([&] { return link.IsValidated(); }));
  }
  /// The seconds between what the link asks for, while nobody knows where the server is.
  std::vector<int> Waits(int seconds) {
    asked.clear();
    const double begun = Time().GameTime();
    for (int i = 0; i < seconds; ++i) {
      game.Step(1);
      if (!std::exchange(isAsked, false)) continue;
      asked.push_back(int(std::lround(Time().GameTime() - begun)));
      link.Enter<Reschatconfig_Pb>(nullptr);
    }
    // The first entry stays and the others become differences: requests at 4, 20, 84, 340, 640 and
    // 940 seconds give the waits 4, 16, 64, 256, 300 and 300.
    std::vector<int> waits(asked.size());
    std::adjacent_difference(asked.begin(), asked.end(), waits.begin());
    return waits;
  }

  ChatHouse house;
  ChatServer& chat = ChatServer::GetInstance();
  Talker talker;
  bool isAsked = false;
  std::vector<int> asked, refused;
  // Declared last because it is built from the members above, and so it is also destroyed before
  // them.
  ChatLink link{&talker, chat, [this] { isAsked = true; }};
};

TEST_F(ChatLinkTest, GivesSignsOfLifeOnceTheServerHasLetItIn) {
  Enter();
  // The sign of life is still missing about 49.5 seconds after the login and there a second later,
  // so the 200 sent in between has not put it off.
  game.Step(1, 49);
  house.Say("200\r\n");  // another success does not begin it anew
  game.Step(0.5);
  EXPECT_TRUE(chat.SendPackage("101", "u2|hi"));
  EXPECT_EQ(house.Hear(), "101|u2|hi");
  game.Step(1);
  EXPECT_EQ(house.Hear(), "103");
}

TEST_F(ChatLinkTest, ComesBackAfterALongerWaitEachTime) {
  Enter();
  house.Leave();
  EXPECT_TRUE(StepUntil([&] { return !link.IsValidated(); }));
  EXPECT_EQ(Waits(1000), (std::vector{4, 16, 64, 256, 300, 300}));
  Enter();
  house.Leave();
  EXPECT_TRUE(StepUntil([&] { return !link.IsValidated(); }));
  EXPECT_EQ(Waits(301), std::vector{300}) << "the waits stay long for as long as the login";
  link.CloseReconnect();
  EXPECT_EQ(Waits(1000), std::vector<int>());
}

TEST_F(ChatLinkTest, ARefusalIsToldAndMayEndTheConnection) {
  Enter();
  house.Say("201|10004\r\n201|10003\r\n201|x\r\n201|10000\r\n");
  EXPECT_TRUE(StepUntil([&] { return !link.IsValidated(); }));
  EXPECT_EQ(refused, (std::vector{4070, 4066}));
  EXPECT_EQ(Waits(4), std::vector{4});
}

TEST_F(ChatLinkTest, NothingIsTriedInTheBackground) {
  // The missing configuration makes a try due after 4 seconds. It falls into the pause, and after
  // Resume the next wait is already the 16 that follows.
  link.Enter<Reschatconfig_Pb>(nullptr);
  link.Pause();
  EXPECT_EQ(Waits(100), std::vector<int>());
  EXPECT_TRUE(link.Resume());
  EXPECT_EQ(Waits(16), std::vector{16}) << "what was due before comes after it";

  Enter();
  link.Pause();
  EXPECT_TRUE(link.Resume());
  link.Pause();
  house.Leave();
  EXPECT_TRUE(StepUntil([&] { return !link.IsValidated(); }));
  EXPECT_FALSE(link.Resume()) << "the login is over with the chat that it had";
}

TEST_F(ChatLinkTest, TellsWhatBecameOfAPrivateLine) {
  std::string told;
  talker.On(link.onPrivateDelivered, [&] { told += "delivered "; });
  talker.On(link.onPrivateRefused, [&] { told += "refused"; });
  Enter();
  // The listeners were in place before Enter, so a single "delivered" shows that the 200 of the
  // login does not count as one.
  house.Say("200\r\n201|10003\r\n");
  EXPECT_TRUE(StepUntil([&] { return told.ends_with("refused"); }));
  EXPECT_EQ(told, "delivered refused");
}

}  // namespace
}  // namespace game

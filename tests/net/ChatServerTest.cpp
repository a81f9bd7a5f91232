#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/objects/Owner.h"
#include "net/ServerTest.h"
#include "net/chat/ChatServer.h"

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
    if (bind(door, any, size) != 0 || listen(door, 1) != 0 || getsockname(door, any, &size) != 0) {
      throw std::runtime_error("no port for the test's chat server");
    }
    port = ntohs(address.sin_port);
  }
  ~ChatHouse() {
    Leave();
    close(door);
  }
  void Accept() { guest = accept(door, nullptr, nullptr); }
  void Say(std::string_view bytes) {
    EXPECT_EQ(write(guest, bytes.data(), bytes.size()), bytes.size());
  }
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
}

TEST_F(ChatServerTest, HandsOverOneLineAFrame) {
  Enter();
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
}

TEST_F(ChatServerTest, ATypeHasOneListenerWhileItsOwnerLives) {
  Enter();
  {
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

}  // namespace
}  // namespace game

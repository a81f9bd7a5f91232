/*
 * Checks how JSON is read and what becomes of a web question that gets no usable answer. The
 * fixture serves a changeable body from a test server, asks inside a coroutine and steps the game
 * until the result is there. A failure has to reach the player as a text number, and the log must
 * not repeat the secret words of address or body.
 */
#include "net/ServerTest.h"
#include "net/web/AskWeb.h"

namespace game {
namespace {

TEST(Json, ReadsNumbersAndTextsEitherWay) {
  const auto json = Json::Parse(
      R"({"max":"41","inner":1,"none":null,"server":{"name":"S1"},"list":[{"id":7},5,{"id":8}]})");
  ASSERT_TRUE(json);
  EXPECT_EQ(json->Int("max"), 41);
  EXPECT_EQ(json->Text("inner"), "1");
  EXPECT_FALSE(json->Has("none"));
  EXPECT_EQ(json->Int("server", -1), -1);
  EXPECT_EQ(json->Object("server")->Text("name"), "S1");
  EXPECT_FALSE(json->Object("max"));
  // The bare 5 is passed over, so index 1 is the object with the id 8.
  ASSERT_EQ(json->List("list").size(), 2u);
  EXPECT_EQ(json->List("list")[1].Int("id"), 8);

  for (const char* text : {"", "[1]", "7", "{\"a\":", "<html>"}) EXPECT_FALSE(Json::Parse(text));
}

struct Asker : Owner {};

class AskWebTest : public ServerTest {
 protected:
  /// The "max" that came back, or -1 for no answer.
  int AskMax(const std::string& address) {
    std::optional<int> max;
    asker.Start([&, address]() -> Routine {
      const auto answer = co_await AskWeb(
          address, {.failed = TextId{1208}, .empty = TextId{1166}, .withReason = true});
      max = answer ? answer->Int("max") : -1;
    });
    EXPECT_TRUE(StepUntil([&] { return max.has_value(); }));
    // Here -2 marks a routine that did not finish, apart from the -1 of a missing answer.
    return max.value_or(-2);
  }

  Asker asker;
  std::string body = R"({"max":3})";
  // The body is read anew for each question, so a test can change it between two calls.
  TestWeb platform{[this](const TestWeb::Question&) { return TestWeb::Reply{body}; }};
};

TEST_F(AskWebTest, GivesTheAnswerOrTellsThePlayerWhyThereIsNone) {
  std::vector<std::string> told;
  std::string log;
  asker.On(Service<WebTrouble>().onTrouble, [&](TextId<> text, const std::string& reason) {
    told.push_back(std::to_string(text.number) + (reason.empty() ? "" : " with a reason"));
  });
  asker.On(Log::OnLine(), [&](const LogLine& line) { log += line.text; });

  const std::string address = platform.Address() + "index.php?token=secret";
  EXPECT_EQ(AskMax(address), 3);
  EXPECT_TRUE(told.empty());
  body = "<html>secret</html>";
  EXPECT_EQ(AskMax(address), -1);
  body = "";
  EXPECT_EQ(AskMax(address), -1);
  EXPECT_EQ(AskMax("http://127.0.0.1:1/?token=secret"), -1);
  // A page that is not JSON and an empty body count as empty, without a reason; a failed
  // connection brings one.
  EXPECT_EQ(told, (std::vector<std::string>{"1166", "1166", "1208 with a reason"}));
  EXPECT_NE(log.find("index.php answered with status 200"), log.npos);
  EXPECT_EQ(log.find("secret"), log.npos);
}

}  // namespace
}  // namespace game

/*
 * Drives the login SDK layer from both ends and watches what comes out. Tests send text messages
 * to the object named SDKListener, or call CheckLogin and OnGetPayOrderSuccess directly, then look
 * at the two result events, the fields of AppData and the payments the host recorded. The fixture
 * turns both events into words in one list, and reading that list empties it, so an expectation
 * covers what happened since the previous reading. Platform answers come from a local TestWeb,
 * shop rows from a table built in the test.
 */
#include <gmock/gmock.h>

#include "app/session/Session.h"
#include "app/start/AppData.h"
#include "login/sdk/SDKInterface_ZORBIT.h"
#include "login/sdk/SDKListener.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Login.pb.h"
#include "player/model/UserModel.h"
#include "support/AppTest.h"
#include "support/TestWeb.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class SDKTest : public AppTest {
 protected:
  SDKTest() {
    // The members declared below are initialised before this body runs, so sdk and listener can
    // already be used here.
    SDKInterface::Use(std::make_unique<SDKInterface_ZORBIT>());
    listener.On(sdk.onLoginResult, [this](bool good) { heard.push_back(good ? "in" : "refused"); });
    listener.On(sdk.onLogoutResult, [this](bool good) { heard.push_back(good ? "out" : "stays"); });
    PutWorldTables();
  }
  void Tell(const char* message, const std::string& text = {}) {
    Object::FindFromRoot("SDKListener")->Send(message, text);
  }
  // The exchange hands over the words and leaves an empty list, so a second call straight after
  // the first yields nothing.
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }

  SDKListener& sdk = SDKListener::GetInstance();
  AppData& app = AppData::Get();
  Owner listener;
  std::vector<std::string> heard;
};

TEST_F(SDKTest, TheChannelLogsInAndOut) {
  app.tlChannel = "desktop";
  app.channelUid = "u7";
  app.channelToken = "secret";
  Tell("OnSetLogOut", "1");
  EXPECT_THAT(Heard(), ElementsAre());  // nobody was logged in

  Tell("OnLoginSuccess");
  EXPECT_THAT(Heard(), ElementsAre("in"));
  // One comparison covers three fields: a successful login has carried over the channel, uid and
  // token set at the top of the test.
  EXPECT_EQ(app.channel + app.channelUidChecked + app.channelTokenChecked, "desktopu7secret");
  EXPECT_TRUE(SDKInterface::GetInstance().logined);

  Tell("OnSetLogOut", "1");
  EXPECT_THAT(Heard(), ElementsAre("out"));
  EXPECT_FALSE(SDKInterface::GetInstance().logined);
  EXPECT_TRUE(SDKInterface::GetInstance().autoLoginAfterLogoutSucc);
  // Nobody is logged in by now, yet both failures are still announced, each with false.
  Tell("OnLoginFailed");
  Tell("OnLogoutFail");
  EXPECT_THAT(Heard(), ElementsAre("refused", "stays"));
}

TEST_F(SDKTest, ThePlatformChecksAGuest) {
  std::string answer, logged;
  TestWeb web([&](const TestWeb::Question& question) -> TestWeb::Reply {
    // The answer is captured by reference, so the loop below changes what the server says. The
    // double slash belongs to the path that is asked for; with a single one the guest question
    // would get "{}".
    return {.body = question.path == "//guest/login.php" ? answer : "{}"};
  });
  listener.On(Log::OnLine(), [&](const LogLine& line) { logged += line.text; });
  struct Case {
    const char *answer, *result, *token;
  };
  const Case cases[] = {
      {R"({"status":"1","act":"g1","token":"t1"})", "in", "t1"},
      {R"({"status":0,"msg":"停机维护"})", "refused", ""},
      {"", "refused", ""},
      {"<html>", "refused", ""},
  };
  for (const Case& one : cases) {
    answer = one.answer;
    // Cleared for each case, or the "t1" of the first case would still be there when a refused one
    // expects an empty token.
    app.channelTokenChecked = "";
    app.gmUrl = web.Address() + "index.php";
    sdk.CheckLogin("02:00:00:00:00:01", "guest");
    Settle();
    EXPECT_THAT(Heard(), ElementsAre(one.result)) << answer;
    EXPECT_EQ(app.channelTokenChecked, one.token) << answer;
  }
  // The lines of all four cases are gathered in one text, so a token logged during any of them is
  // found here.
  EXPECT_THAT(logged, Not(HasSubstr("t1")));
  EXPECT_THAT(logged, Not(HasSubstr("p=")));
}

TEST_F(SDKTest, TellsThePaymentServiceWhatIsBought) {
  // The id also makes the product id, which is why buying 2 is expected to pass on "p2".
  const auto row = [](int id, const std::string& name, const std::string& gives) {
    return Format(
        "<row><id>{0}</id><name>{1}</name><pic/><desc>d</desc><price>6.5</price>"
        "<get_item>{2}</get_item><status>0</status><tag>0</tag><first_send>0</first_send>"
        "<no_first_send>0</no_first_send><product_id>p{0}</product_id><bundle_id/>"
        "<consume_type>1</consume_type><remark/></row>",
        id, name, gives);
  };
  PutBundle("DB",
            {{"pay_prop.xml", "<table>" + row(1, "月卡", "7:30:1") + row(2, "60元宝", "2:1:60") +
                                  row(3, "元宝6", "7:7:1|2:1:60") + row(4, "元宝6", "|2:1:60") +
                                  row(5, "元宝6", "2:1") + "</table>"}});
  app.gmUrl = "http://platform";
  app.zoneSName = "s1";
  app.channelUidChecked = "u7";
  GetModel<UserModel>().lv.SetQuietly(12);
  // Old payments are cleared first, so empty texts in the result mean that this purchase did not
  // reach the host.
  const auto buy = [](int id) -> Host::PayTexts {
    Reqgetorder_Pb asked;
    asked.set_id(id);
    Resgetpayorder_Pb order;
    order.set_order_id("o9");
    auto& host = static_cast<RecordingHost&>(Host::Get());
    host.payments.clear();
    SDKInterface::GetInstance().OnGetPayOrderSuccess(asked, order);
    return host.payments.empty() ? Host::PayTexts() : host.payments[0];
  };
  // The "60" in front of the row's name is gone from the name and appears as the amount, which is
  // the third number of "2:1:60".
  EXPECT_THAT(buy(2), ElementsAre("2", "p2", "o9", "元宝", "d", "6.5", "60", "s1", "", "u7", "", "",
                                  "12", "-1", "-1", "", "http://platform//pay.php"));
  EXPECT_EQ(buy(1)[6], "1");
  // Row 3 gives two things and the amount is 60 from the second, not 1 from the first. Row 4 gets
  // the same amount past an empty entry.
  EXPECT_EQ(buy(3)[6], "60");
  EXPECT_EQ(buy(4)[6], "60");
  // Row 5 lacks the third number and row 6 does not exist, so neither purchase is passed to the
  // host.
  EXPECT_EQ(buy(5)[0], "");
  EXPECT_EQ(buy(6)[0], "");
  EXPECT_EQ(TakeErrors().size(), 2u);
}

}  // namespace
}  // namespace game

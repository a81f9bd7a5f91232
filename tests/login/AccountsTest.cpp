#include <gmock/gmock.h>

#include "app/Toolkit.h"
#include "app/device/Identity.h"
#include "app/start/AppData.h"
#include "app/start/PlayerPrefsHelper.h"
#include "login/accounts/LogicPassport.h"
#include "login/model/PassportMgrModel.h"
#include "net/ServerTest.h"
#include "net/messages/Login.pb.h"
#include "net/web/AskWeb.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* kSetting = PlayerPrefsHelper::Passport;

class AccountsTest : public ServerTest {
 protected:
  /// Names and passwords as a new start would find them.
  static std::vector<std::string> Saved() {
    Service<ModelMgr>().DestroyModel<PassportMgrModel>();
    std::vector<std::string> saved;
    for (const auto& [name, password] : GetModel<PassportMgrModel>().List()) {
      saved.push_back(name + ":" + password);
    }
    return saved;
  }
  static std::string Setting() { return PlayerPrefsHelper::GetString(kSetting).value_or("none"); }
};

TEST_F(AccountsTest, TheLastOneComesFirstAndPasswordsStayOutOfTheSettings) {
  PassportMgrModel& accounts = GetModel<PassportMgrModel>();
  EXPECT_TRUE(accounts.AddPassport("a", "1"));
  EXPECT_TRUE(accounts.AddPassport("b", ""));
  EXPECT_TRUE(accounts.AddPassport("c", "3"));
  EXPECT_EQ(Setting(), "c||b||a|");

  PlayerPrefsHelper::SetString(kSetting, "untouched");
  EXPECT_FALSE(accounts.AddPassport("c", "3"));
  EXPECT_FALSE(accounts.AddPassport("d|e", "4"));
  EXPECT_EQ(Setting(), "untouched");

  EXPECT_FALSE(accounts.AddPassport("a", "2"));
  EXPECT_THAT(Saved(), ElementsAre("a:2", "c:3", "b:"));
  GetModel<PassportMgrModel>().DelPassport("a");
  EXPECT_THAT(Saved(), ElementsAre("c:3", "b:"));
  EXPECT_FALSE(Secrets::Get("a"));
}

TEST_F(AccountsTest, ReadsWhatFormerVersionsKept) {
  const std::pair<const char*, std::vector<std::string>> cases[] = {
      {"", {}}, {"a", {}}, {"a|1|b", {"a:1"}}, {"a|1|b|2", {"a:1", "b:2"}}};
  for (const auto& [setting, saved] : cases) {
    PlayerPrefsHelper::SetString(kSetting, setting);
    EXPECT_EQ(Saved(), saved) << setting;
  }
  EXPECT_EQ(Setting(), "a||b|");
}

TEST_F(AccountsTest, AGuestWhomAnotherOneReplacedIsNotOffered) {
  ASSERT_TRUE(Files::Write(data.Path() + "/device.txt", "1234"));
  PlayerPrefsHelper::SetString(PlayerPrefsHelper::Guest, "1239");
  PlayerPrefsHelper::SetString(kSetting, "1239||1234||zhao|");
  EXPECT_THAT(Saved(), ElementsAre("1234:", "zhao:"));
  EXPECT_EQ(Setting(), "1234||zhao|");
}

/// The account service, and what the player reads of its answers.
class PassportServiceTest : public AccountsTest {
 protected:
  PassportServiceTest() {
    AppData::Get().tlUrl = service.Address() + "accounts";
    PutWorldTables();
  }
  bool Ask(Routine (LogicPassport::*question)(std::string, std::string, LogicPassport::Result)) {
    std::optional<bool> result;
    screen.Start([&, question] {
      return (GetLogic<LogicPassport>().*question)("zhao", "yun",
                                                   [&](bool done) { result = done; });
    });
    EXPECT_TRUE(StepUntil([&] { return result.has_value(); }));
    return result.value_or(false);
  }

  std::string answer;
  TestWeb service{[this](const TestWeb::Question&) -> TestWeb::Reply { return {.body = answer}; }};
  Owner screen;
};

TEST_F(PassportServiceTest, ALoginIsKeptAndARefusalChangesNothing) {
  AppData& app = AppData::Get();
  for (const char* refusal : {R"({"ret":"-8"})", R"({"ret":0})", "<html>", ""}) {
    answer = refusal;
    EXPECT_FALSE(Ask(&LogicPassport::PassportLogin)) << refusal;
    EXPECT_FALSE(Ask(&LogicPassport::PassportRegister)) << refusal;
  }
  EXPECT_EQ(app.channelAccount, "");
  EXPECT_THAT(Saved(), IsEmpty());

  answer = R"({"ret":"1","uid":7,"token":"t"})";
  EXPECT_TRUE(Ask(&LogicPassport::PassportLogin));
  EXPECT_EQ(app.channelAccount + app.channelUid + app.channelToken, "zhao7t");
  answer = R"({"ret":1,"uid":"8","token":null})";
  EXPECT_TRUE(Ask(&LogicPassport::PassportRegister));
  EXPECT_EQ(app.channelAccount + app.channelUid + app.channelToken, "zhao8");
  EXPECT_THAT(Saved(), ElementsAre("zhao:yun"));
}

TEST_F(PassportServiceTest, AGuestBecomesTheOwnerOfAnAccount) {
  AppData& app = AppData::Get();
  const std::string guest = app.channelAccount = PhysicalNetworkInterface::Mac();
  GetModel<PassportMgrModel>().AddPassport(guest, "");
  Respassportlogin_Pb reply;
  reply.set_msg("no");
  reply.set_status(0);
  reply.set_sess_id("new");
  const auto bind = [&] {
    answers[Msg::Reqpassportregister_Pb] = ReplyOf({{Msg::Respassportregister_Pb, Encode(reply)}});
    GetLogic<LogicPassport>().ReqBindingPassport("zhao", "yun", true);
    StepUntilQuiet();
  };
  bind();
  EXPECT_TRUE(app.GuestLogined());
  reply.set_status(1);
  bind();
  EXPECT_FALSE(app.GuestLogined());
  EXPECT_EQ(app.verfy, "new");
  EXPECT_THAT(Saved(), ElementsAre("zhao:yun"));
}

}  // namespace
}  // namespace game

#include <gmock/gmock.h>

#include "app/Toolkit.h"
#include "app/start/AppData.h"
#include "engine/play/TestInput.h"
#include "engine/widgets/text/Label.h"
#include "login/LoginTest.h"
#include "login/model/Server.h"
#include "net/messages/Login.pb.h"
#include "ui/Preload.h"
#include "ui/common/WayOut.h"

namespace game {
namespace {

using testing::ElementsAre;

struct Home final : SceneBase {
  static constexpr SceneSpec spec{.type = SceneType::SceneHome};
};

/// The last stretch into the game, against a server whose answers the test lays out.
class PanelReadyGoTest : public LoginTest {
 protected:
  PanelReadyGoTest() {
    Screens::All().Add<Home>();
    AppData::Get().channelUidChecked = "u7";
  }

  void AnswerRoles(int ret, const std::vector<std::string>& uids) {
    Resperson_Pb reply;
    reply.set_ret(ret);
    for (const std::string& uid : uids) {
      Person& role = *reply.add_person();
      role.set_uid(uid);
      role.set_name("name");
      role.set_lv(1);
    }
    answers[Msg::Reqperson_Pb] = ReplyOf({{Msg::Resperson_Pb, Encode(reply)}});
  }
  void AnswerLogin(int ret) {
    Reslogin_Pb reply;
    reply.set_ret(ret);
    reply.set_uid("r1");
    reply.set_verfiy("v");
    reply.set_server_time(1'600'000'000);
    answers[Msg::Reqlogin_Pb] = ReplyOf({{Msg::Reslogin_Pb, Encode(reply)}});
  }

  std::string Open(bool activationState = false) {
    game::Open(PanelName::PanelReadyGo, activationState);
    StepUntilQuiet();
    StepUntilQuiet();
    const auto panel = PanelMgr::GetInstance().GetPanelByName(PanelName::PanelReadyGo);
    return panel ? panel->skin()->Find("Label")->Get<Label>()->Text() : "closed";
  }
  /// The roles that were logged in.
  std::vector<std::string> Logins() {
    std::vector<std::string> roles;
    for (const auto& login : Asked(Msg::Reqlogin_Pb)) {
      roles.push_back(login.has_use_id() ? login.use_id() : "any");
    }
    return roles;
  }
};

TEST_F(PanelReadyGoTest, LogsTheOneRoleInAndLetsThePlayerChooseAmongMore) {
  AnswerLogin(-1);
  AnswerRoles(1, {"r1"});
  EXPECT_EQ(Open(), TextOf(1056));
  EXPECT_THAT(Logins(), ElementsAre("r1"));

  AnswerRoles(1, {"r1", "r2", "r3"});
  Open();
  EXPECT_TRUE(PanelMgr::GetInstance().GetPanelExist(PanelName::PanelRoleList));
  EXPECT_THAT(Logins(), ElementsAre("r1"));

  AnswerRoles(-1, {});
  EXPECT_EQ(Open(), TextOf(1053));
}

TEST_F(PanelReadyGoTest, SaysWhyALoginIsRefused) {
  AnswerRoles(1, {});
  int logouts = 0;
  Service<WayOut>().logOut = [&](bool autoLogin) { logouts += !autoLogin; };
  const std::pair<int, int> cases[] = {{-1, 1056}, {-4, 1057}, {-5, 1058}, {0, 1056}};
  for (const auto& [ret, text] : cases) {
    AnswerLogin(ret);
    EXPECT_EQ(Open(), TextOf(text)) << ret;
    Pass(0.3);
    TestInput().Click("PanelAlert/BtnOK");
    EXPECT_EQ(std::exchange(logouts, 0), 1) << "it leads back to the login";
    Pass(0.3);
  }
  AnswerLogin(-3);
  EXPECT_EQ(Open(), TextOf(1051));
}

TEST_F(PanelReadyGoTest, WaitsWhileTheRoleIsBeingMade) {
  for (const int notYet : {-3, -2}) {
    const size_t before = Logins().size();
    AnswerLogin(notYet);
    Open(true);
    Pass(2.5);
    EXPECT_EQ(Logins().size(), before + 1);
    Pass(1);
    EXPECT_EQ(Logins().size(), before + 2);
  }
  PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelReadyGo);
  const size_t before = Logins().size();
  Pass(4);
  EXPECT_EQ(Logins().size(), before);
  EXPECT_EQ(TakeErrors().size(), 2u);  // the server contradicted itself
}

TEST_F(PanelReadyGoTest, WithoutARoleANewOneIsMade) {
  AnswerRoles(1, {});
  AnswerLogin(-2);
  EXPECT_EQ(Open(), "closed");
  EXPECT_THAT(Logins(), ElementsAre("any"));
  EXPECT_EQ(CurrentScene(), SceneType::SceneRegister);
}

TEST_F(PanelReadyGoTest, LoadsWhatFeaturesHaveAndThenEnters) {
  AnswerRoles(1, {"r1"});
  AnswerLogin(1);
  std::vector<std::string> loaded;
  std::function<void()> finishCards;
  Preload::Get().Set(PreloadStep::Cards, [&](Owner&, std::function<void()> finished) {
    loaded.push_back("cards");
    finishCards = std::move(finished);
    return Subscription();
  });
  Preload::Get().Set(PreloadStep::City, [&](Owner&, const std::function<void()>& finished) {
    loaded.push_back("city");
    finished();
    return Subscription();
  });
  EXPECT_EQ(Open(), TextOf(1063));
  Pass(1);
  EXPECT_THAT(loaded, ElementsAre("cards"));
  finishCards();
  Pass(1);
  EXPECT_THAT(loaded, ElementsAre("cards", "city"));
  EXPECT_EQ(CurrentScene(), SceneType::SceneHome);
  EXPECT_FALSE(PanelMgr::GetInstance().GetPanelExist(PanelName::PanelReadyGo));
  TakeErrors();  // dialogs of features that are not part of this test
}

TEST_F(PanelReadyGoTest, AStepWithoutAnAnswerLeadsBackToTheLogin) {
  AnswerRoles(1, {"r1"});
  AnswerLogin(1);
  Preload::Get().Set(PreloadStep::Bag,
                     [](Owner&, const std::function<void()>&) { return Subscription(); });
  Open();
  Pass(31);
  EXPECT_TRUE(PanelMgr::GetInstance().GetPanelExist(PanelName::PanelNetworkAnomaly));
  EXPECT_FALSE(SceneMgr::GetInstance().Current());
}

TEST_F(PanelReadyGoTest, OnlyAGrantedZoneLoginLeadsHere) {
  for (const int status : {0, 1}) {
    Respassportlogin_Pb reply;
    reply.set_msg("no");
    reply.set_status(status);
    reply.set_sess_id("s7");
    answers[Msg::Reqpassportlogin] = ReplyOf({{Msg::Respassportlogin, Encode(reply)}});
    game::Open(PanelName::PanelServerLogin,
               std::make_shared<const Server>(Server{.url = web.Address()}));
    Pass(0.2);
    TestInput().Click("PanelServerLogin/BtnLogin");
    Pass(0.2);
    EXPECT_EQ(PanelMgr::GetInstance().GetPanelExist(PanelName::PanelReadyGo), status == 1);
    EXPECT_EQ(AppData::Get().sess_id, status == 1 ? "s7" : "");
  }
}

}  // namespace
}  // namespace game

#include <gmock/gmock.h>

#include "app/Toolkit.h"
#include "app/start/AppData.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/host/RecordingHost.h"
#include "engine/widgets/text/Label.h"
#include "login/LoginScreens.h"
#include "support/TestWeb.h"
#include "support/UiTest.h"
#include "ui/common/CommonScreens.h"

namespace game {
namespace {

class PanelAppUpdateTest : public UiTest {
 protected:
  PanelAppUpdateTest() {
    PutWorldTables();
    AddCommonScreens(Screens::All());
    AddLoginScreens(Screens::All());
    AppData::Get().gmUrl = web.Address();
  }
  Ref<PanelBase> OpenWith(const std::string& notice, int status = 200) {
    answer = {.body = notice, .status = status};
    const Ref<PanelBase> panel = Open(PanelName::PanelAppUpdate);
    Settle();
    return panel;
  }
  static bool IsOpen(PanelName name) { return PanelMgr::GetInstance().GetPanelExist(name); }

  TestWeb::Reply answer;
  TestWeb web{[this](const TestWeb::Question&) { return answer; }};
};

TEST_F(PanelAppUpdateTest, AGoodVersionGoesOnToTheZones) {
  for (const char* nothing : {R"({"notice":{}})", R"({"notice":{"url":""}})", "[]", "", "<html>"}) {
    EXPECT_FALSE(OpenWith(nothing)) << nothing;
    EXPECT_TRUE(IsOpen(PanelName::PanelServerLogin)) << nothing;
    PanelMgr::GetInstance().DestroyPanel(PanelName::PanelServerLogin);
  }
}

TEST_F(PanelAppUpdateTest, WhoHasNoZoneReadsSo) {
  for (const int status : {200, 500}) {
    answer = {.body = "{}", .status = status};
    const Ref<PanelBase> zones = Open(PanelName::PanelServerLogin);
    Settle();
    EXPECT_EQ(zones->skin()->Find("ServerName")->Get<Label>()->Text(), TextOf(1111)) << status;
    PanelMgr::GetInstance().DestroyPanel(PanelName::PanelServerLogin);
  }
  EXPECT_EQ(TakeErrors().size(), 1u) << "the failed transfer";
}

TEST_F(PanelAppUpdateTest, MaintenanceIsAnnouncedWithALink) {
  auto made = std::make_unique<RecordingHost>();
  const RecordingHost& host = *made;
  Host::Use(std::move(made));
  answer = {.body = R"({"inner":1, "server":{"id":1,"name":"z","sname":"s","url":"u","status":2},
      "stop_notice":{"title":"t","content":"a","url":"http://a.example/","start_time":0,
      "stop_time":2147483647}})"};
  const Object& zones = *Open(PanelName::PanelServerLogin)->skin();
  Settle();
  EXPECT_TRUE(zones.Find("BtnLoginInner")->IsActive());
  EXPECT_EQ(zones.Find("Notice/Title")->Get<Label>()->Text(), "t");
  const Vector3 link = zones.Find("Notice/ScrollView/Content")->ToWorld({40, -75, 0});
  hand.Click(Vector2(Engine::Get().UiCamera().Get<Camera>()->ToScreen(link)));
  EXPECT_THAT(host.opened, testing::ElementsAre("http://a.example/"));
}

TEST_F(PanelAppUpdateTest, AnOldOneMayOrMustGo) {
  for (const bool forced : {false, true}) {
    const std::string must = forced ? "1" : "0";
    const auto panel =
        OpenWith(R"({"notice":{"url":"http://new","content":"a<br>b","is_must":)" + must + "}}");
    ASSERT_TRUE(panel);
    EXPECT_FALSE(IsOpen(PanelName::PanelServerLogin));
    const Object& notice = *panel->skin()->Find("Notice");
    EXPECT_EQ(notice.Find("ContentView/Label")->Get<Label>()->Text(), "a\nb");
    EXPECT_EQ(notice.Find("BtnNo")->IsActive(), !forced);
    EXPECT_EQ(notice.Find("BtnYes")->Position().x == 0, forced);
    PanelMgr::GetInstance().DestroyPanel(PanelName::PanelAppUpdate);
  }
}

TEST_F(PanelAppUpdateTest, WithoutAnAnswerThePlayerLogsInAgain) {
  EXPECT_TRUE(OpenWith("", 500));
  EXPECT_TRUE(IsOpen(PanelName::PanelNetworkAnomaly));
  EXPECT_FALSE(IsOpen(PanelName::PanelServerLogin));
}

}  // namespace
}  // namespace game

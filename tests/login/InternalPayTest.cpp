#include <gmock/gmock.h>

#include "app/Toolkit.h"
#include "app/start/AppData.h"
#include "engine/widgets/text/Label.h"
#include "login/LoginScreens.h"
#include "login/model/PayInfo.h"
#include "login/pay/LogicInternalPay.h"
#include "player/model/UserModel.h"
#include "support/TestWeb.h"
#include "support/UiTest.h"

namespace game {
namespace {

class InternalPayTest : public UiTest {
 protected:
  InternalPayTest() {
    PutWorldTables();
    AddLoginScreens(Screens::All());
    AppData::Get().gmUrl = AppData::Get().tlUrl = web.Address() + "pay";
    listener.On(Log::OnLine(), [this](const LogLine& line) { logged += line.text; });
  }
  void Click(PanelBase& panel, const char* button) {
    RunUntil([end = Time().RealTime() + 0.2] { return Time().RealTime() >= end; });
    PointerEvents::Of(*panel.skin()->Find(button)).onClick();
  }

  std::map<std::string, std::string> answers;  // by what is asked for
  TestWeb web{[this](const TestWeb::Question& question) -> TestWeb::Reply {
    for (const auto& [what, answer] : answers) {
      if ((question.path + question.body).find(what) != std::string::npos) return {.body = answer};
    }
    return {.body = "{}"};
  }};
  Owner listener;
  std::string logged;
};

TEST_F(InternalPayTest, IsOfferedToThosePackagesAndPlayersThatPayTheMakers) {
  struct Case {
    const char* answer;
    int vipExp;
    bool isOffered;
  };
  const Case cases[] = {{R"({"status":"1","pay_platform":"rumbo"})", 1, true},
                        {R"({"status":"1","pay_platform":"rumbo"})", 0, false},
                        {R"({"status":"1","pay_platform":"store"})", 1, false},
                        {R"({"status":"0","pay_platform":"rumbo"})", 1, false},
                        {"", 1, false}};
  for (const Case& one : cases) {
    answers["payplatform"] = one.answer;
    GetModel<UserModel>().vipExp = one.vipExp;
    GetLogic<LogicInternalPay>().ReqInternalPay();
    Settle();
    EXPECT_EQ(GetLogic<LogicInternalPay>().internalPay(), one.isOffered) << one.answer;
  }
}

TEST_F(InternalPayTest, OneServiceIsAskedAtATime) {
  answers["addOrder"] = R"({"msg":"0","order_id":"o1"})";
  answers["alipayapp"] = R"({"msg":"0","a_data":"prepared-secret"})";
  auto row = std::make_shared<PayInfo>();
  row->name = "元宝";
  row->price = 6;
  const Ref<PanelBase> panel = Open(PanelName::PanelInternalPay, "order", row);
  ASSERT_TRUE(panel);
  EXPECT_EQ(panel->skin()->Find("LabelName")->Get<Label>()->Text(), "元宝       6.00");
  web.Hold();
  Click(*panel, "BtnAlipay");
  Click(*panel, "BtnWeChat");
  Click(*panel, "BtnBack");
  EXPECT_TRUE(panel);
  web.Release();
  Settle();
  Settle();
  EXPECT_FALSE(panel);
  EXPECT_EQ(web.Asked().size(), 2u);
  EXPECT_EQ(logged.find("prepared-secret"), std::string::npos);
}

}  // namespace
}  // namespace game

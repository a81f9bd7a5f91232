#include "app/Toolkit.h"
#include "app/sound/SoundMgr.h"
#include "app/start/AppData.h"
#include "engine/widgets/text/Label.h"
#include "login/LoginScreens.h"
#include "login/model/PayInfo.h"
#include "login/model/SDKInterface.h"
#include "login/model/Vipinfo.h"
#include "login/pay/LogicPay.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/UserModel.h"
#include "support/InSources.h"
#include "support/ScreenTest.h"
#include "ui/SceneMgr.h"

namespace game {
namespace {

/// A channel that notes what it is told about payments.
struct NotingChannel final : SDKInterface {
  explicit NotingChannel(std::vector<std::string>& told) : told(told) {}
  void OnClickPayBtn(int id, const std::string& price) override {
    told.push_back(Format("buys {0} for {1}", id, price));
  }
  void OnGetPayOrderSuccess(const Reqgetorder_Pb& asked, const Resgetpayorder_Pb& order) override {
    told.push_back(Format("{0} is ordered as {1}", asked.id(), order.order_id()));
  }
  void OnTheFirstPay() override { told.push_back("the first time"); }
  std::vector<std::string>& told;
};

class PayTest : public ScreenTest {
 protected:
  PayTest() {
    AddLoginScreens(Screens::All());
    SDKInterface::Use(std::make_unique<NotingChannel>(told));
    AppData::Get().goodsBundleId = "desktop.three.kingdoms";
    user.vipLv = 0;
    GetLogic<LogicPay>();
  }

  static TestWeb::Reply State(int vipLevel, int vipExperience) {
    Resafterpay_Pb state;
    state.set_vip_lv(vipLevel);
    state.set_vip_exp(vipExperience);
    state.set_gold(77);
    state.set_coin(5);
    state.set_p_7_time(0);
    state.set_p_30_time(0);
    state.set_p_999_time(0);
    return ReplyOf({{Msg::Resafterpay_Pb, Encode(state)}});
  }
  int AskedTimes(int id) { return int(std::ranges::count(AskedIds(), id)); }

  void OpenPage(int page) {
    answers[Msg::Reqgetusepayprop_Pb] = ReplyOf({{Msg::Resgetusepayprop_Pb, Encode(Bought("2"))}});
    SwitchTo(SceneType::ScenePay, page);
    Pass(0.3);
  }
  static Resgetusepayprop_Pb Bought(const std::string& ids) {
    Resgetusepayprop_Pb bought;
    bought.set_use_id(ids);
    return bought;
  }
  Object& Skin() { return *SceneMgr::GetInstance().Current()->skin(); }
  std::string WordsOf(const std::string& path) { return Skin().Find(path)->Get<Label>()->Text(); }
  std::string TextOfItem(int id, const std::string& label) {
    const std::string items = "PanelContent/PayPanel/PanelScrollView/ItemGroup/";
    return WordsOf(items + Format("{0}/{1}/", (id - 1) / 2, id) + label);
  }

  std::vector<std::string> told;
  UserModel& user = GetModel<UserModel>();
};

TEST_F(PayTest, LevelsAndWhatTheyNeed) {
  EXPECT_EQ(VipInfoList::GetVipMin(), 0);
  EXPECT_EQ(VipInfoList::GetVipMax(), 5);
  EXPECT_EQ(VipInfoList::GetVipOnceMoney(0), 0);
  EXPECT_EQ(VipInfoList::GetVipOnceMoney(3), 60 + VipInfoList::GetVipInfoById(2)->need_money);
  AppData::Get().goodsBundleId = "another";
  EXPECT_TRUE(PayInfoList::GetPayInfoList().empty());
  EXPECT_TRUE(PayInfoList::GetPayInfoById(1));
}

TEST_F(PayTest, APaymentIsOrderedAndTakenOverWhenItHasArrived) {
  Resgetpayorder_Pb order;
  order.set_order_id("o1");
  answers[Msg::Reqgetpayorder_Pb] = ReplyOf({{Msg::Resgetpayorder_Pb, Encode(order)}});
  GetLogic<LogicPay>().ReqPay(2);
  StepUntilQuiet();
  EXPECT_EQ(GetLogic<LogicPay>().payString, "1|2");

  answers[Msg::Reqafterpay_Pb] = State(0, 0);  // it has not arrived yet
  GetLogic<LogicPay>().StartReceivePay();
  Pass(7);
  EXPECT_EQ(AskedTimes(Msg::Reqafterpay_Pb), 2);
  answers[Msg::Reqafterpay_Pb] = State(1, 60);
  Pass(7);
  EXPECT_EQ(AskedTimes(Msg::Reqafterpay_Pb), 3) << "it has, so nobody asks any more";
  EXPECT_EQ(user.vipLv, 1);
  EXPECT_EQ(user.gold, 77);
  EXPECT_EQ(told,
            std::vector<std::string>({"buys 2 for 30", "2 is ordered as o1", "the first time"}));
}

TEST_F(PayTest, NobodyAsksForEver) {
  answers[Msg::Reqafterpay_Pb] = State(0, 0);
  GetLogic<LogicPay>().StartReceivePay();
  Pass(90);
  EXPECT_EQ(AskedTimes(Msg::Reqafterpay_Pb), 22);
}

TEST_F(PayTest, WhoHasTheCardForGoodNeedsNoOther) {
  user.privilege_999_time = 1;
  GetLogic<LogicPay>().ReqPay(3);
  StepUntilQuiet();
  EXPECT_EQ(AskedTimes(Msg::Reqgetpayorder_Pb), 0);
  EXPECT_TRUE(told.empty());
}

TEST_F(PayTest, AnItemSaysWhatIsSpecialAboutIt) {
  user.privilege_30_time = int(ServerNow().value) + 48 * 3600 + 5;  // the server is a little ahead
  OpenPage(1);
  EXPECT_EQ(TextOfItem(1, "content"), TextOf(2124, 60));
  EXPECT_EQ(TextOfItem(1, "statusLab"), TextOf(2123)) << "not bought before";
  EXPECT_EQ(TextOfItem(2, "statusLab"), TextOf(2126)) << "bought, so its own badge shows";
  EXPECT_TRUE(TextOfItem(4, "content").ends_with("[-]" + TextOf(2127, 2)));
}

TEST_F(PayTest, TheHeadShowsTheWayToTheNextLevel) {
  struct Case {
    int level, experience;
    const char *next, *left, *progress;
  };
  for (const Case& one : {Case{0, 20, "1", "40", "20/60"}, Case{5, 6000, "5", "0", "6000/5000"}}) {
    user.vipLv = one.level;
    user.vipExp = one.experience;
    OpenPage(0);
    EXPECT_EQ(WordsOf("PanelMain/Need/nextVip"), one.next);
    EXPECT_EQ(WordsOf("PanelMain/Need/Labelpay"), one.left);
    EXPECT_EQ(WordsOf("PanelMain/proprt"), one.progress);
    SceneMgr::GetInstance().Reset();
  }
}

TEST_F(PayTest, TheLevelsEndWithTheFirstAndTheLast) {
  OpenPage(0);
  const auto turn = [this](const char* button) {
    hand.Click(button);
    Pass(0.2);
    return WordsOf("PanelContent/VipPanel/selectVip1");
  };
  EXPECT_EQ(turn("BtnPre"), "1");
  for (const char* level : {"2", "3", "4", "5", "5"}) EXPECT_EQ(turn("BtnNext"), level);
}

TEST_F(PayTest, ThePayPageIsFilledAlsoWhenItsAnswerCameWhileItWasHidden) {
  answers[Msg::Reqgetusepayprop_Pb] = ReplyOf({{Msg::Resgetusepayprop_Pb, Encode(Bought("2"))}});
  SwitchTo(SceneType::ScenePay, 1);
  SceneMgr::GetInstance().Current()->Click(*Skin().Find("PanelContent/PayPanel/BtnPrivilege"));
  Pass(0.3);
  hand.Click("BtnPay");
  Pass(0.3);
  EXPECT_EQ(TextOfItem(1, "statusLab"), TextOf(2123));
  EXPECT_EQ(Service<SoundMgr>().CurrMusicName(), "scene_02home_music");
}

TEST_F(PayTest, ALevelWithoutItsGoodsSellsNotThoseOfTheLevelBefore) {
  const std::string table = Files::Read(InSources("world/tables/DB/vip_info.xml")).value();
  const std::filesystem::path tables = folder + "/tables";
  std::filesystem::copy(InSources("world/tables"), tables,
                        std::filesystem::copy_options::recursive);
  ASSERT_TRUE(Files::Write(tables / "DB/vip_info.xml",
                           std::string(table).replace(table.find(">102<"), 5, ">999999<")));
  ASSERT_TRUE(Bundle::PackAll(tables, Folders::Bundles()));
  Resshoppropinfo_Pb stock;
  stock.set_max_num(1);
  answers[Msg::Reqshoppropinfo] = ReplyOf({{Msg::Resshoppropinfo, Encode(stock)}});
  OpenPage(0);
  hand.Click("BtnNext");
  Pass(0.2);
  EXPECT_THROW(hand.Click("EveryDayReward/BtnGo"), engine::CannotTouch);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
}  // namespace game

/*
 * Checks what LogicUser makes of the player's data: the first load, new levels and the features
 * they open, and the requests that time, experience or midnight set off. Push sends an experience
 * request whose answer carries the message under test, so the data goes from the server through
 * the logic into UserModel. Tests also change UserModel directly, and the logic reacts to that as
 * well. Announced takes the place of the dialogs and notes their arguments. Tables, dialogs and
 * clock are set up before the constructor asks for LogicUser.
 */
#include "app/session/Session.h"
#include "app/start/AppData.h"
#include "app/time/TimeMgr.h"
#include "net/ServerTest.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "player/LogicUser.h"
#include "player/LogicWarehouse.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "ui/PanelMgr.h"

namespace game {
namespace {

using namespace ProtocolBuf;

/// Stands for a dialog of the player and tells what it was opened with.
template <PanelName name>
struct Announced final : PanelBase {
  static constexpr DialogSpec spec{.panelSign = name, .showStyle = Nomal, .maskStyle = None};
  // Each dialog name has its own list, being its own instance of the template. The list outlives a
  // test, so the constructor of the fixture clears it.
  static inline std::vector<std::string> shown;
  void OnSetArgs(const Args& args) override {
    if constexpr (name == PanelName::PanelUnlockTips) {
      shown.push_back(args.Value<const UnlockInfo*>(0)->name);
    } else {
      shown.push_back(Format("{0}>{1}", args.Int(0), args.Int(1)));
    }
  }
};
using LevelUp = Announced<PanelName::PanelLevelUp>;
using Unlocked = Announced<PanelName::PanelUnlockTips>;
using Shown = std::vector<std::string>;

class LogicUserTest : public ServerTest {
 protected:
  LogicUserTest() {
    std::string levels;
    for (int lv = 1; lv <= 10; ++lv) {
      levels += Format(
          "<row><lv>{0}</lv><need_exp>100</need_exp><max_action>50</max_action><g_s_num>60"
          "</g_s_num><friend_num>20</friend_num><get_action>10</get_action></row>",
          lv);
    }
    PutBundle(
        "DB",
        {{"user_lv.xml", "<t>" + levels + "</t>"},
         {"config.xml", R"(<t>
      <row><name>add_action_interval</name><value>90</value></row>
      <row><name>day_action_info</name><value>0</value></row>
      <row><name>errand_refresh_hour</name><value>0</value></row>
      <row><name>add_skill_point_interval</name><value>0</value></row>
      <row><name>skill_point_upper_limit</name><value>20</value></row></t>)"},
         {"new_equip_forge.xml",
          R"(<t><row><id>7</id><pos>1</pos><profession>3</profession><lv>4</lv><eft/><need_prop>0</need_prop>
      <reset_back>0</reset_back><next_id>0</next_id></row></t>)"}});
    // The rows are cases: six, eight and later open by level, "no picture" has a level but no pic
    // and is not announced, and guided waits for a guide instead of a level.
    PutBundle("ClientDB", {{"unlock.xml", R"(<t>
      <unlock id="1" name="six" unlockLv="6" pic="a"/><unlock id="2" name="eight" unlockLv="8" pic="b"/>
      <unlock id="3" name="no picture" unlockLv="7"/><unlock id="4" name="later" unlockLv="9" pic="c"/>
      <unlock id="5" name="guided" unlockGuide="4" pic="d"/></t>)"}});
    Screens::All().Add<LevelUp, Unlocked>();
    LevelUp::shown.clear();
    Unlocked::shown.clear();
    Service<TimeMgr>().SetServerTime(0);
    answers[Msg::Reqgetwonderfulactivityhints_Pb] =
        ReplyOf({{Msg::Resgetwonderfulactivityhints_Pb, ""}});
    GetLogic<LogicUser>();
  }

  /// What the next answer to an experience request brings.
  template <class Message>
  void Push(int id, const Message& message) {
    // The answer may hold a message other than the one the request is named for; its id decides
    // how it is read.
    answers[Msg::Requseraction_Pb] = ReplyOf({{id, Encode(message)}});
    GetLogic<LogicUser>().ReqAction();
    StepUntilQuiet();
  }
  static Resusermain_Pb Main(int lv, int gold) {
    Resusermain_Pb main;
    Complete(main);
    main.set_lv(lv);
    main.set_gold(gold);
    main.set_exp(50);
    main.set_guide_id(1);
    return main;
  }
  /// Gives every required field a value.
  static void Complete(Message& message) {
    const auto* reflection = message.GetReflection();
    const auto* type = message.GetDescriptor();
    // Covers strings and 32-bit integers. Protobuf ends the program when SetInt32 meets a field of
    // another type, so a required field of a new type needs its own branch here.
    for (int i = 0; i < type->field_count(); ++i) {
      const auto* field = type->field(i);
      if (!field->is_required()) continue;
      if (field->cpp_type() == field->CPPTYPE_STRING) {
        reflection->SetString(&message, field, "");
      } else {
        reflection->SetInt32(&message, field, 0);
      }
    }
  }

  UserModel& user = GetModel<UserModel>();
};

TEST_F(LogicUserTest, TheFirstLoadFillsThePlayerAndCelebratesNothing) {
  int finished = 0;
  Owner login;
  login.On(GetLogic<LogicUser>().OnReqUserMainFinish, [&] { ++finished; });
  Resusermain_Pb main = Main(9, 300);
  // The last part has no colon and is skipped; the two before it are kept.
  main.set_explore_end_time("1:500|2:600|broken");
  main.set_goddess_hints(1);
  answers[Msg::Requsermain_Pb] = ReplyOf({{Msg::Resusermain_Pb, Encode(main)}});
  GetLogic<LogicUser>().ReqUserMain();
  StepUntilQuiet();
  game.Step(1);

  EXPECT_EQ(finished, 1);
  EXPECT_EQ(user.gold, 300);
  EXPECT_EQ(user.exp, 50);
  EXPECT_EQ(user.headQuality, 1);
  EXPECT_EQ(user.dicExploreTime.Get(), (std::map<int, int>{{1, 500}, {2, 600}}));
  EXPECT_TRUE(GetModel<UserHintModel>()[hintGoddess]);
  // The load takes the player to level 9, past the levels of six and eight, yet nothing is
  // announced, since a first load is no rise in level.
  EXPECT_EQ(LevelUp::shown, Shown());
  EXPECT_EQ(Unlocked::shown, Shown());
}

TEST_F(LogicUserTest, ALoginWithoutThePlayersDataDoesNotGoOn) {
  int finished = 0;
  Owner login;
  login.On(GetLogic<LogicUser>().OnReqUserMainFinish, [&] { ++finished; });
  // No answer is laid out, so the server sends an empty reply. That has to end in one logged error
  // and not in the finish event.
  GetLogic<LogicUser>().ReqUserMain();
  StepUntilQuiet();
  EXPECT_EQ(finished, 0);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(LogicUserTest, ANewLevelIsCelebratedWithWhatItOpens) {
  Push(Msg::Resusermain_Pb, Main(5, 0));
  std::vector<bool> announced;
  Owner home;
  home.On(GetLogic<LogicUser>().onAnnounced, [&](bool opened) { announced.push_back(opened); });
  Resuserexp_Pb level;
  level.set_lv(8);
  level.set_exp(3);
  Push(Msg::Resuserexp_Pb, level);
  // Between 5 and 8 the levels 6 and 8 open something, and the higher one comes first. The level
  // dialog is looked for after another 22 steps of 0.025, 0.55 in all.
  EXPECT_EQ(Unlocked::shown, Shown({"eight", "six"}));
  EXPECT_EQ(announced, std::vector({true}));
  game.Step(0.025, 22);
  EXPECT_EQ(LevelUp::shown, Shown({"5>8"}));
  EXPECT_EQ(user.exp, 3);
}

TEST_F(LogicUserTest, AGuideThatIsDoneOpensItsFeature) {
  Push(Msg::Resusermain_Pb, Main(5, 0));
  // Reaching guide 4 is not enough; it is done when the number moves on to 5.
  user.guideId = 4;
  EXPECT_EQ(Unlocked::shown, Shown());
  user.guideId = 5;
  EXPECT_EQ(Unlocked::shown, Shown({"guided"}));
}

TEST_F(LogicUserTest, MuchExperienceAsksForTheLevel) {
  Push(Msg::Resusermain_Pb, Main(5, 0));
  const size_t asked = web.Asked().size();
  // Both values are above the need_exp of 100, and no frame lies between them, so a single request
  // follows.
  user.exp = 110;
  user.exp = 111;
  StepUntilQuiet();
  ASSERT_EQ(web.Asked().size(), asked + 1);
  EXPECT_EQ(AskedIds().back(), 367);
}

TEST_F(LogicUserTest, StaminaIsAskedForWhenItHasGrown) {
  Push(Msg::Resusermain_Pb, Main(5, 0));
  const auto asks = [this] { return std::ranges::count(AskedIds(), 39); };
  const auto asked = asks();
  // Four steps take the clock from 119 to 123, beyond the interval of 90, and stamina is asked for
  // once. The second time action stands at 50, the max_action of the level, and nothing is asked.
  Service<TimeMgr>().SetServerTime(119);
  game.Step(1, 4);
  StepUntilQuiet();
  EXPECT_EQ(asks(), asked + 1);

  user.action = 50;
  Service<TimeMgr>().SetServerTime(179);
  game.Step(1, 4);
  StepUntilQuiet();
  EXPECT_EQ(asks(), asked + 1);
}

TEST_F(LogicUserTest, MidnightRenewsTheLoginAndLoadsTheDay) {
  Push(Msg::Resusermain_Pb, Main(5, 0));
  Reslogin_Pb login;
  login.set_ret(1);
  login.set_uid("u");
  login.set_verfiy("new day");
  login.set_server_time(0);
  answers[Msg::Reqlogin_Pb] = ReplyOf({{Msg::Reslogin_Pb, Encode(login)}});
  answers[Msg::Requsermain_Pb] = ReplyOf({{Msg::Resusermain_Pb, Encode(Main(5, 77))}});
  constexpr int kMidnight = 16 * 3600;  // of the server's zone
  Owner feature;
  int days = 0, errands = 0;
  feature.On(GetLogic<LogicUser>().onNewDay, [&] { ++days; });
  feature.On(GetLogic<LogicUser>().onErrandHour, [&] { ++errands; });
  Service<TimeMgr>().SetServerTime(kMidnight - 1);
  game.Step(1, 3);
  StepUntilQuiet();
  StepUntilQuiet();
  EXPECT_EQ(AppData::Get().verfy, "new day");
  EXPECT_EQ(user.gold, 77);
  // The errand hour is 0 in the table and so falls on the same midnight, but its event is held
  // back and comes within the next 60 steps.
  EXPECT_EQ(std::pair(days, errands), std::pair(1, 0));
  game.Step(1, 60);
  EXPECT_EQ(errands, 1);

  login.set_verfiy("");
  answers[Msg::Reqlogin_Pb] = ReplyOf({{Msg::Reslogin_Pb, Encode(login)}});
  const size_t asked = web.Asked().size();
  Service<TimeMgr>().SetServerTime(kMidnight + 86400 - 1);
  game.Step(1, 3);
  StepUntilQuiet();
  // Shows that something was asked at all; otherwise the unchanged value below would prove
  // nothing.
  EXPECT_GT(web.Asked().size(), asked);
  EXPECT_EQ(AppData::Get().verfy, "new day") << "the login was refused";
}

TEST_F(LogicUserTest, TheForgeIsReadFromItsRows) {
  Resgetuserforge_Pb forge;
  // The table knows forge id 7 alone, with level 4; 99 is in no row and counts for nothing. Hand
  // gets 7 from the second record and Other has it in both, so they are at 4, while Head stays at
  // 0.
  for (const int hand : {99, 7}) {
    Forgeitem& item = *forge.add_forgeitem();
    item.set_forge_1(hand);
    item.set_forge_2(99);
    item.set_forge_3(99);
    item.set_forge_4(7);
  }
  Push(Msg::Resgetuserforge, forge);
  EXPECT_EQ(user.ForgeLv(3, ForgePart::Hand), 4);
  EXPECT_EQ(user.ForgeLv(3, ForgePart::Head), 0);
  EXPECT_EQ(user.ForgeLv(3, ForgePart::Other), 4);
}

TEST_F(LogicUserTest, ACompleteBagIsToldOfBeforeTheEndOfTheChange) {
  std::vector<std::string> news;
  Owner screen;
  auto& bag = GetModel<PropWarehouseModel>();
  // Both listeners write into one list, which shows their order and that the record is already in
  // the bag at the first event.
  screen.On(GetLogic<LogicWarehouse>().onRefreshPropWarehouseFinish,
            [&] { news.push_back(Format("complete with {0}", bag.GetPropList().size())); });
  screen.On(bag.UpdateFinish, [&] { news.push_back("finished"); });
  Resupstorageitem_Pb items;
  items.set_is_new(1);
  items.add_storageitem()->set_id(1);
  answers[Msg::Requpstorageitem_Pb] = ReplyOf({{Msg::Resupstorageitem_Pb, Encode(items)}});
  GetLogic<LogicWarehouse>().RefreshPropWarehouse();
  StepUntilQuiet();
  EXPECT_EQ(news, Shown({"complete with 1", "finished"}));
}

TEST_F(LogicUserTest, AHugeLevelOpensEverythingAndTakesNoTime) {
  user.guideId = 1;
  user.lv = 7;
  // The rise goes far beyond the ten levels of the table, so counting up level by level would take
  // very long. six is missing because level 7 was already past it.
  user.lv = INT_MAX;
  EXPECT_EQ(Unlocked::shown, (Shown{"later", "eight"}));
}

}  // namespace
}  // namespace game

/*
 * Opens the screens of the country war at chosen moments of the server's clock, against answers
 * prepared in advance, and checks what is shown as one stage gives way to the next. The clock and
 * the answers have to be set before a screen opens, because it asks and draws at once. The second
 * half drives a single ItemSoldier without any screen, through its road, its fights and its
 * callbacks. Waiting times lie a little beside the exact moment, so that a frame more or less does
 * not matter.
 */
#include <gmock/gmock.h>

#include "app/start/AppData.h"
#include "app/time/TimeMgr.h"
#include "features/country_war/live/ItemSoldier.h"
#include "features/country_war/live/LiveDialogs.h"
#include "features/country_war/live/SceneCampWar.h"
#include "features/country_war/lobby/SceneCampWarInfo.h"
#include "features/country_war/signup/SceneCWIntegral.h"
#include "features/country_war/signup/SlotDialogs.h"
#include "features/social/model/ChatModel.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"
#include "ui/tips/TipsView.h"

namespace game {
namespace {

using testing::HasSubstr;

/// What the local world never brings about: an hour between the sign-up and the war, and a week
/// without any before it.
class CountryWarScreensTest : public ScreenTest {
 protected:
  CountryWarScreensTest() {
    Screens::All()
        .Add<SceneCampWarInfo, PanelCampHistroy, SceneCWIntegral, PanelCWIntegralAdd, SceneCampWar,
             PanelCWBuff, PanelCWResult>();
    // The tables are copied to the test's own folder, so the stage table can be replaced without
    // touching the sources. Packing has to come last, or the bundles would hold the old table.
    const std::string tables = folder + "/tables";
    std::filesystem::copy(InSources("world/tables"), tables,
                          std::filesystem::copy_options::recursive);
    // A time is written as weekday and hour, from and to. Stage 3 runs on Monday from 4 to 5 and
    // stage 4 from Monday at 6 to Wednesday at 4, which leaves the hour from 5 to 6 without a
    // stage.
    EXPECT_TRUE(Files::Write(tables + "/DB/country_war_status.xml", R"(<table>
        <row><id>3</id><name>a</name><time>1:4|1:5</time><desc>a</desc></row>
        <row><id>4</id><name>b</name><time>1:6|3:4</time><desc>b</desc></row></table>)"));
    EXPECT_TRUE(Bundle::PackAll(tables, Folders::Bundles()));
    GetModel<UserModel>().country = 1;
    AppData::Get().uid = "7";
  }

  static void SetMonday(int hour, int minute, int second) {
    // Midnight at the start of a Monday in the zone UTC+8. An hour passed to SetMonday is
    // therefore the hour written in the table.
    constexpr int kMonday = 1'600'617'600;
    Service<TimeMgr>().SetServerTime(kMonday + hour * 3600 + minute * 60 + second);
  }
  // A request and its reply have different message ids: the first is what the screen sends, the
  // second tells it how to read the answer. Replies may lack required fields, hence the partial
  // serialization.
  void Answer(int request, int id, const google::protobuf::Message& reply) {
    answers[request] = ReplyOf({{id, reply.SerializePartialAsString()}});
  }
  /// The lobby hears of five feats, and of a roster with one lord.
  void AnswerTheLobby(const std::string& lord) {
    Rescwgetinfo_Pb info;
    info.set_feat(5);
    info.set_post(0);
    Rescwgetcanuser_Pb roster;
    Cwcuser& user = *roster.add_cwcuser();
    user.set_uid(lord);
    user.set_name("a");
    user.set_country(1);
    user.set_lv(30);
    user.set_score(1);
    user.set_is_war(1);
    Answer(Msg::Reqcwgetinfo_Pb, Msg::Rescwgetinfo_Pb, info);
    Answer(Msg::Reqcwgetcanuser_Pb, Msg::Rescwgetcanuser_Pb, roster);
  }
};

TEST_F(CountryWarScreensTest, TheLobbyClosesItsDoorBetweenTheSignUpAndTheWar) {
  AnswerTheLobby("7");
  // Three seconds before the sign-up ends, so waiting five seconds crosses the border without
  // another jump of the clock.
  SetMonday(4, 59, 57);
  const Object& lobby = OpenScreen(SceneType::SceneCampWarInfo);
  const auto isOpen = [&] { return lobby.Find("GroupDown/BtnEnter")->Get<TapBox>()->IsEnabled(); };
  Pass(0.2);
  // The last digit is left open, since it depends on the number of frames that have passed.
  EXPECT_THAT(WordsOf(lobby, "GroupDown/lblTip"), HasSubstr("距报名截止 00:00:0"));
  EXPECT_TRUE(isOpen());
  Pass(5);
  // About two seconds after five, the countdown aims at the war at six, and the door is shut until
  // then.
  EXPECT_THAT(WordsOf(lobby, "GroupDown/lblTip"), HasSubstr("距开战 00:59:5"));
  EXPECT_FALSE(isOpen());
  SetMonday(6, 0, 0);
  Pass(3);
  EXPECT_THAT(WordsOf(lobby, "GroupDown/lblTip"), HasSubstr("战场已开"));
  EXPECT_TRUE(isOpen());
  // The opening and the two changes of stage account for one question each. A higher count would
  // mean that the lobby asks again while nothing has changed.
  EXPECT_EQ(std::ranges::count(AskedIds(), int(Msg::Reqcwgetinfo_Pb)), 3);
}

TEST_F(CountryWarScreensTest, OnlyThoseOnTheRosterAreLetIn) {
  // The roster names 8 while the player is 7, so the door is hidden even though the stage would
  // allow entry.
  AnswerTheLobby("8");
  SetMonday(4, 30, 0);
  const Object& lobby = OpenScreen(SceneType::SceneCampWarInfo);
  Pass(0.2);
  EXPECT_EQ(WordsOf(lobby, "GroupDown/lblAddNo"), "主公不在参战名单上");
  EXPECT_FALSE(lobby.Find("GroupDown/BtnEnter")->IsActive());
  // There is a second way in besides the hidden button. It must refuse as well, and with exactly
  // one message.
  Click("BtnKill1");
  const auto toasts = game.UiRoot().Below<TipsView>();
  ASSERT_EQ(toasts.size(), 1u);
  EXPECT_EQ(WordsOf(toasts[0]->GetObject(), "TipsView/Label"), "现在不能进入战场");
}

TEST_F(CountryWarScreensTest, NoSlotIsJoinedBetweenTheSignUpAndTheWar) {
  // He has joined slot 1, so the click on slot 2 below is about a slot that is not his yet.
  Rescwgetaddgames_Pb joined;
  joined.set_add_game(1);
  Answer(Msg::Reqcwgetaddgames_Pb, Msg::Rescwgetaddgames_Pb, joined);
  SetMonday(4, 59, 57);
  const Object& slots = OpenScreen(SceneType::SceneCWIntegral, Args(3));
  EXPECT_EQ(WordsOf(slots, "PanelContent/curStage"), "报名");
  Pass(5);
  EXPECT_EQ(WordsOf(slots, "PanelContent/curStage"), "备战");
  EXPECT_THAT(WordsOf(slots, "PanelContent/AddStatus/LabelTips"), HasSubstr("距开战 00:59:5"));
  // In the hour between the stages the click must not bring up the dialog for joining.
  Click("Slot_2");
  EXPECT_FALSE(IsOpen(PanelName::PanelCWIntegralAdd));
  SetMonday(6, 0, 0);
  Pass(3);
  EXPECT_TRUE(slots.Find("PanelContent/FightStatus")->IsActive());
  // Two changes of stage have passed, and still the theatre was asked for a single time.
  EXPECT_EQ(std::ranges::count(AskedIds(), int(Msg::Reqcwgettheater_Pb)), 1);
}

TEST_F(CountryWarScreensTest, TheLastFiveMinutesOfTheStageAreCountedDown) {
  // The stage ends at 5:00, two minutes away and so inside the last five. The countdown has
  // already dropped to 1:59 when the screen has opened.
  SetMonday(4, 58, 0);
  const Object& war = OpenScreen(SceneType::SceneCampWar, Args(1, 1));
  EXPECT_TRUE(war.Find("SceneUI/OverTip")->IsActive());
  EXPECT_EQ(WordsOf(war, "SceneUI/OverTip"), "距结束 00:01:59");
  // With the stage over there is nothing left to count, and the tip has to go rather than stop at
  // zero or turn negative.
  SetMonday(5, 0, 0);
  Pass(1.5);
  EXPECT_FALSE(war.Find("SceneUI/OverTip")->IsActive());
}

TEST_F(CountryWarScreensTest, AnEmptyHistorySaysSo) {
  // The reply arrives but holds no entries. The panel must then show its text for an empty list
  // among its labels.
  Answer(Msg::Reqcwgetranklog_Pb, Msg::Rescwgetranklog_Pb, Rescwgetranklog_Pb());
  std::vector<std::string> words;
  for (const Ref<Label>& label : OpenScreen(PanelName::PanelCampHistroy).Below<Label>()) {
    words.push_back(label->Text());
  }
  EXPECT_THAT(words, testing::Contains(Text(TextId{3112})));
}

TEST_F(CountryWarScreensTest, ADialogOfTheWarEndsWithIt) {
  SetMonday(6, 0, 0);
  OpenScreen(SceneType::SceneCampWar, Args(1, 1));
  OpenScreen(PanelName::PanelCWBuff);
  ChatData end;
  end.data = "gameover|1:1:5|3:3:0";
  // The end is raised on the model directly, as if the line had already been read from the chat.
  // The buff dialog is still open at that point.
  GetModel<ChatModel>().OnRecieveCountryWar.Raise(end);
  Pass(0.4);
  // Closing the result leads back to the lobby, and the buff dialog must not survive the change of
  // scene.
  Click("Btn_Click");
  EXPECT_EQ(SceneMgr::GetInstance().Current()->type(), SceneType::SceneCampWarInfo);
  EXPECT_FALSE(IsOpen(PanelName::PanelCWBuff));
}

/// A road from 0 to a tower at 10, walked in 20 seconds, and on to a home at 16 in 30 more.
class ItemSoldierTest : public EngineTest {
 protected:
  // Puts a soldier on the road who set out the given number of seconds ago. His label and callback
  // are in place before InitState, which works out his state from the times given to InitParam.
  ItemSoldier& SetOut(int elapsed, bool hasTower, int secondsLeft = 0) {
    auto& soldier = Object::Make("Soldier").Attach<ItemSoldier>();
    soldier.topTran = Object::Make("Top");
    soldier.topTran->SetActive(false);
    Object::Make("fight", *soldier.topTran);
    soldier.runBack = [this] { ++arrivals; };
    soldier.InitParam({.target = {10, 0, 0}, .end = {16, 0, 0}},
                      {.move_to_small_time = 20, .move_to_big_time = 50, .npc_can_atk_time = 6},
                      elapsed, secondsLeft);
    soldier.InitState(hasTower);
    return soldier;
  }
  void Pass(double seconds) {
    // The condition is never met, so this simply lets the given time run.
    RunUntil([] { return false; }, seconds);
  }

  int arrivals = 0;
};

TEST_F(ItemSoldierTest, HeIsPlacedByTheTimeSinceHeSetOut) {
  using enum ItemSoldier::State;
  // He walks 0.5 a second and starts half a step ahead: after 8 seconds he is at 0.5 + 8 * 0.5 =
  // 4.5, and a negative time counts as 0. At the tower and at home his place varies, hence the
  // ranges. After 80 seconds he still waits at a tower that stands, while with the tower gone 35
  // seconds put him straight at home.
  const std::tuple<int, bool, ItemSoldier::State, float, float> cases[] = {
      {-5, true, ToTower, 0.5f, 0.5f},
      {8, true, ToTower, 4.5f, 4.5f},
      {20, true, AtTower, 8.6f, 10},
      {35, false, AtHome, 14.2f, 16},
      {80, true, AtTower, 8.6f, 10}};
  for (const auto& [elapsed, hasTower, state, nearest, farthest] : cases) {
    const ItemSoldier& soldier = SetOut(elapsed, hasTower);
    EXPECT_EQ(soldier.mState, state) << elapsed;
    EXPECT_GE(soldier.GetObject().Position().x, nearest) << elapsed;
    EXPECT_LE(soldier.GetObject().Position().x, farthest) << elapsed;
  }
}

TEST_F(ItemSoldierTest, HeGetsHisLabelOnTheWayAndGoesOnFromAFallenTower) {
  ItemSoldier& soldier = SetOut(0, true);
  // The label appears after 6 seconds (npc_can_atk_time), so it is missing at 5 and there at 7.
  Pass(5);
  EXPECT_FALSE(soldier.topTran->IsActive());
  Pass(2);
  EXPECT_TRUE(soldier.topTran->IsActive());
  // 20.5 seconds have now passed, just over the 20 to the tower.
  Pass(13.5);
  EXPECT_EQ(soldier.mState, ItemSoldier::AtTower);
  // The remaining road takes 30 seconds from the moment the tower falls: at 29 he is still
  // walking, at 30.5 he has arrived. The callback ran at both stops.
  soldier.TargetDisActive();
  Pass(29);
  EXPECT_EQ(soldier.mState, ItemSoldier::ToHome);
  Pass(1.5);
  EXPECT_EQ(soldier.mState, ItemSoldier::AtHome);
  EXPECT_EQ(arrivals, 2);
}

TEST_F(ItemSoldierTest, AfterThePlayersFightHeAttacksAtOnceAndStays) {
  ItemSoldier& soldier = SetOut(2, true);
  Pass(1);
  // After 3 seconds he would be near 2, but the fight moves him to the far end at once. He then
  // stands still, and this does not count as an arrival.
  soldier.FightBack(false);
  const float x = soldier.GetObject().Position().x;
  EXPECT_GT(x, 14);
  Pass(20);
  EXPECT_EQ(soldier.GetObject().Position().x, x);
  EXPECT_EQ(arrivals, 0);
}

TEST_F(ItemSoldierTest, HisCallbacksMayDestroyHim) {
  // The walker is a second short of the tower, and the boss has 3 seconds left. Each callback
  // destroys the object whose component is running it, so the component must not touch itself
  // afterwards. A Ref turns false once its target is gone.
  const Ref<ItemSoldier> walker = SetOut(19, true), boss = SetOut(30, true, 3);
  walker->runBack = [&] { walker->GetObject().Destroy(); };
  boss->delBack = [&] { boss->GetObject().Destroy(); };
  Pass(2.5);
  EXPECT_FALSE(walker);
  EXPECT_TRUE(boss);
  Pass(1);
  EXPECT_FALSE(boss);
}

TEST_F(ItemSoldierTest, AFightMarkIsNotProlonged) {
  ItemSoldier& soldier = SetOut(20, true);
  soldier.SetFightEffect(3);
  Pass(2);
  // The second call comes while the mark is showing and is ignored. After 3.5 seconds the mark is
  // gone, as the first call wanted, not after 32.
  soldier.SetFightEffect(30);
  EXPECT_TRUE(soldier.topTran->Find("fight")->IsActive());
  Pass(1.5);
  EXPECT_FALSE(soldier.topTran->Find("fight")->IsActive());
}

}  // namespace
}  // namespace game

/*
 * Checks the bar at the top of a screen, then the floating numbers, heads and cards that screens
 * share. The fixture fills the player's model before a bar exists, so a new bar starts with those
 * values and has nothing to count. The tests then assign to the model and the bar follows by
 * itself, partly at once and partly frame by frame. Words and Changes read from the bar, so a test
 * has to create it first.
 */
#include "app/session/Session.h"
#include "engine/skins/Skin.h"
#include "engine/widgets/Panel.h"
#include "player/model/UserModel.h"
#include "support/UiTest.h"
#include "ui/common/CommonScreens.h"
#include "ui/common/LogicCommon.h"
#include "ui/tips/NumberTips.h"

namespace game {
namespace {

/// A player of level 30 and the pieces that all screens share.
class TopBarTest : public UiTest {
 protected:
  TopBarTest() {
    AddCommonScreens(Screens::All());
    PutWorldTables();
    user.lv = 30;
    user.action = 20;
    user.coin = 100;
    user.gold = 500;
  }

  Object& Place() {
    Object& place = Object::Make("Place", game.UiRoot());
    // Gives the widgets made under this object a panel above them.
    place.Attach<engine::Panel>();
    return place;
  }
  std::string Words(const char* path) {
    // Hidden labels are searched as well, so the words can be read while the bar is switched off.
    return bar->GetObject().Find(path)->FirstBelow<Label>(Sweep::All)->Text();
  }
  /// What floats away below the purses just now.
  std::vector<std::string> Changes() {
    std::vector<std::string> all;
    for (const auto& tip : bar->GetObject().Below<NumberTips>()) {
      all.push_back(tip->GetObject().Find("Number")->Get<Label>()->Text());
    }
    return all;
  }
  // A remainder shorter than a frame is dropped: 1.5 s makes 60 frames and 0.05 s makes two.
  void Pass(double seconds) { game.Step(0.025, int(seconds / 0.025)); }

  UserModel& user = GetModel<UserModel>();
  Ref<BoxTopTitle> bar;
};

TEST_F(TopBarTest, PursesCountToTheirNewValue) {
  bar = LogicCommon::CreateSceneTopTitle(Place(), "商店");
  EXPECT_EQ(Words("Top/Title"), "商店");
  EXPECT_EQ(Words("Top/Gold/Count"), "500");

  user.gold = 800;
  EXPECT_EQ(Words("Top/Gold/Count"), "500");
  game.Step();
  // The label moves by 6 in the first frame. At that pace the 300 take 50 frames, and the 60
  // frames of Pass(1.5) let both the count and its floating number finish.
  EXPECT_EQ(Words("Top/Gold/Count"), "506");
  EXPECT_EQ(Changes(), std::vector<std::string>{"+300"});
  Pass(1.5);
  EXPECT_EQ(Words("Top/Gold/Count"), "800");
  EXPECT_EQ(Changes(), std::vector<std::string>());

  // An amount this large is shortened to tens of thousands and set at once, without counting. The
  // floating number still tells the exact difference, 120000 - 800.
  user.gold = 120000;
  EXPECT_EQ(Words("Top/Gold/Count"), "12万");
  EXPECT_EQ(Changes(), std::vector<std::string>{"+119,200"});

  user.coin = 90;
  game.Step();
  user.coin = 2000;  // takes the place of the change under way
  Pass(2);
  EXPECT_EQ(Words("Top/Coin/Count"), "2000");

  user.coin = 3000;
  // No frame passes between the two changes, so they are told as one: 4000 against the 2000 on
  // display.
  user.coin = 4000;
  EXPECT_EQ(Changes(), std::vector<std::string>{"+2,000"}) << "both changes in one";
  // Hiding the bar stops it halfway through a count. The purse must still end on its true value
  // and not on a number in between.
  bar->GetObject().SetActive(false);
  Pass(2);
  EXPECT_EQ(Words("Top/Coin/Count"), "4000") << "hidden while it counted";
}

TEST_F(TopBarTest, StaminaGrowsWithTheLevel) {
  bar = LogicCommon::CreateSceneTopTitle(Place(), "");
  const auto most = [](int level) { return std::to_string(Find<UserLvInfo>(level)->maxAction); };
  EXPECT_EQ(Words("Top/Action/Count"), "20/" + most(30));
  user.lv = 31;
  // The limit comes from the table row of the new level and is rewritten at once, while the
  // stamina itself counts up: two frames take it from 20 to 22.
  EXPECT_EQ(Words("Top/Action/Count"), "20/" + most(31));
  user.action = 25;
  Pass(0.05);
  EXPECT_EQ(Words("Top/Action/Count"), "22/" + most(31));

  hand.Press(*bar->GetObject().Find("Top/Action/Count"));
  // The tip hangs in a layer of its own, outside the bar. Hiding the bar therefore does not hide
  // it by itself, and the last lines check that it goes even when no release ever comes.
  const Object& layer = LayerMgr::GetInstance().GetLayer(LayerType::Tips).GetObject();
  ASSERT_TRUE(layer.Find("actionTip"));
  EXPECT_EQ(layer.Find("actionTip/lbl_name")->Get<Label>()->Text(), "体力");
  hand.Release();
  EXPECT_FALSE(layer.Find("actionTip")->IsActive());
  hand.Press(*bar->GetObject().Find("Top/Action/Count"));
  bar->GetObject().SetActive(false);
  EXPECT_FALSE(layer.Find("actionTip")->IsActive());
}

TEST_F(TopBarTest, ABarOfADialogTellsNoChanges) {
  using Type = BoxTopTitle::Titletype;
  bar = LogicCommon::CreateSceneTopTitle(Place(), "", 0, Type::paneltype);
  user.gold = 900;
  EXPECT_EQ(Changes(), std::vector<std::string>());
  EXPECT_FALSE(bar->GetObject().Find("Top/btnHelp")->IsActive());
  // The help button appears just for a topic that exists, and an unknown number hides it again.
  bar->SetHelp(3);
  EXPECT_TRUE(bar->GetObject().Find("Top/btnHelp")->IsActive());
  bar->SetHelp(999);
  EXPECT_FALSE(bar->GetObject().Find("Top/btnHelp")->IsActive()) << "there is no such topic";

  int steps = 0;
  bar->btnBackDelegate = [&] { ++steps; };
  hand.Click("btnReturn");
  EXPECT_EQ(steps, 1);
}

TEST_F(TopBarTest, NumbersSayHowMuchThingsRoseOrFell) {
  const Ref<Object> tip = Skin::Make("Public/Prefab/BoxTopTitle", Place())->Find("NumberTips");
  tip->SetActive(true);
  auto& number = tip->GetOrAttach<NumberTips>();
  // Grouping commas begin above 1000 on either side, so 1000 and 1001 mark the border. Zero gets
  // no sign.
  for (const auto& [value, text] : {std::pair(1000, "+1000"),
                                    {1001, "+1,001"},
                                    {0, "0"},
                                    {-1000, "-1000"},
                                    {-1001, "-1,001"}}) {
    number.SetNumber(value);
    const Ref<Label> label = tip->Find("Number")->Get<Label>();
    EXPECT_EQ(label->Text(), text);
    // The background follows the words with 26 to spare, so it has to be sized after the text is
    // set.
    EXPECT_EQ(tip->Find("bg")->Get<Sprite>()->Width(), label->Width() + 26);
  }
}

// --- Heads and cards

TEST_F(TopBarTest, HeadsStandInTheFrameOfTheirQuality) {
  Object& place = Place();
  const auto head = LogicCommon::CreateCommonHead(place, {5, 0, 0}, 44, 0);
  const auto frame = [&] { return head->GetHeadBg().SpriteName(); };
  EXPECT_EQ(frame(), "g_q_1");
  EXPECT_EQ(LogicCommon::CreateCommonHead(place, {9, 9, 0}, 0, 7), head) << "used again";
  EXPECT_EQ(head->GetObject().Position(), Vector3(5, 0, 0));
  EXPECT_EQ(head->GetObject().Find("icon_01_head")->Get<Sprite>()->SpriteName(), "label_24_3");
  EXPECT_EQ(frame(), "g_q_7");
  // With the last argument set, the frame is named after the id and not the quality. The next call
  // leaves it out and must bring the quality frame back.
  head->InitData(44, 3, true);
  EXPECT_EQ(frame(), "s_44");
  head->InitData(44, 3);
  EXPECT_EQ(frame(), "g_q_3");
  EXPECT_TRUE(head->GetHeadBg().GetAtlas()->Has("g_q_3"));
  EXPECT_NE(LogicCommon::CreateUnCheckCommonHead(place, {}, 44, 1), head);
}

TEST_F(TopBarTest, ACardTellsAboutItsGeneral) {
  const CardInfo& card = *CardInfoList::GetCardInfoById(44005);
  const auto made = LogicCommon::CreateCommonCard(Place(), {}, card, 12, 3);
  const Object& object = made->GetObject();
  EXPECT_EQ(object.Find("LabelName")->Get<Label>()->Text(), "[3eaffe]赵云+1");
  EXPECT_EQ(object.Find("LabelLevel")->Get<Label>()->Text(), "12");
  EXPECT_EQ(object.Find("SpriteQuality")->Get<Sprite>()->SpriteName(), "g_q_5");
  const Ref<Object> stars = object.Find("SpriteHead/CardItemStar");
  ASSERT_TRUE(stars);
  EXPECT_TRUE(stars->Find("3")->IsActive());
  EXPECT_FALSE(stars->Find("4")->IsActive());

  // A copy is changed, so that the row in the shared table keeps its country for other tests.
  GeneralInfo stranger = *card.generalInfo();
  stranger.country = 0;
  made->InitData(stranger, 2, 1, 1, 0);
  EXPECT_FALSE(object.Find("SpriteCountry")->IsActive());
  EXPECT_FALSE(object.Find("SpriteProfession")->IsActive());
  EXPECT_EQ(object.Find("SpriteHead/rebirth")->Get<Sprite>()->SpriteName(), "rebirth_num_2");
  // The card is filled again as an ordinary one, and the rebirth mark of the previous general must
  // not stay behind.
  made->InitData(card, 12, 3);
  EXPECT_FALSE(object.Find("SpriteHead/rebirth")->IsActive());
}

}  // namespace
}  // namespace game

/*
 * Checks the rules behind the city, the goddesses, the handbook and the priority props on the
 * models alone, with small numbers that show how results are rounded. The remaining tests build
 * bare objects under the UI root and let time pass, to see where a scroll view comes to rest and
 * where sliding button groups end up. Those need a first Pass before anything has settled.
 */
#include "cards/model/GeneralInfo.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/scrolling/DragScroll.h"
#include "features/home/goddess/UICenterOnChildBySpring.h"
#include "features/home/hall/OpenBtnGroup.h"
#include "features/home/model/CityModel.h"
#include "features/home/model/GoddessModel.h"
#include "features/home/model/HandbookModel.h"
#include "features/home/model/PriorityProps.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"

namespace game {
namespace {

using CollectionsTest = ScreenTest;

TEST_F(CollectionsTest, TheCityRaisesOnlyItsKindsAndStandsStillAtItsHeight) {
  CityModel& city = GetModel<CityModel>();
  // A loss is handed back unchanged.
  EXPECT_EQ(city.AffectCardExp(-7), -7);
  city.lv = 5;  // 10 % on coins, 6 % on the experience of cards
  // Fractions are dropped: 155 with 10 % more is 170.5 and gives 170, and 110 with 6 % more is
  // 116.6 and gives 116. Gold and mastery are not raised.
  EXPECT_EQ(city.AffectItemData({ItemType::Coin, 0, 155}).num, 170);
  EXPECT_EQ(city.AffectItemData({ItemType::Gold, 0, 155}).num, 155);
  EXPECT_EQ(city.AffectItemData({ItemType::Mastery, 0, 155}).num, 155);
  EXPECT_EQ(city.AffectCardExp(110), 116);

  GetModel<UserModel>().privilege_999_time = 1;
  // The privilege counts after the effects are worked out anew. Its 5 points are added to the
  // city's 10 %, not multiplied with them: 1005 * 1.15 = 1155.75, cut to 1155, where multiplying
  // would give 1160.
  city.UpdateEffect();
  EXPECT_EQ(city.AffectItemData({ItemType::Coin, 0, 1005}).num, 1155);

  city.exp = 40;
  // At level 10 the experience is frozen, so the 0 assigned next is ignored and 40 remains.
  city.lv = 10;
  city.exp = 0;
  EXPECT_EQ(city.exp, 40);
}

TEST_F(CollectionsTest, AGoddessStaysAtWarUntilSheIsCalledBack) {
  GoddessModel& model = GetModel<GoddessModel>();
  model.UpdateGetGoddess({{.g_id = 1, .lv = 10, .star = 5, .is_war = true, .sup_enhanced = 3}});
  // 9 * 1.15 is 10.35, and the fraction is dropped. With five stars there is no next star to ask
  // for.
  EXPECT_EQ(model.AddPriority(), 10);  // 9, and 15 % more
  EXPECT_FALSE(model.NextStarNeed(*Find<GoddessInfo>(1)));
  // Neither a 0 with false nor a newer list that lacks is_war takes her from the war. It takes the
  // 0 with true to call her back.
  model.UpdateDosetwar(0, false);
  model.UpdateGetGoddess({{.g_id = 1, .lv = 1, .star = 1}});
  ASSERT_TRUE(model.curGoddess());
  model.UpdateDosetwar(0, true);
  EXPECT_FALSE(model.GetCurWarGoddess());
}

TEST_F(CollectionsTest, TheHandbookPutsTheRareAndTheCollectedFirst) {
  GeneralInfo common{.rare = 1}, rare{.rare = 4};
  // Fourteen plain entries, a fifteenth with isNull set, and a rare one at the very end, so both
  // kinds of sorting have something to move.
  std::vector<HandbookItemData> generals(15, {&common});
  generals.back().isNull = true;
  generals.push_back({&rare});
  const std::vector<HandbookLine> lines = HandbookLines(generals);
  std::vector<size_t> lengths;
  for (const HandbookLine& line : lines) lengths.push_back(line.size());
  // Each rarity opens with a line of one entry that carries the rarity in fightFlagId. The rare
  // general follows alone, then the fifteen common ones in rows of seven: 7, 7 and 1. The entry
  // with isNull has moved to the front of its group.
  ASSERT_EQ(lengths, (std::vector<size_t>{1, 1, 1, 7, 7, 1}));
  EXPECT_EQ(lines[0][0].fightFlagId, 4);
  EXPECT_TRUE(lines[3][0].isNull);
}

TEST_F(CollectionsTest, OnlyStonesAreBoundByTheirUses) {
  const GeneralInfo general{.pAdd = 20, .pProp = {8, 77, 5}, .pAddnum = 10};
  const PriorityProps rules{general, 5};
  // Of stones no more than 5 pass, so 3 stays 3 and 8 becomes 5. A prop passes Bound with its full
  // 12, though AmountOf still gives 5 for it.
  EXPECT_EQ(rules.Bound({1, 701, ItemType::CardLevelUpStone, 3}), 3);
  EXPECT_EQ(rules.Bound({1, 701, ItemType::CardLevelUpStone, 8}), 5);
  EXPECT_EQ(rules.Bound({1, 77, ItemType::Prop, 12}), 12);
  EXPECT_EQ(rules.AmountOf({1, 77, ItemType::Prop, 12}), 5);
}

TEST_F(CollectionsTest, TheNearestShownItemSpringsToTheMiddle) {
  Object& view = Object::Make("View", Engine::Get().UiRoot());
  view.Attach<Panel>().SetClipping(true);
  view.Attach<ScrollView>().way = ScrollWay::Horizontal;
  Object& items = Object::Make("Items", view);
  // The item at 10 is nearest but will be hidden, so it must not be chosen. 60 and -60 are equally
  // far, and the first of them wins.
  for (const int x : {10, 60, -60}) {
    Object::Make(std::to_string(x), items).SetPosition({float(x), 30, 0});
  }
  items.Find("10")->SetActive(false);
  auto& centring = items.Attach<UICenterOnChildBySpring>();
  Pass(2);
  EXPECT_EQ(centring.centeredObject()->Name(), "60");
  EXPECT_NEAR(view.Position().x, -60, 0.5);
  // The item sits at height 30, yet a horizontal view must not follow it upwards.
  EXPECT_EQ(view.Position().y, 0);
}

TEST_F(CollectionsTest, ALongSwipeTurnsOnePageButNotPastTheEnd) {
  Object& view = Object::Make("View", Engine::Get().UiRoot());
  view.Attach<Panel>().SetClipping(true);
  view.Attach<ScrollView>().way = ScrollWay::Horizontal;
  Object& items = Object::Make("Items", view);
  items.Attach<Grid>().cellSize = {400, 100};
  for (const char* name : {"First", "Second"}) {
    Object& page = Object::Make(name, items);
    page.Attach<Sprite>().SetSize(400, 100);
    page.Attach<TapBox>().SetArea({400, 100}, {0, 0});
    page.Attach<DragScroll>();
  }
  auto& centring = items.Attach<UICenterOnChildBySpring>();
  centring.nextPageThreshold = 50;
  Pass(1);
  // A drag of 30 is below the threshold of 50 and springs back. One of 90 turns the page, although
  // it is far less than half of the 400 wide page and the nearest page would still be the old one.
  // The second swipe to the left finds no further page and stays.
  for (const auto& [way, page] :
       {std::pair(-30, "First"), {-90, "Second"}, {-90, "Second"}, {90, "First"}}) {
    hand.Drag(*centring.centeredObject(), {way, 0}, 40);
    Pass(2);
    EXPECT_EQ(centring.centeredObject()->Name(), page) << way;
  }
}

TEST_F(CollectionsTest, AToggleSlidesItsGroupsAwayAndBackAlsoInMidSlide) {
  Object& toggle = Object::Make("Toggle", Engine::Get().UiRoot());
  toggle.Attach<Sprite>();
  auto& groups = toggle.Attach<OpenBtnGroup>();
  groups.leftRight = Object::Make("Rail", toggle);
  groups.upDown = Object::Make("Side", toggle);
  groups.leftRight->SetPosition({10, 20, 0});
  Pass(0.1);
  groups.OnClickOpen();
  Pass(0.3);
  EXPECT_EQ(groups.leftRight->Position(), Vector3(470, 20, 0));
  EXPECT_EQ(groups.upDown->Position(), Vector3(0, -280, 0));
  // The taps come faster than a slide takes, so each one turns the groups round in mid-course. An
  // odd number brings them home, and the exact 10 shows that no halfway position was mistaken for
  // the resting place.
  for (int taps = 0; taps < 3; ++taps) {
    groups.OnClickOpen();
    Pass(0.05);
  }
  Pass(0.3);
  EXPECT_EQ(groups.leftRight->Position(), Vector3(10, 20, 0));
  EXPECT_EQ(toggle.Get<Sprite>()->SpriteName(), "box_02_close");
}

}  // namespace
}  // namespace game

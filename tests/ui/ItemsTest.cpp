/*
 * Checks how items are shown and told of: short numbers, pictures and names by kind, grids, tips
 * under a resting finger, the dialog of rewards and the way to where an item can be had. ItemsTest
 * puts the tables in place and registers the common screens before a test body runs, and the
 * fixtures for tips and rewards build on it. Dialogs need game time to open and close, so those
 * tests let steps pass between an action and the look at its result. Tips show and go without a
 * step, except when their owner is destroyed by Destroy().
 */
#include "app/session/Session.h"
#include "app/tables/ItemTables.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/Grid.h"
#include "net/messages/Common.pb.h"
#include "player/model/PropWarehouseModel.h"
#include "support/UiTest.h"
#include "ui/common/CommonScreens.h"
#include "ui/common/ShortNumber.h"
#include "ui/generals/HeadText.h"
#include "ui/items/ItemStrip.h"
#include "ui/items/Rewards.h"
#include "ui/tips/PressTips.h"

namespace game {
namespace {

/// Items as the tables of the local world know them.
class ItemsTest : public UiTest {
 protected:
  ItemsTest() {
    AddCommonScreens(Screens::All());
    PutWorldTables();
  }

  // Each call makes a new object, so two places at the same point do not share their children.
  Object& Place(Vector3 at = {}) {
    Object& place = Object::Make("Place", game.UiRoot());
    place.SetPosition(at);
    place.Attach<engine::Panel>();
    return place;
  }
  // The path has to lead to an object with a Label, since the result of Find() is used at once.
  static std::string WordsOf(const Object& object, const char* path) {
    return object.Find(path)->Get<Label>()->Text();
  }
  static std::string PictureOf(const Object& object, const char* path) {
    return object.Find(path)->Get<Sprite>()->SpriteName();
  }
};

TEST_F(ItemsTest, NumbersAreShortWhereThereIsLittleRoom) {
  // Texts 199 and 200 are endings put after the number; 201 is a pattern with the number in the
  // middle.
  PutBundle("ClientDB", {{"localization.txt", "199=万\n200=亿\n201=<{0}>\n"}});
  // Decimals keeps the whole fraction, 123456 / 10000 = 12.3456, and writes no point when there is
  // none, as in 10.
  const ShortRule decimals{9999, Suffix199, ShortDigits::Decimals};
  // TwoDecimals cuts and does not round: 12.3456 becomes 12.34, not 12.35. It also goes on to the
  // larger ending of text 200, so 250,000,000 is 2.5 there, where the plain rule below says 25000
  // with the smaller one.
  const ShortRule cut{9999, Suffix199, ShortDigits::TwoDecimals};
  // The limit itself is still written out. With the default rule 100000 stays as it is and 100001
  // becomes 10 in the pattern of text 201. Without a digits setting the fraction is dropped:
  // 128600 gives 12.
  const std::tuple<int64_t, ShortRule, const char*> cases[] = {
      {100000, {}, "100000"},
      {100001, {}, "<10>"},
      {-5, {}, "-5"},
      {128600, {9999, Suffix199}, "12万"},
      {250'000'000, {9999, Suffix199}, "25000万"},
      {25000, {10000, Text201, ShortDigits::Decimals}, "<2.5>"},
      {123456, decimals, "12.3456万"},
      {100000, decimals, "10万"},
      {123456, cut, "12.34万"},
      {11300, cut, "1.13万"},
      {250'000'000, cut, "2.5亿"},
      {72000, kPriceRule, "72000"},
      {125000, kPriceRule, "<12.5>"}};
  for (const auto& [number, rule, text] : cases) EXPECT_EQ(ShortNumber(number, rule), text);
}

TEST_F(ItemsTest, ReadsHeadsAsServersWriteThem) {
  struct Case {
    const char *text, *kind;
    int id;
  };
  // The part before the line is the kind, the part after it the id. No number at all gives 1 here,
  // as for "g" and the empty text; something that is not a number, as in "g_x", gives 2.
  for (const Case& one :
       {Case{"g_44", "g", 44}, {"s_7", "s", 7}, {"g", "g", 1}, {"g_x", "g", 2}, {"", "", 1}}) {
    const HeadText head = HeadText::Parse(one.text, {.missing = 1, .broken = 2});
    EXPECT_EQ(head.kind, one.kind) << one.text;
    EXPECT_EQ(head.id, one.id) << one.text;
  }
}

TEST_F(ItemsTest, EachKindKnowsWhereItsPictureAndWordsAre) {
  struct Case {
    ItemType type;
    int id;
    const char *picture, *name;
    int quality;
  };
  constexpr Case cases[] = {
      {ItemType::Coin, 0, "label_21_5", "铜钱", 0},
      {ItemType::KingTab, 9, "label_96", "藏宝令", 0},
      {ItemType::Prop, 301, "wine", "经验酒", 2},
      {ItemType::Card, 44011, "44", "赵云", 11},
      {ItemType::Stone, 1001, "green", "翠玉", 2},
      {ItemType::CardLibCapacity, 0, "banner", "武将容量", 3},
      {ItemType::CarrySupply, 5, "horse", "良马", 7},
      {ItemType::CardNewEquip, 1003, "armour-indigo", "锁子甲", 7},
      {ItemType::Genre, 8, "8", "", 0},
      {ItemType::SkinChip, 3, "19", "衣装碎片", 0},  // has no picture but that of its kind
  };
  // One icon serves all cases in turn, so each has to replace the picture of the one before, and
  // its atlas too where that differs.
  auto& icon = Place().Attach<Sprite>();
  for (const Case& one : cases) {
    LogicItem::SetItemSprite(icon, one.type, one.id);
    EXPECT_EQ(icon.SpriteName(), one.picture) << one.picture;
    // The name alone would not show whether the icon has the atlas that this picture is in.
    EXPECT_TRUE(icon.GetAtlas()->Has(one.picture)) << one.picture;
    EXPECT_EQ(LogicItem::GetItemName(one.type, one.id), one.name);
    EXPECT_EQ(LogicItem::GetItemQuality(one.type, one.id), one.quality) << one.picture;
  }
  // The last case left "19" on the icon, and that must still be there.
  LogicItem::SetItemSprite(icon, ItemType::Prop, 77777);
  EXPECT_EQ(icon.SpriteName(), "19") << "an item that is in no table changes nothing";
  EXPECT_EQ(LogicItem::GetItemName(ItemType::Prop, 77777), "");
}

TEST_F(ItemsTest, APieceOfAGeneralIsMarked) {
  auto& icon = Place().Attach<Sprite>();
  icon.SetSize(76, 76);
  LogicItem::SetItemSprite(icon, ItemType::CardLevelUpStone, 701);
  // The mark is looked for after a step, once the icon has shown the piece for a frame.
  game.Step();
  const Ref<Object> mark = icon.GetObject().Find("_front");
  ASSERT_TRUE(mark && mark->IsActive());
  // A vector made from one number has it in all three coordinates: (30, 30, 30).
  EXPECT_EQ(mark->Position(), Vector3(30));
  LogicItem::SetItemSprite(icon, ItemType::Coin, 0);
  EXPECT_FALSE(mark->IsActive()) << "the icon now shows something else";
  // Piece and coin follow each other without a step between them. The step comes after both, so a
  // mark that was put up late would show now.
  LogicItem::SetItemSprite(icon, ItemType::CardLevelUpStone, 701);
  LogicItem::SetItemSprite(icon, ItemType::Coin, 0);
  game.Step();
  EXPECT_FALSE(mark->IsActive()) << "and has shown the piece for less than a frame";
}

TEST_F(ItemsTest, IconsFitTheirFrames) {
  struct Case {
    const char* sprite;
    int frame;
    Vector2 size;
  };
  auto& icon = Place().Attach<Sprite>();
  auto& frame = Place().Attach<Sprite>();
  icon.SetAtlas(Atlas::Load("Public/Atlases/Public"));
  // In a frame of 55 the longer side comes down to 45 and the other follows, cut to a whole
  // number: 69 by 60 gives 45 by 39.1, so 39, and 54 by 66 gives 36.8 by 45, so 36. The last case
  // starts again from the picture's own 60 by 60, not from the size the icon had before.
  for (const Case& one : {Case{"label_21_5", 88, {60, 60}},  // fits
                          {"label_21_6", 55, {45, 39}},      // 69 by 60
                          {"label_21_7", 55, {36, 45}},      // 54 by 66
                          {"label_21_5", 55, {45, 45}}}) {
    frame.SetSize(one.frame, one.frame);
    icon.SetSpriteName(one.sprite);
    LogicItem::SetSpritePerfect(icon, frame);
    EXPECT_EQ(icon.Size(), one.size) << one.sprite;
  }
}

TEST_F(ItemsTest, AGridPutsItsPivotAtItsPlace) {
  const Items three(3, {ItemType::Coin, 0, 123456});
  struct Case {
    Pivot pivot;
    Vector3 firstCell;
  };
  // The grid is as wide as its three cells, not as the four that a line may hold: 300 by 120. From
  // the top left the middle of the first cell is at (50, -60). From the centre it is at -150 + 50
  // = -100, and from the bottom right at -300 + 50 = -250 and 60 up.
  for (const Case& one : {Case{Pivot::TopLeft, {50, -60, 0}},
                          {Pivot::Center, {-100, 0, 0}},
                          {Pivot::BottomRight, {-250, 60, 0}}}) {
    const auto grid = LogicItem::CreateItemGridView(
        Place(), {}, three,
        {.perLine = 4, .pivot = one.pivot, .cellWidth = 100, .cellHeight = 120});
    const Object& cell = *grid->GetItemList().at(0);
    EXPECT_EQ(grid->GetObject().ToLocal(cell.WorldPosition()), one.firstCell);
    EXPECT_EQ(WordsOf(cell, "num"), "12万");
  }
  // With perLine 0 the cells stand in a single line. Half a cell of 100 puts the first one at 50,
  // so the line begins at its place.
  const auto line =
      LogicItem::CreateItemGridView(Place(), {}, three, {.perLine = 0, .cellWidth = 100});
  EXPECT_EQ(line->GetObject().ToLocal(line->GetItemList().at(0)->WorldPosition()),
            Vector3(50, 0, 0));
}

TEST_F(ItemsTest, AGridSaysWhatIsNeededAndWhatTheBagHolds) {
  ProtocolBuf::Resupstorageitem_Pb news;
  // The bag must hold its 3 of item 301 before the grid is built, as the cells compare with it.
  news.set_is_new(1);
  auto* record = news.add_storageitem();
  record->set_id(1);
  record->set_item_id(301);
  record->set_item_type(8);
  record->set_item_num(3);
  GetModel<PropWarehouseModel>().Merge(news);

  // An entry is type, id and number, with a bar between entries. Type 8 is a Prop, the kind
  // counted in the bag here.
  const auto grid =
      LogicItem::CreateItemGridView(Place(), {}, ParseItems("8:301:5|8:301:3|1:0:123456"),
                                    {.style = ItemGridOptions::IconAddUnderNumber});
  std::vector<std::string> numbers;
  for (const auto& cell : grid->GetItemList()) numbers.push_back(WordsOf(*cell, "num"));
  // Three in the bag are too few for 5, so the text is red; they are enough for 3, so it is green.
  // Coins show the plain number, and in this style it is not shortened.
  EXPECT_EQ(numbers, (std::vector<std::string>{"[ff0000]3/5[-]", "[00ff00]3/3[-]", "123456"}));

  // The first list holds the indices of the cells that get the picture; cell 0 is not in it.
  grid->SetExIcon({1}, "star", {20, 20}, {30, 30});
  EXPECT_FALSE(grid->GetItemList()[0]->Find("exicon"));
  EXPECT_EQ(PictureOf(*grid->GetItemList()[1], "exicon"), "star");
  grid->ResetData(ParseItems("8:301:5"));
  EXPECT_EQ(grid->GetItemList().size(), 1u);
  // The one cell left gets a star before the grid grows to four. Were new cells copied from it,
  // they would carry the star too.
  grid->SetExIcon({0}, "star", {20, 20}, {30, 30});
  grid->ResetData(Items(4, {ItemType::Coin, 0, 1}));
  EXPECT_FALSE(grid->GetItemList().at(3)->Find("exicon")) << "a new cell is a copy of the template";
}

// --- Tips

class PressTipsTest : public ItemsTest {
 protected:
  Object& Cell(Vector3 at, const ItemData& item) {
    Object& cell = Place(at);
    cell.Attach<PictureWidget>().SetSize(88, 88);
    LogicItem::CommonItemTips(cell, item);
    return cell;
  }
  // Gives an empty reference both when there is no such board and when it is hidden, so a test
  // need not tell the two apart.
  Ref<Object> Board(const char* name) {
    const Object& layer = LayerMgr::GetInstance().GetLayer(LayerType::Tips).GetObject();
    const Ref<Object> board = layer.Find(name);
    return board && board->IsActive() ? board : Ref<Object>();
  }
};

TEST_F(PressTipsTest, ShowWhileAFingerRests) {
  Object& cell = Cell({}, {ItemType::Prop, 301, 1});
  hand.Press(cell);
  const Ref<Object> board = Board("PressTip_PropInfo");
  ASSERT_TRUE(board);
  EXPECT_EQ(WordsOf(*board, "LabelName"), "经验酒");
  const auto bounds = *Widget::BoundsBelow(*board, game.UiRoot(), true);
  // The cell is 88 high around 0, so its upper edge is at 44, where the board begins.
  EXPECT_NEAR(bounds.low.y, 44, 1) << "it stands on the cell";
  EXPECT_NEAR(bounds.Center().x, 0, 1);
  hand.Release();
  EXPECT_FALSE(Board("PressTip_PropInfo"));

  hand.Press(cell);
  // The finger is still down here, so the board goes because of the cell and not because of a
  // release.
  cell.SetActive(false);
  EXPECT_FALSE(Board("PressTip_PropInfo")) << "what it belongs to is hidden";
  hand.Release();

  cell.SetActive(true);
  hand.Press(cell);
  ASSERT_TRUE(Board("PressTip_PropInfo"));
  cell.Destroy();
  game.Step();
  EXPECT_FALSE(Board("PressTip_PropInfo")) << "what it belongs to is gone";
}

TEST_F(PressTipsTest, StayInsideTheScreen) {
  // These cells reach almost to the edge: 520 + 44 = 564 of 568 sideways, 270 + 44 = 314 of 320
  // upwards. A board standing on the cell as usual would leave the screen at the top, so it has to
  // move.
  for (const Vector2 at : {Vector2(-520, 0), Vector2(520, 0), Vector2(0, 270), Vector2(0, -270)}) {
    Object& cell = Cell(Vector3(at, 0), {ItemType::Prop, 301, 1});
    hand.Press(cell);
    const Ref<Object> board = Board("PressTip_PropInfo");
    ASSERT_TRUE(board);
    const auto bounds = *Widget::BoundsBelow(*board, game.UiRoot(), true);
    EXPECT_GE(bounds.low.x, -568.1f);
    EXPECT_LE(bounds.high.x, 568.1f);
    EXPECT_GE(bounds.low.y, -320.1f);
    EXPECT_LE(bounds.high.y, 320.1f);
    hand.Release();
    cell.DestroyNow();
  }
}

TEST_F(PressTipsTest, ShareABoardThatIsFilledWhenItShowsSomethingElse) {
  Object& wine = Cell({-200, 0, 0}, {ItemType::Prop, 301, 1});
  Object& horse = Cell({200, 0, 0}, {ItemType::CarrySupply, 5, 1});
  std::vector<std::string> names;
  for (Object* cell : {&wine, &wine, &horse, &wine}) {
    hand.Press(*cell);
    const Ref<Label> name = Board("PressTip_PropInfo")->Find("LabelName")->Get<Label>();
    names.push_back(name->Text());
    // Leaves a trace on the shared board. It is still there when the wine is pressed a second
    // time, since nothing else was shown between. After the horse it is gone, since the board was
    // filled again.
    name->SetText("seen");
    hand.Release();
  }
  EXPECT_EQ(names, (std::vector<std::string>{"经验酒", "seen", "良马", "经验酒"}));

  // The board still says "seen" at this point, so the right name below proves that it was not used
  // again.
  PressTipBase::ClearAllPressTip();
  hand.Press(wine);
  EXPECT_EQ(WordsOf(*Board("PressTip_PropInfo"), "LabelName"), "经验酒") << "on a new board";
}

TEST_F(PressTipsTest, TellOfASkillWithTheNumbersOfTheCardAtHand) {
  Object& icon = Place();
  icon.Attach<PictureWidget>().SetSize(88, 88);
  SkillInfo skill;
  // The text is one placeholder, named by text 101, which the attack of the card replaces.
  skill.desc = "{" + TextOf(101) + "}";
  auto& tip = GetPressTipComponent<PressTip_Skill>(icon);
  tip.SetData(&skill);
  CardInfo cards[2];
  cards[0].atk = 100;
  cards[1].atk = 200;
  std::vector<std::string> words;
  for (const CardInfo& card : cards) {
    // The skill stays the same and just the card changes, yet the board has to be filled again.
    // The tip holds a pointer, so the card has to live while it is shown.
    tip.card = &card;
    hand.Press(icon);
    words.push_back(WordsOf(*Board("PressTip_Skill"), "LabelDes"));
    hand.Release();
  }
  EXPECT_EQ(words, (std::vector<std::string>{"100", "200"}));
}

TEST_F(PressTipsTest, OfMoneyTellHowMuchThereIs) {
  Object& first = Place({-100, 0, 0});
  Object& second = Place({100, 0, 0});
  for (Object* purse : {&first, &second}) purse->Attach<PictureWidget>().SetSize(60, 60);
  GetPressTipComponent<PressTip_Coin>(first).SetData({ItemType::Coin, 1, 1234567});
  // Less than nothing is shown as 0, without a minus sign.
  GetPressTipComponent<PressTip_Coin>(second).SetData({ItemType::Gold, 1, -5});
  hand.Press(first);
  EXPECT_TRUE(WordsOf(*Board("PressTip_Coin"), "LabelCurrcent").ends_with("1,234,567"));
  hand.Release();
  // The second purse uses the shared board once before it is destroyed, so later it has to notice
  // that it needs another.
  hand.Press(second);
  hand.Release();
  first.DestroyNow();  // and with it the board
  hand.Press(second);
  const std::string left = WordsOf(*Board("PressTip_Coin"), "LabelCurrcent");
  EXPECT_TRUE(left.ends_with("0") && !left.ends_with("-0")) << left;
}

TEST_F(PressTipsTest, GiveWayToTheTipOfAnotherKind) {
  Object& cell = Cell({}, {ItemType::Prop, 301, 1});
  // The new item takes the wine's tip away even though it brings none of its own.
  LogicItem::CommonItemTips(cell, {ItemType::Card, 77011, 1});
  EXPECT_FALSE(cell.Get<PressTipBase>()) << "a card that is in no table has no tip";
  LogicItem::CommonItemTips(cell, {ItemType::Card, 44011, 1});
  hand.Press(cell);
  EXPECT_EQ(WordsOf(*Board("PressTip_Card"), "LabelName"), "赵云");
}

// --- Rewards

class RewardsTest : public ItemsTest {
 protected:
  static Items Coins(int count) { return Items(size_t(count), {ItemType::Coin, 0, 5}); }
  // Gives the dialog's skin while it can be seen, otherwise an empty reference.
  static Ref<Object> Panel() {
    const auto panel = PanelMgr::GetInstance().GetPanelByName(PanelName::PanelCommonReward);
    return panel && panel->GetObject().IsActiveInTree() ? panel->skin() : Ref<Object>();
  }
  // Needs an open dialog, since the skin is used without a check.
  int Cells() { return int(Panel()->Below<ItemReward>().size()); }
  // The time is cut to whole steps of 0.025 seconds: 0.5 makes 20 of them.
  void Pass(double seconds) { game.Step(0.025, int(seconds / 0.025)); }
};

TEST_F(RewardsTest, StandInARowOrScroll) {
  // The numbers go up and down, so cells left over from a longer list would be counted. Five still
  // stand in the row; 7 and 12 scroll.
  for (const int count : {5, 12, 7, 2}) {
    ShowRewards(Coins(count));
    game.Step();
    EXPECT_EQ(Cells(), 0) << "those before are gone, these come when it has opened";
    Pass(0.5);
    ASSERT_TRUE(Panel());
    EXPECT_EQ(Cells(), count);
    EXPECT_EQ(Panel()->Find("PanelMove")->IsActive(), count > 5);
    hand.Click("BtnTrue1");
    Pass(0.5);
    EXPECT_FALSE(Panel());
  }
}

TEST_F(RewardsTest, CloseByThemselvesOnlyAfterARealDelay) {
  // A delay of 0.1 counts as none: the dialog is still there after a whole second. The 0.2 below
  // does close it.
  Open(PanelName::PanelCommonReward, Coins(1), 0.1f);
  Pass(1);
  EXPECT_TRUE(Panel());
  bool refused = false;
  const auto panel = Open(PanelName::PanelCommonReward, Coins(1), 0.2f);
  static_cast<PanelCommonReward&>(*panel).onClickFalseDelegate = [&] { refused = true; };
  Pass(0.3);
  EXPECT_TRUE(Panel());
  Pass(0.7);
  EXPECT_FALSE(Panel());
  // Closing by itself is taken as a refusal.
  EXPECT_TRUE(refused);

  Open(PanelName::PanelCommonReward, Coins(1), 0.5f);
  Pass(0.3);
  panel->CloseImmediate();
  int closes = 0;
  Owner listener;
  // Listens after the dialog was closed by hand, so a close counted here could come just from the
  // delay of 0.5 that was still running.
  listener.On(PanelMgr::GetInstance().OnPanelCloseStart, [&] { ++closes; });
  Pass(1);
  EXPECT_EQ(closes, 0) << "the delay has ended with the dialog";
}

TEST_F(RewardsTest, AskForAWord) {
  std::string answers;
  // The handlers are set anew for each question. With two buttons the yes is BtnTrue2, not the
  // BtnTrue1 of the single one.
  const auto ask = [&] {
    const auto panel = ShowRewards(Coins(2));
    panel->SetTwoButton(true);
    panel->onClickTrueDelegate = [&] { answers += "yes "; };
    panel->onClickFalseDelegate = [&] { answers += "no "; };
    Pass(0.5);
  };
  ask();
  hand.Click("BtnTrue2");
  Pass(0.5);
  ask();
  hand.Click("BtnFalse");
  Pass(0.5);
  ask();
  // A click outside is a no, just like BtnFalse.
  hand.Click(Vector2(20, 20));  // beside the dialog
  Pass(0.5);
  EXPECT_EQ(answers, "yes no no ");
}

TEST_F(RewardsTest, AConfirmationMayShowTheNextOnes) {
  const auto first = ShowRewards(Coins(1));
  // Opens the next rewards while the click on the first is still being handled. Three cells
  // instead of one show that the new list is the one left standing.
  first->onClickTrueDelegate = [] { ShowRewards(Coins(3)); };
  Pass(0.5);
  hand.Click("BtnTrue1");
  Pass(0.5);
  ASSERT_TRUE(Panel()) << "the click must not close what it has opened";
  EXPECT_EQ(Cells(), 3);
}

TEST_F(RewardsTest, WhatIsOverlaidByTheNextOnesIsNotConfirmed) {
  std::string answers;
  const auto asked = ShowRewards(Coins(1));
  asked->onClickTrueDelegate = [&] { answers += "yes "; };
  asked->onClickFalseDelegate = [&] { answers += "no "; };
  Pass(0.5);
  // The new rewards answer the open question with a no. The click on BtnTrue1 then belongs to
  // them, so no "yes" is heard from the old handler.
  ShowRewards(Coins(2));
  Pass(0.5);
  hand.Click("BtnTrue1");
  Pass(0.5);
  EXPECT_EQ(answers, "no ");
}

TEST_F(RewardsTest, ComeFromAnyListOfAServer) {
  // ToItems asks an entry for type(), id() and num() by name, so a list of this local type will
  // do.
  struct Entry {
    int type() const { return 8; }
    int id() const { return 301; }
    int num() const { return 2; }
  };
  EXPECT_EQ(ToItems(std::vector<Entry>(1)), (Items{{ItemType::Prop, 301, 2}}));
}

// --- Where to get it

/// Stands for the campaign, where most things can be had.
struct Campaign final : SceneBase {
  static constexpr SceneSpec spec{.type = SceneType::ScenePveMain};
};

TEST_F(ItemsTest, LeadsToWhereAnItemCanBeHad) {
  // The scene has to be known before the click on the source can lead to it.
  Screens::All().Add<Campaign>();
  Object& plus = Place();
  plus.Attach<PictureWidget>().SetSize(60, 60);
  plus.Attach<TapBox>();
  // Levels have no source, so the click opens no dialog.
  LogicItem::AddItemSkip(plus, ItemType::Lv, 0);
  hand.Click(plus);
  EXPECT_EQ(PanelMgr::GetInstance().GetOpenedPanels().size(), 0u) << "nobody gives away levels";
  TakeErrors();  // the log says so, too
  // A second call on the same object replaces where it leads.
  LogicItem::AddItemSkip(plus, ItemType::Coin, 0);
  hand.Click(plus);
  // 12 steps of 0.025 give the dialog 0.3 seconds to open.
  game.Step(0.025, 12);
  const auto panel = PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelItemSkip);
  ASSERT_TRUE(panel);
  EXPECT_EQ(WordsOf(*panel->skin(), "LabelName"), "铜钱");
  const Ref<Object> source = panel->skin()->Find("PanelScrollView/WarpContent")->Child(0);
  EXPECT_EQ(WordsOf(*source, "LabelName"), "征战");

  // One click both closes the dialog and changes the scene.
  hand.Click(source);
  EXPECT_EQ(PanelMgr::GetInstance().GetOpenedPanels().size(), 0u);
  ASSERT_TRUE(SceneMgr::GetInstance().Current());
  EXPECT_EQ(SceneMgr::GetInstance().Current()->type(), SceneType::ScenePveMain);
}

TEST_F(ItemsTest, TheNumberOfASmallCellIsNotShrunkAndHasAPlate) {
  const auto grid = LogicItem::CreateItemGridView(Place(), {}, "1:0:15000", {.scale = 0.6f});
  const Object& cell = *grid->GetItemList().at(0);
  // The cell is scaled to 0.6, so the number must be scaled up against it to come out at 1 in the
  // world.
  EXPECT_NEAR(cell.Find("num")->WorldScale().x, 1, 1e-5);
  // Words and plate are both measured within the cell, so their edges can be compared; the plate
  // must stand out on both sides.
  const Bounds words = *Widget::BoundsBelow(*cell.Find("num"), cell);
  const Bounds plate = Widget::BoundsBelow(*cell.Find("numPlate"), cell).value();
  EXPECT_LT(plate.low.x, words.low.x);
  EXPECT_GT(plate.high.x, words.high.x);
}

}  // namespace
}  // namespace game

/*
 * Checks scrolling lists from their arithmetic up to whole dialogs. ListWindow is tested on plain
 * numbers; the other tests open PanelLists on a skin written by the fixture, show entries through
 * a fill function, drive the list by drags, clicks or ScrollTo, and compare the labels in sight
 * with the entries expected there. Show is followed by a frame in which the list is built, while
 * Refresh and an unanimated ScrollTo are checked at once. A spring needs Settle before its result
 * can be read. Many tests change `entries` behind the list, which was given its address and not a
 * copy.
 */
#include "engine/skins/Skin.h"
#include "support/UiTest.h"
#include "support/WrittenAssets.h"
#include "ui/Toolkit.h"
#include "ui/buttons/ClickSound.h"

namespace game {
namespace {

TEST(ListWindowTest, CountsItemsAndPlaces) {
  // Slots of 100 in a view of 380 need four items to cover it and one more for a slot cut at the
  // edge, hence 5. The furthest scroll is 200 * 100 - 380 = 19620.
  const ListWindow list{.slot = 100, .view = 380, .count = 200};
  EXPECT_EQ(list.Items(), 5);
  EXPECT_EQ(list.Middle(0), 50);
  EXPECT_EQ(list.Furthest(), 19620);

  // Places are counted in entries, so the furthest one is 19620 / 100 = 196.2. The first item is
  // one before the entry at the top (7.5 gives 6), but not below 0 nor beyond 200 - 5 = 195. Three
  // entries fill only 300 of 380 and so cannot scroll.
  const struct {
    int count;
    float first, clamped;
    int item;
  } cases[] = {{200, 0, 0, 0},       {200, -3, 0, 0},         {200, 0.47f, 0.47f, 0},
               {200, 7.5f, 7.5f, 6}, {200, 500, 196.2f, 195}, {3, 2, 0, 0},
               {0, 5, 0, 0}};
  for (const auto& one : cases) {
    ListWindow window = list;
    window.count = one.count;
    const float first = window.Clamped(one.first);
    EXPECT_NEAR(first, one.clamped, 0.001) << one.first;
    EXPECT_EQ(window.FirstItem(first), one.item) << one.first;
  }
}

TEST(ListWindowTest, ItemsThatDriftAwayGoRound) {
  // An item moves by whole pools of 10 once its middle is more than half a pool, here 500, from
  // the middle of the view. Item 3 has its middle at 350; scrolled by 451, the view has its own at
  // 451 + 400 = 851. They are 501 apart, so the item becomes 13.
  const ListWindow list{.slot = 100, .view = 800, .count = 35};
  const struct {
    const char* what;
    int index;
    float scrolled;
    int now;
  } cases[] = {{"near the middle", 4, 0, 4},
               {"half the pool above the middle", 3, 250, 3},
               {"just beyond", 3, 451, 13},
               {"jumps of any length", 3, 2700, 33},
               {"none below the last entry", 8, 2700, 28},
               {"back up", 28, 0, 8},
               {"none above the first", 12, 0, 2},
               {"a spare item of a short list", 40, 0, 0}};
  for (const auto& one : cases) {
    EXPECT_EQ(list.Recycled(one.index, one.scrolled, 10), one.now) << one.what;
  }
}

struct NameRow : Row {
  Part<Label> name{this, "Name"};
  Part<Object> button{this, "BtnGo"};
};

/// A dialog of lists, on a small skin of its own.
class PanelLists final : public PanelBase {
 public:
  static constexpr DialogSpec spec{
      .panelSign = PanelName::PanelHelp, .skin = "Lists", .showStyle = Nomal, .maskStyle = None};
  List<NameRow> names{this, "Names/Items", {.marker = "Marker"}};
  // Each line of the list holds three rows, so a row's index is its line times 3 plus its cell.
  List<NameRow> cells{this, "Cells/Items", {.perLine = 3}};
  Copies<NameRow> copies{this, "Copies"};
};

/// The same in a window that grows from nothing while its list is being built.
class PanelGrowing final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelShopBatch, .skin = "Lists"};
  List<NameRow> names{this, "Names/Items"};

 private:
  void OnSetArgs(const Args& args) override {
    // The list is asked for while the window has just begun to open, so nothing it measures may
    // depend on the window's scale at that moment.
    names.Show(args.Int(0), [](NameRow& row, int i) { row.name->SetText(i); });
  }
};

class ListsTest : public UiTest {
 protected:
  ListsTest() {
    // Names are 50 high in a clip of 400, so eight are in sight; the ranges of eight entries in
    // the tests come from this. The first row or cell under each ItemList is the template for the
    // others.
    assets.Write("Lists.skin.xml", R"(
      <skin>
        <Panel/>
        <node name="Marker" active="0"><Sprite size="90,40"/></node>
        <node name="Names" at="-300,0">
          <Panel depth="1" clip="0,0,300,400"/> <ScrollView/>
          <node name="Items"><ItemList itemSize="300,50"/>
            <node name="Row"><Sprite size="300,46"/><TapBox/>
              <node name="Name"><Label/></node>
              <node name="BtnGo" at="100,0"><Sprite size="80,40" depth="1"/><TapBox/></node>
            </node>
          </node>
        </node>
        <node name="Cells" at="100,0">
          <Panel depth="1" clip="0,0,300,400"/> <ScrollView/>
          <node name="Items"><ItemList itemSize="300,100"/>
            <node name="Line"><Grid cellSize="100,100" pivot="Center"/>
              <node name="Cell"><Sprite size="90,90"/><TapBox/><node name="Name"><Label/></node></node>
            </node>
          </node>
        </node>
        <node name="Copies" at="400,0"><Grid cellSize="50,50" perLine="1"/>
          <node name="Copy" active="0"><Sprite size="50,50"/><node name="Name"><Label/></node></node>
        </node>
      </skin>)");
    // The bottom pivot is what tells these two pictures from the other sprites of the dialog.
    assets.Write("Common/ListInlay.skin.xml", R"(
      <skin>
        <node name="Wide"><Sprite size="600,200" pivot="Bottom"/></node>
        <node name="Tall"><Sprite size="100,350" pivot="Bottom"/></node>
      </skin>)");
    panel = Open<PanelLists>();
    for (int i = 0; i < 200; ++i) entries.push_back("entry " + std::to_string(i));
  }

  static void FillName(NameRow& row, const std::string& entry) { row.name->SetText(entry); }
  void ShowNames() {
    // Passing the address lets a later Refresh see what a test has done to `entries`. The Step is
    // needed because the list is built in a frame and not inside Show.
    panel->names.Show(&entries, FillName);
    game.Step();
  }
  PUIWrapContent& Names() { return panel->names.Content(); }

  /// The texts in sight, from the top down.
  static std::vector<std::string> Seen(PUIWrapContent& list) {
    // The map sorts the labels by their key: the distance downwards, plus a thousandth of x to
    // order cells of one line from left to right. At this size the share of x stays far below the
    // height of a slot.
    std::map<float, std::string> found;
    const Ref<Panel> panel = list.WrapScroll()->Get<Panel>();
    for (const Ref<Label>& label : list.GetObject().Below<Label>()) {
      const Vector3 at = label->GetObject().WorldPosition();
      // Items kept ready outside the clip have labels too, and must not count as seen.
      if (panel->Shows(at)) found[-at.y + at.x / 1000] = label->Text();
    }
    std::vector<std::string> texts;
    for (const auto& [place, text] : found) texts.push_back(text);
    return texts;
  }
  // Both ends are included, so Entries(0, -1) is the empty list.
  std::vector<std::string> Entries(int from, int to) {
    return {entries.begin() + from, entries.begin() + to + 1};
  }

  WrittenAssets assets;
  Ref<PanelLists> panel;
  std::vector<std::string> entries;
};

TEST_F(ListsTest, APictureFillsTheRoomThatAShortListLeaves) {
  const auto shown = [this] {
    std::string names;
    for (const Ref<Sprite>& sprite : panel->GetObject().Below<Sprite>()) {
      if (sprite->GetPivot() == Pivot::Bottom) names += sprite->GetObject().Name();
    }
    return names;
  };
  ShowNames();
  // The free height decides, with rows of 50 in a view of 400. Five entries leave 150, too little
  // for either picture; four leave 200, just enough for Wide; none leave 400, where Tall with its
  // 350 is preferred.
  const std::pair<size_t, const char*> cases[] = {{5, ""}, {4, "Wide"}, {8, ""}, {0, "Tall"}};
  for (const auto& [count, picture] : cases) {
    entries.resize(count);
    panel->names.Refresh();
    game.Step();
    EXPECT_EQ(shown(), picture) << count;
  }
  // The picture has to vanish and return together with the list it belongs to.
  Names().WrapScroll()->GetObject().SetActive(false);
  EXPECT_EQ(shown(), "");
  Names().WrapScroll()->GetObject().SetActive(true);
  EXPECT_EQ(shown(), "Tall");
}

TEST_F(ListsTest, ALongListIsShownByFewItems) {
  EXPECT_TRUE(Names().GetObject().Below<Label>().empty());  // the template is not for the eye
  ShowNames();
  EXPECT_EQ(Seen(Names()), Entries(0, 7));
  // Counted after the first build: if scrolling made new items instead of moving the old ones to
  // other entries, the later counts would differ.
  const size_t objects = game.ObjectCount();
  // The drag covers four rows of 50, so a place beyond 4 can only come from the movement after
  // release.
  hand.Drag("Names/Items/3", {0, 200});
  Settle();
  const float place = panel->names.Place();
  EXPECT_GT(place, 4);  // it coasted on
  EXPECT_EQ(Seen(Names())[0], entries[size_t(std::round(place))]);
  EXPECT_EQ(game.ObjectCount(), objects);

  panel->names.ScrollTo(150);
  Settle();
  EXPECT_EQ(Seen(Names()), Entries(150, 157));
  panel->names.ScrollTo(199);  // no further than the end
  Settle();
  EXPECT_EQ(Seen(Names()), Entries(192, 199));
  EXPECT_EQ(Names().WrapScroll()->Fraction().y, 1);
  panel->names.ScrollTo(0, false);
  EXPECT_EQ(Seen(Names()), Entries(0, 7));
  EXPECT_EQ(game.ObjectCount(), objects);
}

TEST_F(ListsTest, RefreshKeepsThePlaceAndTakesUpWhatHasChanged) {
  ShowNames();
  // Entry 101 gets another text, and removing 103 moves those after it up by one. The list must
  // show both at the same place, at once and without a Step.
  panel->names.ScrollTo(100, false);
  entries[101] = "changed";
  entries.erase(entries.begin() + 103);
  panel->names.Refresh();
  EXPECT_EQ(Seen(Names()), Entries(100, 107));

  entries.resize(50);  // the place is gone: the list springs back to its new end
  panel->names.Refresh();
  Settle();
  EXPECT_EQ(Seen(Names()), Entries(42, 49));

  entries.clear();
  panel->names.Refresh();
  EXPECT_EQ(Seen(Names()), Entries(0, -1));
  entries = {"a", "b"};
  panel->names.Refresh();
  Settle();
  EXPECT_EQ(Seen(Names()), entries);
}

TEST_F(ListsTest, EntriesOfACallerAreKept) {
  auto& list = panel->names;
  {
    // This vector is destroyed before the Step that builds the rows, so the list has to keep
    // entries of its own when it is given a value instead of an address.
    std::vector<std::string> passing{"one", "two"};
    list.Show(passing, FillName);
  }
  game.Step();
  EXPECT_EQ(Seen(Names()), (std::vector<std::string>{"one", "two"}));
  list.Refresh(std::vector<std::string>{"three"});
  EXPECT_EQ(Seen(Names()), (std::vector<std::string>{"three"}));
  // A bare count does not fit a fill that expects strings. It is reported as one error and does
  // not throw.
  list.Refresh(5);
  EXPECT_EQ(TakeErrors().size(), 1u);

  list.Show(3, [](NameRow& row, int i) { row.name->SetText(i * 10); });
  game.Step();
  EXPECT_EQ(Seen(Names()), (std::vector<std::string>{"0", "10", "20"}));
}

TEST_F(ListsTest, APartThatAllRowsLackIsToldOnce) {
  // The skin has no "Price" under its rows. The error would come once for each item if it were not
  // held back after the first.
  struct BadRow : Row {
    Part<Label> price{this, "Price"};
  };
  List<BadRow> bad(panel.Get(), "Names/Items");
  bad.Show(&entries, [](BadRow& row, const std::string& entry) { row.price->SetText(entry); });
  game.Step();
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(ListsTest, AHiddenListIsShownWhenItAppearsAndABrokenRowCostsOnlyItself) {
  // With a scroll view at hand the node switched off is the one that carries the list, otherwise
  // its parent.
  Object& page = Names().WrapScroll() ? Names().GetObject() : *Names().GetObject().Parent();
  page.SetActive(false);
  ShowNames();
  page.SetActive(true);
  game.Step();
  EXPECT_EQ(Seen(Names()), Entries(0, 7));

  ShowNames();
  page.SetActive(false);  // hidden before it could be built
  game.Step();
  page.SetActive(true);
  game.Step();
  EXPECT_EQ(Seen(Names()), Entries(0, 7));

  // Row 1 throws in its fill. It still takes up its place, so row 2 is found at position 2 with
  // its new text, and the failure appears as one error.
  panel->names.Show(&entries, [](NameRow& row, const std::string& entry) {
    if (row.index == 1) throw std::runtime_error("no such general");
    row.name->SetText(entry + "!");
  });
  game.Step();
  EXPECT_EQ(Seen(Names())[2], "entry 2!");
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(ListsTest, ClicksTellTheRowAndThePartThatWasHit) {
  std::vector<std::string> heard;
  // The second argument is the object that was hit: the button, or the item itself, whose name is
  // its number. That is why a click on item 3 is heard as "3 3".
  panel->names.OnClick([&](NameRow& row, Object& clicked) {
    heard.push_back(std::to_string(row.index) + " " + clicked.Name());
    panel->names.Select(row.index);
  });
  ShowNames();
  // The marker may no longer stand where the skin had it, so it is looked for in the skin first
  // and then at the list.
  const Ref<Object> marker =
      panel->skin()->Find("Marker") ? panel->skin()->Find("Marker") : Names().marker;
  EXPECT_FALSE(marker->IsActiveInTree());
  hand.Click("Items/0/BtnGo");  // the template's own buttons are no different from the others'
  hand.Click("Items/2/BtnGo");
  hand.Click("Items/3");
  EXPECT_EQ(heard, (std::vector<std::string>{"0 BtnGo", "2 BtnGo", "3 3"}));
  EXPECT_EQ(marker->WorldPosition(), Names().ItemOf(3)->WorldPosition());

  panel->names.ScrollTo(150, false);  // it stays with its entry
  panel->names.ScrollTo(3, false);
  EXPECT_EQ(marker->WorldPosition(), Names().ItemOf(3)->WorldPosition());
  // The selected entry 3 no longer exists among two, so the selection falls back to -1 and the
  // marker is hidden.
  entries.resize(2);
  panel->names.Refresh();
  EXPECT_EQ(panel->names.Selected(), -1);
  EXPECT_FALSE(marker->IsActiveInTree());
}

TEST_F(ListsTest, WhatAnswersATapSounds) {
  // Only the button gets an action here. The row has a TapBox as well, but nothing listens to it,
  // so it must stay silent.
  panel->names.Show(&entries,
                    [](NameRow& row, const std::string&) { row.OnTap(row.button, [] {}); });
  panel->cells.OnClick([](NameRow&) {});
  panel->cells.Show(entries, FillName);
  Object& sheet = Object::Make("sheet");
  sheet.Attach<WayBack>();
  SpriteBase::SetTap(sheet, [] {});
  game.Step(0.025, 2);
  const auto sounds = [](const Ref<Object>& object) { return bool(object->Get<UISound>()); };
  EXPECT_TRUE(sounds(Names().ItemOf(3)->Find("BtnGo")));
  EXPECT_FALSE(sounds(Names().ItemOf(3))) << "it leads nowhere";
  EXPECT_TRUE(sounds(panel->cells.Content().ItemOf(1)->Child(2)));
  EXPECT_FALSE(sounds(sheet)) << "it only closes something";
}

TEST_F(ListsTest, SeveralCellsStandOnALine) {
  int clicked = -1;
  panel->cells.OnClick([&](NameRow& row) { clicked = row.index; });
  entries.resize(8);
  panel->cells.Show(entries, FillName);
  game.Step();
  EXPECT_EQ(Seen(panel->cells.Content()), entries);
  PointerEvents::Of(*panel->cells.Content().ItemOf(1)->Child(2)).onClick();
  EXPECT_EQ(clicked, 5);
  // With four entries the second line keeps one cell; its other two must not go on showing old
  // texts.
  entries.resize(4);
  panel->cells.Refresh(entries);
  EXPECT_EQ(Seen(panel->cells.Content()), entries);
}

TEST_F(ListsTest, CopiesShowOneThingForEachEntry) {
  const auto seen = [&] {
    std::vector<std::string> texts;
    for (const auto& label : panel->skin()->Find("Copies")->Below<Label>()) {
      texts.push_back(label->Text());
    }
    return texts;
  };
  panel->copies.Show(std::vector<std::string>{"a", "b", "c"}, FillName);
  EXPECT_EQ(seen(), (std::vector<std::string>{"a", "b", "c"}));
  // One copy per line at a cell height of 50 puts the third copy 100 below the first.
  EXPECT_EQ(panel->copies[2].GetObject().Position().y,
            panel->copies[0].GetObject().Position().y - 100);
  // A shorter list must also take the copies left over from the longer one out of sight.
  panel->copies.Show(1, [](NameRow& row, int i) { row.name->SetText(i); });
  EXPECT_EQ(seen(), (std::vector<std::string>{"0"}));
}

TEST_F(ListsTest, AListIsBuiltWhileItsWindowGrows) {
  PUIWrapContent& list = Open<PanelGrowing>(100).names.Content();
  // Half a second of frames lets the window finish growing. A height measured while it was still
  // small would make the content differ from 100 rows of 50.
  game.Step(0.025, 20);
  EXPECT_EQ(Seen(list).size(), 8u);
  ScrollView& view = *list.WrapScroll();
  EXPECT_EQ(view.Fraction(), Vector2(0, 0));
  EXPECT_NEAR(view.Content().Size().y, 100 * 50, 1);
}

TEST_F(ListsTest, RowsFlyInOneAfterTheOther) {
  // The start callback counts from 1 and the finish callback from 0. Each row starts one width of
  // 300 further out than the one before it: 300, 600, 900.
  std::vector<std::pair<int, float>> started;  // number, distance to its slot
  std::vector<int> landed;
  Names().moveEffectStartCallback = [&](Object& item, int number) {
    started.emplace_back(number, item.Position().x);
  };
  Names().moveEffectFinishCallback = [&](Object&, int index) { landed.push_back(index); };
  panel->names.options.wrapType = RightSide;
  entries.resize(3);
  ShowNames();
  EXPECT_EQ(started, (std::vector<std::pair<int, float>>{{1, 300}, {2, 600}, {3, 900}}));
  // Scrolling is locked during the flight and must be given back when the last row has landed.
  EXPECT_FALSE(Names().WrapScroll()->IsEnabled());
  game.Step(0.025, 60);
  EXPECT_EQ(landed, (std::vector<int>{0, 1, 2}));
  EXPECT_TRUE(Names().WrapScroll()->IsEnabled());
  EXPECT_EQ(Seen(Names()), entries);

  ShowNames();  // again while they fly: none is left behind
  // Showing the list without an effect has to end the flight under way, put the rows in their
  // slots and unlock scrolling.
  panel->names.options.wrapType = {};
  ShowNames();
  EXPECT_EQ(Seen(Names()), entries);
  EXPECT_TRUE(Names().WrapScroll()->IsEnabled());
}

TEST_F(ListsTest, PagesComeToTheMiddle) {
  // Pages of 300 in a clip of 400 leave 50 of each neighbour in sight when one is centred. A drag
  // beyond the threshold of 50 turns the page, even below half its width.
  assets.Write("Pages.skin.xml", R"(
    <skin><Panel clip="0,0,400,200"/><ScrollView way="Horizontal"/>
      <node name="Pages">
        <ItemList itemSize="300,200" autoCenter="1" clickItemCenter="1" nextPageThreshold="50" cullContent="1"/>
        <node name="Page"><Sprite size="290,200"/><TapBox/></node>
      </node>
    </skin>)");
  panel->CloseImmediate();
  auto& pages = *Skin::Make("Pages", game.UiRoot())->Find("Pages")->Get<PUIWrapContent>();
  std::vector<int> centred;
  pages.centerCallback = [&](Object& page) { centred.push_back(pages.GetIndex(page)); };
  pages.maxNum = 20;
  pages.Reset();
  game.Step();
  const auto middle = [&](int page) { return pages.ItemOf(page)->WorldPosition().x; };
  EXPECT_EQ(middle(0), 0);

  hand.Click(pages.ItemOf(1));
  ASSERT_TRUE(Settle());
  EXPECT_EQ(middle(1), 0);
  hand.Drag(pages.ItemOf(1), {80, 0}, 40);  // short of half a page, but it turns
  ASSERT_TRUE(Settle());
  EXPECT_EQ(middle(0), 0);
  EXPECT_FALSE(pages.ItemOf(3) && pages.ItemOf(3)->IsActive());
  // There is no page before the first, so the list springs back and reports page 0 once more. This
  // is the second 0 in `centred`.
  hand.Drag(pages.ItemOf(0), {100, 0}, 40);
  ASSERT_TRUE(Settle());
  EXPECT_EQ(middle(0), 0);
  EXPECT_EQ(centred, (std::vector<int>{1, 0, 0}));
  pages.SpringList(19);
  ASSERT_TRUE(Settle());
  EXPECT_EQ(middle(19), 0);

  // This drag turns from 19 to 18. Its direction must be forgotten afterwards, or the spring to 18
  // would go on to 17.
  hand.Drag(pages.ItemOf(19), {80, 0}, 40);
  ASSERT_TRUE(Settle());
  pages.SpringList(18);  // a drag of before turns nothing
  ASSERT_TRUE(Settle());
  EXPECT_EQ(middle(18), 0);

  for (const int first : {19, 10}) {  // shown again at a page, with the edges of its neighbours
    pages.first = float(first);
    pages.Reset();
    game.Step();
    EXPECT_EQ(middle(first), 0);
    EXPECT_TRUE(pages.ItemOf(first - 1));
  }
}

TEST_F(ListsTest, AListThatWasNeverShownStaysEmpty) {
  // Neither entries nor a fill function have been given yet, and a refresh must cope with that.
  Names().RefreshList();
  game.Step();
  EXPECT_TRUE(Names().GetObject().Below<Label>().empty());
}

TEST_F(ListsTest, NothingIsReadBeyondEntriesThatHaveShrunkUnannounced) {
  ShowNames();
  entries.resize(20);
  // Asks the vector to give up its spare memory, so that a read by the old count does not quietly
  // find the former strings.
  entries.shrink_to_fit();
  // The list was told of 200 entries, but the place has to be limited by the 20 that are left: the
  // last eight are 12 to 19.
  panel->names.ScrollTo(100, false);
  game.Step();
  ASSERT_TRUE(Settle());
  EXPECT_EQ(Seen(Names()), Entries(12, 19));
}

TEST_F(ListsTest, ASpringTellsOfItsArrivalAndMayBeAskedForByAFill) {
  int arrivals = 0;
  Names().centerCallback = [&](Object&) { ++arrivals; };
  ShowNames();
  Names().SpringList(50);
  ASSERT_TRUE(Settle());
  EXPECT_EQ(arrivals, 1);

  panel->names.Show(&entries, [&](NameRow& row, const std::string& entry) {
    FillName(row, entry);
    // The list is asked to move while it is still filling its rows, so the request must survive
    // the rest of that build.
    if (row.index == 2) Names().SpringList(30, false);
  });
  game.Step(0.025, 2);
  EXPECT_EQ(Seen(Names()), Entries(30, 37));
}

TEST_F(ListsTest, ARefreshOrAScrollDuringTheFlyInLeavesEveryRowInItsPlace) {
  panel->names.options.wrapType = UpSide;
  const auto land = [&] {
    game.Step(0.025, 100);
    EXPECT_TRUE(Names().WrapScroll()->IsEnabled());
    return Seen(Names());
  };
  ShowNames();
  // The jump comes while rows are still on their way. They must land at the slots of the new place
  // and not at those they set out for.
  panel->names.ScrollTo(100, false);
  EXPECT_EQ(land(), Entries(100, 107));
  ShowNames();
  entries.resize(3);
  panel->names.Refresh();
  EXPECT_EQ(land(), entries);
  EXPECT_NEAR(panel->names.Place(), 0, 0.02);
}

TEST_F(ListsTest, TheTutorialIsShownTheButtonOfTheFirstEntry) {
  struct GuidedRow : Row {
    // Every row declares this button under the same id, but only the one of entry 0 may be found
    // by it. When scrolling gives the item to another entry, the button must be withdrawn.
    GuideButton guide{this, BtnId::PanelStage_Fight, "BtnGo"};
  };
  const auto shown = [] { return GuideButtons::All().GetBtn(BtnId::PanelStage_Fight); };
  List<GuidedRow> guided(panel.Get(), "Names/Items");
  guided.Show(100, [](GuidedRow&, int) {});
  game.Step();
  EXPECT_EQ(shown(), Names().ItemOf(0)->Find("BtnGo"));
  guided.ScrollTo(50, false);
  EXPECT_FALSE(shown());
}

TEST_F(ListsTest, RowsCanBeCheckedAgainstTheirSkinWithoutEntries) {
  // No list has been shown, so the check must work on the templates alone. It returns the number
  // of lists at fault, and each also logs an error.
  EXPECT_EQ(panel->CheckRows(), 2) << "the cells and the copies have no button";
  EXPECT_EQ(TakeErrors().size(), 2u);
}

}  // namespace
}  // namespace game

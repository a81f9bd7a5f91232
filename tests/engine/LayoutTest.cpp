#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/Table.h"
#include "engine/widgets/text/Label.h"
#include "support/TouchTest.h"

namespace engine {
namespace {

class LayoutTest : public TouchTest {
 protected:
  std::vector<Vector2> Places(const Object& object) {
    std::vector<Vector2> places;
    for (const Ref<Object>& child : object.Children()) places.emplace_back(child->Position());
    return places;
  }
  using Points = std::vector<Vector2>;
};

TEST_F(LayoutTest, AGridFillsItsCellsInOrder) {
  Object& object = Object::Make("Grid", game.UiRoot());
  auto& grid = object.Attach<Grid>();
  grid.cellSize = {100, 50};
  for (const char* name : {"2", "10", "3", "4", "5"}) Object::Make(name, object);

  struct Case {
    const char* why;
    int perLine;
    GridOrder order;
    Pivot pivot;
    bool byName;
    Points places;
  };
  const auto rows = GridOrder::RowsFirst;
  const Case cases[] = {
      {"one line",
       0,
       rows,
       Pivot::TopLeft,
       false,
       {{0, 0}, {100, 0}, {200, 0}, {300, 0}, {400, 0}}},
      {"lines of two",
       2,
       rows,
       Pivot::TopLeft,
       false,
       {{0, 0}, {100, 0}, {0, -50}, {100, -50}, {0, -100}}},
      {"columns of two",
       2,
       GridOrder::ColumnsFirst,
       Pivot::TopLeft,
       false,
       {{0, 0}, {0, -50}, {100, 0}, {100, -50}, {200, 0}}},
      {"around the centre",
       2,
       rows,
       Pivot::Center,
       false,
       {{-50, 50}, {50, 50}, {-50, 0}, {50, 0}, {-50, -50}}},
      {"ten before two",
       0,
       rows,
       Pivot::TopLeft,
       true,
       {{100, 0}, {0, 0}, {200, 0}, {300, 0}, {400, 0}}},
  };
  for (const Case& one : cases) {
    grid.perLine = one.perLine;
    grid.order = one.order;
    grid.pivot = one.pivot;
    grid.byName = one.byName;
    grid.LayOut();
    EXPECT_EQ(Places(object), one.places) << one.why;
  }
}

TEST_F(LayoutTest, HiddenAndDestroyedChildrenTakeNoCellAtOnce) {
  Object& object = Object::Make("Grid", game.UiRoot());
  auto& grid = object.Attach<Grid>();
  for (int i = 0; i < 4; ++i) Object::Make(std::to_string(i), object);
  object.Find("0")->SetActive(false);
  object.Find("2")->Destroy();
  grid.LayOut();
  EXPECT_EQ(object.Find("1")->Position().x, 0);
  EXPECT_EQ(object.Find("3")->Position().x, 100);
}

TEST_F(LayoutTest, ALayoutComesOnceBeforeTheFirstDrawingAndThenOnlyWhenAsked) {
  Object& hidden = Object::Make("Page", game.UiRoot());
  hidden.SetActive(false);
  Object& object = Object::Make("Grid", hidden);
  auto& grid = object.Attach<Grid>();
  Object::Make("A", object);
  Object& b = Object::Make("B", object);
  game.Step();
  EXPECT_EQ(b.Position().x, 0);
  grid.LayOut();  // at once, when asked
  EXPECT_EQ(b.Position().x, 100);
  b.SetPosition({0, 0, 0});
  grid.LayOutLater();
  hidden.SetActive(true);
  game.Step();
  EXPECT_EQ(b.Position().x, 100);
  b.SetPosition({7, 0, 0});
  game.Step();
  EXPECT_EQ(b.Position().x, 7);
  grid.LayOutLater();
  EXPECT_EQ(b.Position().x, 7);
  game.Step();
  EXPECT_EQ(b.Position().x, 100);
}

TEST_F(LayoutTest, ATableStacksWhatItHoldsByItsSize) {
  Object& object = Object::Make("Table", game.UiRoot());
  auto& table = object.Attach<Table>();
  table.gap = 10;
  MakeBlock("Tall", {}, {50, 100}, 0, object);
  Object& inner = Object::Make("Inner", object);
  auto& innerTable = inner.Attach<Table>();
  MakeBlock("1", {}, {50, 20}, 0, inner);
  MakeBlock("2", {}, {50, 20}, 0, inner);
  MakeBlock("Last", {}, {50, 40}, 0, object);
  game.Step();
  EXPECT_EQ(Places(object), Points({{0, -50}, {0, -110}, {0, -180}}));
  inner.Find("1")->Get<Widget>()->SetHeight(60);
  table.LayOutLater();
  innerTable.LayOutLater();
  game.Step();
  EXPECT_EQ(object.Find("Last")->Position().y, -220);
  table.pivot = Pivot::Bottom;
  table.LayOut();
  EXPECT_EQ(object.Find("Last")->Position().y, 20);
}

TEST_F(LayoutTest, ATextCountsWithItsNewSizeInTheNextStatement) {
  Object& object = Object::Make("Table", game.UiRoot());
  auto& table = object.Attach<Table>();
  auto& words = Object::Make("Words", object).Attach<Label>();
  Object& below = MakeBlock("Below", {}, {100, 10}, 0, object);
  words.SetText("one line");
  const int line = words.Height();
  table.LayOut();
  EXPECT_EQ(below.Position().y, -line - 5);
  words.SetText("now\nthree\nlines");
  table.LayOut();
  EXPECT_EQ(below.Position().y, -3 * line - 5);
}

}  // namespace
}  // namespace engine

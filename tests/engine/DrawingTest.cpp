/*
 * Builds small trees of panels, widgets and scene objects and checks the order in which they are
 * drawn, when they are built anew, and how they are batched, clipped and measured. Patch stands
 * for any widget and Spark for anything of the scene; both use one shared page unless a test gives
 * a patch another, which splits its batch. Order() turns the drawing order into a line of names
 * from back to front, so most tests change something and compare that line. It shows changes of
 * depth or parent without a step, while Destroy() needs one first.
 */
#include <cstdlib>

#include "engine/draw/DrawList.h"
#include "engine/draw/Drawable3D.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PictureWidget.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

/// A plain rectangle. Those with the same page form batches.
struct Patch : Widget {
  // Takes effect when the patch is built, so a patch that was built already needs Rebuild() after
  // this or blurs is set.
  std::shared_ptr<Page> page = SharedPage();
  int built = 0;
  bool blurs = false;

  static std::shared_ptr<Page> SharedPage() {
    // Held weakly, so the page lives only as long as something uses it, and a later call makes a
    // new one.
    static std::weak_ptr<Page> shared;
    auto page = shared.lock();
    // The assignment runs from right to left: page owns the new page before the weak pointer looks
    // at it. Given to the weak pointer alone, the page would be gone at once.
    if (!page) shared = page = NewPage();
    return page;
  }
  static std::shared_ptr<Page> NewPage() {
    auto page = std::make_shared<Page>(4, 4);
    // White pixels leave the colour of the corners as it is.
    page->patches.push_back({.pixels = Pixels::Filled(4, 4, 0xffffffff)});
    return page;
  }
  void Build(DrawList& out) override {
    ++built;
    out.page = page;
    out.source = page.get();
    out.blursBehind = blurs;
    const Rect rect = LocalRect();
    // Turns 0 to 1 into 0 to 255 and cuts off the rest: 0.5 gives 127.
    const auto part = [](float value) { return uint8_t(value * 255); };
    const Color& color = GetColor();
    // Corners go round the rectangle from the bottom left by way of the top left. Spark uses the
    // same order.
    for (const Vector2 at : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)}) {
      out.corners.push_back({{rect.x + at.x * rect.width, rect.y + at.y * rect.height},
                             at,
                             part(color.r),
                             part(color.g),
                             part(color.b),
                             part(color.a)});
    }
  }
  void Rebuild() { Changed(); }
};

/// Something of the scene: one quad of a given size.
struct Spark : Drawable3D {
  void Build(SceneList& out, const Camera&) override {
    out.Use(Patch::SharedPage());
    const Vector3 at = GetObject().WorldPosition();
    const auto corner = [&](float x, float y) {
      return SceneList::Corner{at + Vector3(x, y, 0), {0.5f, 0.5f}, 255, 200, 80, 255};
    };
    out.Quad(corner(-20, -20), corner(-20, 20), corner(20, 20), corner(20, -20));
  }
};

class DrawingTest : public EngineTest {
 protected:
  Object& Make(const std::string& name, Ref<Object> parent = {}, Vector3 at = {}) {
    // Without a parent the object goes under the root of the interface.
    Object& made = Object::Make(name, parent ? parent : Ref<Object>(game.UiRoot()));
    made.SetPosition(at);
    return made;
  }
  Panel& MakePanel(const std::string& name, int depth) {
    Panel& panel = Make(name).Attach<Panel>();
    panel.SetDepth(depth);
    return panel;
  }
  Patch& MakePatch(const std::string& name, Ref<Object> parent, int depth = 0, Vector3 at = {}) {
    Patch& patch = Make(name, parent, at).Attach<Patch>();
    patch.SetDepth(depth);
    return patch;
  }
  std::string Order() {
    std::string names;
    for (const Ref<Component>& one : drawing.Order(*game.UiCamera().Get<Camera>())) {
      names += (names.empty() ? "" : " ") + one->GetObject().Name();
    }
    return names;
  }
  Drawing& drawing = Service<Drawing>();
};

TEST_F(DrawingTest, PanelsAreDrawnByDepthThenWidgetsByTheirsThenByTheTree) {
  // The depths are the limits of int, where comparing by subtraction would overflow.
  Panel& highest = MakePanel("highest", 2147483647);
  Panel& mask = MakePanel("mask", -2147483648);
  Panel& first = MakePanel("first", 5);
  Panel& second = MakePanel("second", 5);
  MakePatch("top", highest.GetObject());
  MakePatch("lowest", mask.GetObject());
  MakePatch("b", second.GetObject(), 1);
  Patch& a = MakePatch("a", first.GetObject(), 1);
  Patch& below = MakePatch("below", first.GetObject(), -2147483648);
  MakePatch("root", {});
  EXPECT_EQ(Order(), "lowest root below a b top");
  EXPECT_TRUE(Drawing::IsOver(a, below));
  EXPECT_FALSE(Drawing::IsOver(below, a));

  // Both panels have depth 5, so the tree decides, and the first now comes after the second.
  first.GetObject().SetSiblingIndex(first.GetObject().SiblingIndex() + 1);
  below.SetDepth(1);
  EXPECT_EQ(Order(), "lowest root b a below top");
  EXPECT_TRUE(Drawing::IsOver(below, a)) << "the later one lies on top";

  below.GetObject().PutUnder(second.GetObject());
  a.GetObject().SetActive(false);
  // Widgets of a disabled panel are not handed to another panel; "lowest" is gone until the panel
  // is enabled again.
  mask.SetEnabled(false);
  EXPECT_EQ(Order(), "root b below top");
  a.GetObject().SetActive(true);
  mask.SetEnabled(true);
  highest.GetObject().Destroy();
  game.Step();
  EXPECT_EQ(Order(), "lowest root b below a");
}

TEST_F(DrawingTest, APanelTakesTheWidgetsBelowItFromThePanelAbove) {
  Panel& outer = MakePanel("outer", 1);
  Object& inner = Make("inner", outer.GetObject());
  Patch& patch = MakePatch("patch", inner);
  MakePatch("beside", outer.GetObject());
  EXPECT_EQ(Order(), "patch beside");
  // A panel amid the tree takes over the patch below it. With depth 2 it is drawn after the outer
  // panel's own widgets, although "patch" comes first in the tree.
  Panel& panel = inner.Attach<Panel>();
  panel.SetDepth(2);
  EXPECT_EQ(Order(), "beside patch");
  EXPECT_EQ(patch.GetPanel(), Ref<Panel>(panel));
  panel.Destroy();
  game.Step();
  EXPECT_EQ(Order(), "patch beside");
  EXPECT_EQ(patch.GetPanel(), Ref<Panel>(outer));
}

TEST_F(DrawingTest, OnlyWhatChangedIsBuiltAnew) {
  Panel& panel = MakePanel("panel", 1);
  Patch& moved = MakePatch("moved", panel.GetObject());
  Patch& still = MakePatch("still", panel.GetObject());
  drawing.Prepare();
  // A new position or panel alpha needs no new corners, so the count stays at 1. A new size does
  // need them, but only once for the two calls of Prepare().
  moved.GetObject().SetPosition({10, 0, 0});
  panel.SetAlpha(0.5f);
  drawing.Prepare();
  EXPECT_EQ(moved.built, 1);
  moved.SetSize(20, 20);
  drawing.Prepare();
  drawing.Prepare();
  EXPECT_EQ(moved.built, 2);
  EXPECT_EQ(still.built, 1);
}

TEST_F(DrawingTest, BatchesHaveQueuesThatCountOnOrStandStill) {
  const auto other = Patch::NewPage();
  const auto fill = [&](Panel& panel) {
    for (int i = 0; i < 5; ++i) {
      Patch& patch = MakePatch("patch", panel.GetObject(), i);
      // Three patches on the shared page and two on the other make two batches for each panel.
      if (i >= 3) patch.page = other;
    }
  };
  Panel& fixed = MakePanel("fixed", 1);
  fixed.SetFixedQueue(2900);
  Panel& low = MakePanel("low", 2);
  Panel& high = MakePanel("high", 3);
  for (Panel* panel : {&fixed, &low, &high}) fill(*panel);
  const auto queues = [](Panel& panel) {
    return std::pair(panel.FirstQueue(), panel.BatchCount());
  };
  EXPECT_EQ(queues(fixed), std::pair(2900, 2));
  // A fixed queue takes no numbers from the count: low gets 3000 and 3001, high goes on with 3002
  // and 3003.
  EXPECT_EQ(queues(low), std::pair(3000, 2));
  EXPECT_EQ(queues(high), std::pair(3002, 2));

  const Ref<Patch> last = high.GetObject().Below<Patch>().back();
  Component& follower = low;
  std::vector<int> heard;
  const Ref<DrawBatch> batch = last->Batch();
  follower.On(batch->queueSet, [&] { heard.push_back(batch->Queue()); });
  game.Step();
  // Now this panel joins the count and takes 3000 and 3001. The others move up by two, so the last
  // batch goes from 3003 to 3005.
  fixed.SetFixedQueue({});
  game.Step();
  EXPECT_EQ(heard, (std::vector{3003, 3005}));
  // In front of the three shared patches it can no longer join the other patch of its page, so it
  // needs a batch of its own.
  last->SetDepth(-1);
  EXPECT_NE(last->Batch(), batch) << "it stands before the others now";
}

TEST_F(DrawingTest, AnEffectStaysJustAboveItsWidget) {
  Panel& low = MakePanel("low", 1);
  Panel& high = MakePanel("high", 2);
  Patch& bound = MakePatch("bound", low.GetObject(), 1);
  MakePatch("other", low.GetObject(), 2);
  MakePatch("over", high.GetObject(), 5);
  // The effect sits in the higher panel, but following a widget outweighs that: it is drawn right
  // after "bound" wherever that goes.
  Make("effect", high.GetObject()).Attach<Spark>().Follow(bound);
  EXPECT_EQ(Order(), "bound effect other over");
  bound.SetDepth(3);
  EXPECT_EQ(Order(), "other bound effect over");
  // A new page puts the widget into another batch, and the effect must move along with it.
  bound.page = Patch::NewPage();
  bound.Rebuild();
  EXPECT_EQ(Order(), "other bound effect over");
  bound.GetObject().PutUnder(high.GetObject());
  EXPECT_EQ(Order(), "other bound effect over");
  bound.SetDepth(6);
  EXPECT_EQ(Order(), "other over bound effect");
}

TEST_F(DrawingTest, ThingsOfTheSceneLieAmongWidgetsByNearnessOrQueue) {
  Panel& panel = MakePanel("panel", 1);
  MakePatch("ground", panel.GetObject(), 0);
  MakePatch("near", panel.GetObject(), 1, {0, 0, -900});
  // A lower z is nearer to the camera, so -550 lies between the patches at 0 and -900.
  Spark& preview = Make("preview", {}, {0, 0, -550}).Attach<Spark>();
  EXPECT_EQ(Order(), "ground preview near");
  Make("farther", {}, {0, 0, -500}).Attach<Spark>();
  EXPECT_EQ(Order(), "ground farther preview near");
  // A queue outweighs nearness. Both patches share the batch with queue 3000, so 3001 comes after
  // them.
  preview.SetQueue(3001);
  EXPECT_EQ(Order(), "ground farther near preview");
  preview.SetQueue(3000);
  EXPECT_EQ(Order(), "preview ground farther near") << "right before the first batch of that queue";
  panel.SetFixedQueue(2999);
  EXPECT_EQ(Order(), "ground farther near preview");
}

TEST_F(DrawingTest, RegionsClipAndMeasureEvenAtScaleZero) {
  Object& dialog = Make("dialog");
  Panel& list = Make("list", dialog, {100, 0, 0}).Attach<Panel>();
  list.SetClipping(true);
  // A clip region gives its centre and size, unlike LocalRect(), which starts at a corner. With
  // the offset the centre is (0, -30), and as the list stands at x = 100, it covers 0 to 200
  // across and -80 to 20 upwards.
  list.SetClipRegion({0, 20, 200, 100});
  int moves = 0;
  list.onClipMove = [&](Panel&) { ++moves; };
  list.SetClipOffset({0, -50});
  // Setting the same offset again must not report a move.
  list.SetClipOffset({0, -50});
  EXPECT_EQ(moves, 1);
  EXPECT_EQ(list.FinalRegion(), (Rect{0, -30, 200, 100}));
  EXPECT_EQ(list.WorldCorners()[0], Vector3(0, -80, 0));
  EXPECT_EQ(list.WorldCorners()[2], Vector3(200, 20, 0));
  EXPECT_TRUE(list.Shows({199, -79, 0}));
  EXPECT_FALSE(list.Shows({199, 21, 0}));

  MakePatch("inside", list.GetObject());
  // Patches are 100 by 100 unless sized, so this one starts at y = 50, above the region's top at
  // 20.
  MakePatch("above", list.GetObject(), 0, {0, 100, 0});
  Panel& nested = Make("nested", list.GetObject()).Attach<Panel>();
  nested.SetClipping(true);
  // Seen from the list, this region spans x from 50 to 150, so "left" misses it. "low" lies inside
  // it but ends at y = -90, below the list's own edge at -80, so both regions must count.
  nested.SetClipRegion({100, 0, 100, 1000});
  MakePatch("left", nested.GetObject(), 0, {-50, 0, 0});
  MakePatch("low", nested.GetObject(), 0, {60, -140, 0});
  MakePatch("right", nested.GetObject(), 0, {60, 0, 0});
  EXPECT_EQ(Order(), "inside right");

  // Scale 0 has no inverse. The corners must still come back as finite numbers within the region's
  // own reach, 100 across and 80 down.
  dialog.SetScale(0);
  for (const Vector3& corner : list.WorldCorners()) {
    const Vector3 local = list.GetObject().ToLocal(corner);
    EXPECT_TRUE(std::isfinite(local.x) && std::abs(local.x) < 101) << local.x;
    EXPECT_TRUE(std::isfinite(local.y) && std::abs(local.y) < 81) << local.y;
  }
  // Preparing at scale 0 must leave nothing behind that hides the widgets once the scale returns.
  drawing.Prepare();
  dialog.SetScale(1);
  EXPECT_EQ(Order(), "inside right");
}

TEST_F(DrawingTest, SoftEdgesFadeWithoutGapsOrOverlaps) {
  // Each plane has a normal, a distance and the width of its soft edge. Together they keep x from
  // 0 to 100 and y from 0 up, fading over 10 on the left and 20 on the right.
  const std::vector<ClipPlane> planes{{{1, 0, 0}, 0, 10}, {{0, 1, 0}, 0, 0}, {{-1, 0, 0}, 100, 20}};
  const auto corner = [](float x, float y) {
    return SceneList::Corner{{x, y, 0}, {x / 200, y / 200}, 200, 200, 200, 200};
  };
  const std::array quad{corner(-100, -100), corner(-100, 100), corner(100, 100), corner(100, -100)};
  std::vector<SceneList::Corner> out;
  AddClipped(quad, planes, out);
  float area = 0;
  // The result is a list of quads, four corners each. Their areas are summed by the cross products
  // of neighbouring corners, and a gap or an overlap would move the sum away from 100 * 100.
  for (size_t i = 0; i < out.size(); i += 4) {
    for (size_t k = 0; k < 4; ++k) {
      const SceneList::Corner &a = out[i + k], &b = out[i + (k + 1) % 4];
      area += (a.at.x * b.at.y - b.at.x * a.at.y) / 2;
      const float left = std::clamp(a.at.x / 10, 0.0f, 1.0f);
      const float right = std::clamp((100 - a.at.x) / 20, 0.0f, 1.0f);
      // Alpha is 0 at x = 0, full from 10 to 80 and 0 again at 100. The other edges are hard and
      // do not alter it.
      EXPECT_NEAR(a.a, 200 * left * right, 1.5f);
      EXPECT_NEAR(a.uv.x, a.at.x / 200, 1e-4f);
    }
  }
  EXPECT_NEAR(std::abs(area), 100 * 100, 0.1f);
}

TEST_F(DrawingTest, BoundsHoldAllWidgetsBelow) {
  Object& group = Make("group", {}, {100, 0, 0});
  MakePatch("left", group, 0, {-100, 0, 0}).SetSize(40, 20);
  Patch& right = MakePatch("right", group, 0, {100, 0, 0});
  right.SetPivot(Pivot::BottomLeft);
  // A width of 0 becomes 1. With its pivot at the bottom left, the patch spans x from 200 to 201
  // and y from 0 to 300 as seen from the root.
  right.SetSize(0, 300);
  EXPECT_EQ(right.Width(), 1);
  MakePatch("hidden", group, 0, {0, 900, 0}).GetObject().SetActive(false);
  const auto bounds = Widget::BoundsBelow(group, game.UiRoot());
  ASSERT_TRUE(bounds);
  EXPECT_EQ(bounds->low, Vector3(-20, -10, 0));
  EXPECT_EQ(bounds->high, Vector3(201, 300, 0));
  // Measured from the group itself and with hidden widgets included, the top is 900 + 50 = 950.
  EXPECT_EQ(Widget::BoundsBelow(group, group, true)->high, Vector3(101, 950, 0));
  EXPECT_FALSE(Widget::BoundsBelow(Make("empty"), group));
}

TEST_F(DrawingTest, CamerasCarryPointsToTheScreenAndBack) {
  Camera& flat = *drawing.Cameras()[0];
  EXPECT_EQ(Vector2(flat.ToScreen({-568, -320, 0})), Vector2(0, 0));
  // The middle of the interface falls on (568, 320) of the screen, so both numbers are simply
  // added.
  EXPECT_EQ(Vector2(flat.ToScreen({100, 50, 0})), Vector2(668, 370));

  Object& eye = Object::Make("eye");
  eye.SetPosition({3, 2, -10});
  eye.SetEuler({10, 30, 0});
  Camera& deep = eye.Attach<Camera>();
  deep.viewAngle = 60;
  // This part starts at (100, 100) and is 400 by 300, so a point straight ahead appears at its
  // middle, (300, 250). The z of a screen point is the distance ahead, which lets ToWorld() find
  // the way back.
  deep.part = {100, 100, 400, 300};
  const Vector3 ahead = eye.ToWorld({0, 0, 7});
  const Vector3 seen = deep.ToScreen(ahead);
  EXPECT_NEAR(seen.x, 300, 0.01f);
  EXPECT_NEAR(seen.y, 250, 0.01f);
  EXPECT_NEAR(seen.z, 7, 0.001f);
  const Vector3 point(4, 1, 2);
  EXPECT_LT(glm::distance(deep.ToWorld(deep.ToScreen(point)), point), 1e-4f);
  const auto hit = deep.RayThrough(Vector2(deep.ToScreen(point))).MeetsPlane({0, 0, 2}, {0, 0, 1});
  ASSERT_TRUE(hit);
  EXPECT_LT(glm::distance(*hit, point), 1e-3f);
  // The eye stands at z = -10 and looks towards higher z, so its ray cannot reach a plane at -20.
  EXPECT_FALSE(deep.RayThrough({300, 250}).MeetsPlane({0, 0, -20}, {0, 0, 1})) << "behind it";
  EXPECT_EQ(drawing.Cameras().back(), Ref<Camera>(flat)) << "the interface lies over the scene";
}

/// Every look at once. Set PICTURES to a folder to see it.
TEST_F(DrawingTest, TheScreenAsPng) {
  Panel& panel = MakePanel("panel", 3);
  MakePatch("ground", panel.GetObject(), 0).SetSize(1000, 500);
  Patch& red = MakePatch("red", panel.GetObject(), 1, {-200, 100, 0});
  red.SetColor({0.8f, 0.1f, 0.1f, 0.7f});
  Panel& list = MakePanel("list", 4);
  list.SetClipping(true);
  list.SetClipRegion({200, 0, 300, 300});
  list.SetClipSoftness({40, 20});
  for (int i = 0; i < 6; ++i) {
    // The rows lie 80 apart from y = 200 down to -200, while the region ends at 150 and -150. The
    // outermost rows fall outside, and the next ones are cut within the soft edge.
    MakePatch("row", list.GetObject(), 0, {200, 200 - float(i) * 80, 0}).SetSize(280, 70);
  }
  for (const Ref<Patch>& row : list.GetObject().Below<Patch>())
    row->SetColor({0.1f, 0.3f, 0.8f, 1});
  Make("spark", red.GetObject(), {50, 50, 0}).Attach<Spark>().Follow(red);
  Patch& mask = MakePatch("blur", MakePanel("dialog", 9).GetObject());
  mask.blurs = true;
  mask.SetSize(1500, 400);
  mask.GetObject().SetPosition({0, -100, 0});
  MakePatch("window", mask.GetObject(), 1).SetSize(100, 60);
  // The stage stands far to the side and has its own camera, whose picture is shown by a widget of
  // the interface.
  Object& stage = Make("stage", game.Root3D(), {1000, 0, 0});
  stage.SetRenderLayer(0);
  Make("actor", stage).Attach<Spark>();
  Make("behind", stage, {30, 30, 60}).Attach<Spark>();
  Camera& eye = Make("eye", stage, {0, 0, -100}).Attach<Camera>();
  eye.viewAngle = 60;
  eye.clearColor = Color{0.2f, 0.5f, 0.3f, 1};
  PictureWidget& view = Make("view", panel.GetObject(), {-400, -150, 0}).Attach<PictureWidget>();
  view.SetPicture(eye.DrawIntoPicture(200, 160));
  // Comes after SetPicture(), as the size is taken from the picture.
  view.MakeNativeSize();
  const std::string png = drawing.Picture();
  // The first byte of a PNG is not a letter, so the name starts at the second. The look itself is
  // left to whoever opens the saved picture.
  EXPECT_EQ(png.substr(1, 3), "PNG");
  if (const char* folder = std::getenv("PICTURES")) {
    std::ofstream(std::string(folder) + "/drawing.png") << png;
  }
}

}  // namespace
}  // namespace engine

#include <cstdlib>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawable3D.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Window.h"
#include "engine/widgets/Panel.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

/// A plain rectangle. Those with the same page form batches.
struct Patch : Widget {
  std::shared_ptr<Page> page = SharedPage();
  int built = 0;

  static std::shared_ptr<Page> SharedPage() {
    static const auto page = NewPage();
    return page;
  }
  static std::shared_ptr<Page> NewPage() {
    auto page = std::make_shared<Page>(4, 4);
    page->pixels.assign(16, 0xffffffff);
    return page;
  }
  void Build(DrawList& out) override {
    ++built;
    out.page = page;
    out.source = page.get();
    const Rect rect = LocalRect();
    const auto part = [](float value) { return uint8_t(value * 255); };
    const Color& color = GetColor();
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

TEST_F(DrawingTest, APictureOfAll) {
  Panel& panel = MakePanel("panel", 3);
  MakePatch("ground", panel.GetObject(), 0).SetSize(1000, 500);
  Patch& red = MakePatch("red", panel.GetObject(), 1, {-200, 100, 0});
  red.SetColor({0.8f, 0.1f, 0.1f, 0.7f});
  Panel& list = MakePanel("list", 4);
  list.SetClipping(true);
  list.SetClipRegion({200, 0, 300, 300});
  list.SetClipSoftness({40, 20});
  for (int i = 0; i < 6; ++i) {
    MakePatch("row", list.GetObject(), 0, {200, 200 - float(i) * 80, 0}).SetSize(280, 70);
  }
  for (const Ref<Patch>& row : list.GetObject().Below<Patch>())
    row->SetColor({0.1f, 0.3f, 0.8f, 1});
  Make("spark", red.GetObject(), {50, 50, 0}).Attach<Spark>().Follow(red);
  const std::string png = drawing.Picture();
  EXPECT_EQ(png.substr(1, 3), "PNG");
  if (const char* folder = std::getenv("PICTURES")) {
    std::ofstream(std::string(folder) + "/drawing.png") << png;
  }
}

}  // namespace
}  // namespace engine

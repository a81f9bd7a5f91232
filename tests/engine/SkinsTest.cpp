/*
 * Writes small skins into a temporary folder, builds objects from them and checks the tree, the
 * fields and the complaints in the log. Sign is the probe: it is registered as a component class,
 * its fields are set from attributes, and its first hook records whether its target was already
 * known. The fixture points Resources at the folder and catches logged errors in lines, so a skin
 * must be written before Make asks for it.
 */
#include "engine/skins/Skin.h"
#include "engine/storage/Resources.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

/// Remembers what stood around it when its first hook ran.
struct Sign : Component {
  std::string text;
  int size = 0;
  Ref<Object> target;
  std::vector<Ref<Sign>> others;
  std::string seen;

  // The names given here are the attribute names that the skins below use.
  static void DescribeFields(Fields& fields) {
    fields.Add("text", &Sign::text)
        .Add("size", &Sign::size)
        .Add("target", &Sign::target)
        .Add("others", &Sign::others);
  }
  void Created() override {
    seen = GetObject().Path() + " sees " + (target ? target->Name() : "nothing");
  }
};

/// Skins written by the test into a folder of its own.
class SkinsTest : public EngineTest {
 protected:
  SkinsTest() {
    std::string name = testing::TempDir() + "skinsXXXXXX";
    // mkdtemp replaces the six X in place, so it needs a writable buffer and not a literal.
    folder = mkdtemp(name.data());
    shipped = Resources::Folder();
    Resources::SetFolder(folder);
    game.Types().Add<Sign>("Sign");
    Log::OnLine().Add(places, [this](const LogLine& line) {
      if (line.level >= LogLevel::Error) lines.push_back(line.place + " " + line.text);
    });
  }
  ~SkinsTest() override {
    // The shipped folder comes back first, so Resources does not go on pointing at a deleted one.
    Resources::SetFolder(shipped);
    std::filesystem::remove_all(folder);
  }

  void Write(const std::string& path, const std::string& xml) {
    const auto file = std::filesystem::path(folder) / (path + ".skin.xml");
    // An ofstream does not create folders, and a path such as Game/Board needs one.
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << xml;
  }

  std::string folder, shipped;
  std::vector<std::string> lines;
  struct Places : Referable {
  } places;
};

TEST_F(SkinsTest, MakesTheWholeTreeBeforeAnyHookRuns) {
  // The root refers to A and B before they are written, so references can only be linked once the
  // whole tree stands. The bar separates the entries of a list.
  Write("Game/Board", R"(
    <skin>
      <Sign target="@A/B" others="@/A|@/A/B"/>
      <node name="A" at="10,-20" turn="90" scale="2" tag="x" layer="9">
        <Sign text="a" target="@/ End "/>
        <node name="B" active="0"><Sign size="7" enabled="0"/></node>
      </node>
      <node name=" End "/>
    </skin>)");
  Object& parent = Object::Make("parent");
  parent.SetRenderLayer(3);
  const Ref<Object> board = Skin::Make("Game/Board", parent, {1, 2, 3});
  EXPECT_EQ(board->Name(), "Board");
  EXPECT_EQ(board->Position(), Vector3(1, 2, 3));
  EXPECT_EQ(board->RenderLayer(), 3);
  EXPECT_EQ(board->Get<Sign>()->seen, "parent/Board sees B");
  EXPECT_EQ(board->Get<Sign>()->others[1]->size, 7);

  const Ref<Object> a = board->Find("A"), b = board->Find("A/B");
  EXPECT_EQ(a->Get<Sign>()->seen, "parent/Board/A sees  End ");
  EXPECT_EQ(a->Position(), Vector3(10, -20, 0));
  EXPECT_NEAR(a->Euler().z, 90, 1e-3);
  EXPECT_EQ(a->Scale(), Vector3(2));
  EXPECT_EQ(a->Tag(), "x");
  // B has no layer of its own and takes 9 from A, as the board took 3 from its parent.
  EXPECT_EQ(b->RenderLayer(), 9);
  EXPECT_FALSE(b->IsActive());
  EXPECT_FALSE(b->Get<Sign>()->IsEnabled());
  EXPECT_EQ(b->Get<Sign>()->seen, "") << "a hidden object has not begun yet";
}

TEST_F(SkinsTest, TakesOverBaseSkins) {
  Write("Common/Button", R"(
    <skin><Sign text="words" size="5" target="@/Mark"/><node name="Mark"/></skin>)");
  Write("Common/Window", R"(
    <skin>
      <node name="Title" at="0,9"><Sign text="old" size="1"/><Sign text="second"/></node>
      <node name="Close"/>
      <node name="Ok" base="Common/Button"/>
    </skin>)");
  // Nodes are matched with the base by name and the Signs in them by order: the first Sign of
  // Title is changed, the second removed. New is written first but lands behind what the base
  // brought.
  Write("Game/Shop", R"(
    <skin base="Common/Window">
      <node name="New" base="Common/Button"><Sign text="buy"/></node>
      <node name="Close" remove="1"/>
      <node name="Title"><Sign text="shop"/><Sign remove="1"/></node>
      <node name="Ok"><Sign size="6"/></node>
    </skin>)");
  const Ref<Object> shop = Skin::Make("Game/Shop");
  ASSERT_EQ(shop->ChildCount(), 3);
  EXPECT_EQ(shop->Child(2)->Name(), "New");
  const Ref<Object> title = shop->Find("Title"), ok = shop->Find("Ok"), added = shop->Find("New");
  EXPECT_EQ(title->Position().y, 9);
  ASSERT_EQ(title->GetAll<Sign>().size(), 1u);
  EXPECT_EQ(title->Get<Sign>()->text, "shop");
  EXPECT_EQ(title->Get<Sign>()->size, 1);
  EXPECT_EQ(ok->Get<Sign>()->text, "words");
  EXPECT_EQ(ok->Get<Sign>()->size, 6);
  // "@/" of a skin used inside another one means its own root.
  EXPECT_EQ(ok->Get<Sign>()->target, ok->Find("Mark"));
  EXPECT_EQ(added->Get<Sign>()->target, added->Find("Mark"));
}

TEST_F(SkinsTest, TellsWhatIsUnknownAndBuildsTheRest) {
  Write("Loop", R"(<skin base="Loop"/>)");
  Write("Bad", R"(<skin base="Nowhere">
      <Spite/>
      <Sign color="1" size="big"
            text="kept"/>
      <node name="A" at="here"><Sign target="@B"/></node>
    </skin>)");
  const Ref<Object> bad = Skin::Make("Bad");
  EXPECT_EQ(bad->Get<Sign>()->text, "kept");
  EXPECT_TRUE(bad->Find("A"));
  EXPECT_TRUE(Skin::Make("Loop"));
  // Unknown names and bad node attributes are reported while the tree is built; field values are
  // read afterwards, which is why size turns up after the node written below it.
  EXPECT_EQ(lines, (std::vector<std::string>{
                       "Bad.skin.xml:1 there is no base skin Nowhere",
                       "Bad.skin.xml:2 there is no component class Spite",
                       "Bad.skin.xml:3 Sign has no field color",
                       "Bad.skin.xml:5 a node cannot have at=\"here\"",
                       "Bad.skin.xml:3 size=\"big\" cannot be read",
                       "Bad.skin.xml:5 target=\"@B\" leads nowhere",
                       "Loop.skin.xml:1 the skin Loop is its own base",
                   }));
  // Empties the collected errors, so that the last count covers Broken alone.
  TakeErrors();
  EXPECT_FALSE(Skin::Make("Missing"));
  // A skin that does not exist is a warning, one that cannot be parsed an error.
  EXPECT_EQ(warnings.size(), 1u);
  Write("Broken", "<skin><node></skin>");
  EXPECT_FALSE(Skin::Make("Broken"));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
}  // namespace engine

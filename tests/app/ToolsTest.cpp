#include <map>

#include "app/assets/PellumAdapter.h"
#include "app/log/Logger.h"
#include "app/text/EncryptUtils.h"
#include "app/tools/DrawOrder.h"
#include "app/tools/IOUtils.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/motion/Shape.h"
#include "engine/storage/Bytes.h"
#include "engine/text/Format.h"
#include "engine/text/Xml.h"
#include "support/AppTest.h"

namespace game {
namespace {

using ToolsTest = AppTest;

enum Plain { Seven = 7 };

TEST_F(ToolsTest, AnyObjectIsALineOfTheLog) {
  const std::vector<uint8_t> bytes{1, 2, 3};
  const int* nothing = nullptr;
  EXPECT_EQ(Debugger::ObjectToString(std::vector{1, 2}), "解析=[1,2]");
  EXPECT_EQ(Debugger::ObjectToString(std::map<int, std::string>{{1, "a"}, {2, "b"}}),
            "解析=[{k:1,v:a},{k:2,v:b}]");
  EXPECT_EQ(Debugger::ObjectToString("é\t\""), "解析=\\u00E9\\t\\\"");
  EXPECT_EQ(TolanJson().Describe(std::tuple_size_v<std::tuple<int>>), "1");
  EXPECT_EQ(TolanJson().Describe(std::vector{true, false}), "[true,false]");
  EXPECT_EQ(TolanJson().Describe(std::vector<std::optional<float>>{1.5f, {}}), "[1.5,null]");
  EXPECT_EQ(TolanJson().Describe(Seven), "7");
  EXPECT_EQ(TolanJson().Describe(WallTime{2020, 1, 2, 3, 4, 5}), "2020-01-02 03:04:05");
  EXPECT_EQ(TolanJson().Describe(bytes), "AQID");
  EXPECT_EQ(TolanJson().Describe(nothing), "null");
  EXPECT_EQ(Logger::ObjectToString("é", 1), "解析=é  ,  解析=1  ,  ");
}

TEST_F(ToolsTest, TheWorkOnFilesIsTimed) {
  Time().SetZoneOffset(8 * 3600);
  Time().SetDeviceTime(3600 + 5 * 60 + 3.0071);  // 9:05:03 there
  for (int i = 0; i < 1000; ++i) Time().Advance(0);
  EXPECT_EQ(Logger::AddDT("x"), Format("09:05:03.7-{0}: x", Time().FrameNumber() % 999));
}

TEST_F(ToolsTest, FilesAreCopiedComparedAndCleared) {
  const std::string from = folder + "/from", to = from + "/to";
  ASSERT_TRUE(IOUtils::WriteFile(from + "/a.xml", "a"));
  ASSERT_TRUE(IOUtils::WriteFile(from + "/deep/b.txt", "b"));
  ASSERT_TRUE(IOUtils::WriteFile(from + "/skip/c.txt", "c"));
  const auto names = [](const std::vector<std::string>& files) {
    std::string all;
    for (const std::string& file : files) all += std::filesystem::path(file).filename().native();
    return all;
  };
  EXPECT_EQ(names(IOUtils::GetFiles(from, "*", IOUtils::TopDirectoryOnly)), "a.xml");
  EXPECT_EQ(names(IOUtils::GetFiles(from, "?.*", IOUtils::AllDirectories, {".xml"})), "b.txtc.txt");

  EXPECT_TRUE(IOUtils::CopyDirectory(from, to, {"skip"}));  // into itself
  EXPECT_EQ(names(Files::List(to)), "a.xmlb.txt");
  EXPECT_TRUE(IOUtils::FileEqual(from + "/a.xml", to + "/a.xml"));
  EXPECT_FALSE(IOUtils::FileEqual(from + "/a.xml", to + "/deep/b.txt"));
  EXPECT_FALSE(IOUtils::FileEqual(from + "/a.xml", to + "/none"));

  EXPECT_TRUE(IOUtils::CopyFile(from + "/a.xml", from + "/new/d.xml", false, true));
  EXPECT_FALSE(Files::Exists(from + "/a.xml"));
  EXPECT_FALSE(IOUtils::CopyFile(from + "/new/d.xml", from + "/new/../new/d.xml", true, true));
  EXPECT_FALSE(IOUtils::CopyFile(from + "/none", from + "/new/d.xml", true));
  EXPECT_FALSE(IOUtils::CopyFile(to + "/deep/b.txt", from + "/new/d.xml", false, true));
  TakeErrors();
  EXPECT_EQ(Files::Read(from + "/new/d.xml"), "a");

  EXPECT_TRUE(IOUtils::ClearDirectory(from));
  EXPECT_TRUE(std::filesystem::is_empty(from));
}

TEST_F(ToolsTest, DocumentsAndPicturesAreWritten) {
  const auto document = Xml::Parse("<a><b c='1'>二</b></a>");
  ASSERT_TRUE(IOUtils::WriteFile(folder + "/a.xml", *document));
  EXPECT_EQ(Files::Read(folder + "/a.xml"), "<a>\n\t<b c=\"1\">二</b>\n</a>\n");

  const auto picture = Picture::Load("kit/icon/coin");
  ASSERT_TRUE(IOUtils::SavePNG(*picture, {Look::Grey}, folder, "coin"));
  const auto saved = Pixels::Decode(*Files::Read(folder + "/coin.png"));
  ASSERT_TRUE(saved);
  EXPECT_EQ(Vector2(saved->width, saved->height), picture->Size());

  auto& camera = Object::Make("Camera").Attach<Camera>();
  EXPECT_FALSE(IOUtils::SavePNG(camera, folder, "view"));
  camera.DrawIntoPicture(30, 20);
  ASSERT_TRUE(IOUtils::SavePNG(camera, folder, "view"));
  EXPECT_EQ(Pixels::Decode(*Files::Read(folder + "/view.png"))->width, 30);
}

TEST_F(ToolsTest, AFileIsPackedBesideItself) {
  const std::string file = folder + "/a.txt";
  ASSERT_TRUE(Files::Write(file, "packed"));
  EXPECT_EQ(PellumAdapter::CompressFile(file, true), folder + "/a.zip");
  EXPECT_FALSE(Files::Exists(file));
  EXPECT_EQ(PellumAdapter::CompressFile(folder + "/a.zip", true), "") << "it would eat itself";
  EXPECT_EQ(PellumAdapter::Uncompress(*Files::Read(folder + "/a.zip"), "a.txt"), "packed");
  EXPECT_EQ(EncryptUtils::md5file(folder + "/a.zip"), Md5(*Files::Read(folder + "/a.zip")));
  EXPECT_THROW(EncryptUtils::md5file(folder + "/none"), std::runtime_error);
}

TEST_F(ToolsTest, SomeBytesNearTheBeginningAreTurnedOver) {
  std::vector<uint8_t> bytes(5000);
  size_t shortest = 0;
  const auto changed = [&](size_t length) {
    std::vector<uint8_t> part(length);
    EncryptUtils::ABEncrypt(part);
    return std::ranges::count(part, 0xff);
  };
  while (shortest < 5000 && changed(shortest + 1) == 0) ++shortest;
  EXPECT_EQ(changed(shortest + 1), 205);
  EXPECT_EQ(changed(5000), 205);
  EncryptUtils::ABEncrypt(bytes);
  EncryptUtils::ABDecrypt(bytes);
  EXPECT_EQ(std::ranges::count(bytes, 0), 5000);
}

TEST_F(ToolsTest, ThingsOfTheSceneTakeTheirQueueFromPanelsAndWidgets) {
  auto& panel = Object::Make("Panel", game.UiRoot()).Attach<Panel>();
  panel.SetFixedQueue(3000);
  Object& one = Object::Make("one", game.UiRoot());
  auto& shape = one.Attach<Shape>();
  auto& sorting = one.Attach<UIRendererSorting>();
  sorting.targetPanel = panel;
  sorting.renderQueueOffset = 5;
  game.Step();
  EXPECT_EQ(shape.Queue(), 3005);

  one.Attach<FixTrailRenderer>().panel = panel;
  game.Step();
  EXPECT_EQ(shape.Queue(), 3000);

  Object& pair = Object::Make("pair", game.UiRoot());
  Shape* twins[] = {&Object::Make("a", pair).Attach<Shape>(),
                    &Object::Make("b", pair).Attach<Shape>()};
  game.Step();
  twins[0]->SharedMaterial().queue = 2000;  // both have the same material
  ASSERT_EQ(twins[1]->Queue(), 2000);
  auto& queue = pair.Attach<ParticleSystemRenderQueue>();
  game.Step();
  EXPECT_EQ(twins[1]->Queue(), 3010);
  queue.Reset();
  EXPECT_EQ(twins[0]->Queue(), 2000);
}

TEST_F(ToolsTest, ShapesBecomeOne) {
  Object& ground = Object::Make("ground", game.UiRoot());
  for (const char* name : {"a", "b"}) {
    Object::Make(name, ground).Attach<Shape>().MakeRectangle({10, 10});
  }
  ground.Attach<CombineMeshes>();
  game.Step();
  EXPECT_EQ(ground.Get<Shape>()->Pieces().size(), 2u);
  EXPECT_TRUE(ground.IsActive());
  EXPECT_FALSE(ground.Find("a")->IsActive());
}

}  // namespace
}  // namespace game

#include "app/assets/PellumAdapter.h"
#include "app/device/AdReporter.h"
#include "app/device/Identity.h"
#include "app/device/NotificationManager.h"
#include "app/start/AppData.h"
#include "app/text/Encrypt.h"
#include "app/text/StringTool.h"
#include "app/time/TimeMgr.h"
#include "app/tools/ObjectPool.h"
#include "app/tools/RandomTool.h"
#include "engine/host/RecordingHost.h"
#include "engine/storage/Bytes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Numbers.h"
#include "support/AppTest.h"

namespace game {
namespace {

class DeviceTest : public AppTest {
 protected:
  DeviceTest() {
    auto made = std::make_unique<RecordingHost>();
    host = made.get();
    Host::Use(std::move(made));
    AppData::Get().productName = "三国";
  }
  RecordingHost* host;
};

TEST_F(DeviceTest, AnInstallationKeepsItsId) {
  game.Random().Script({0.04213f});
  const std::string id = PhysicalNetworkInterface::Mac();
  EXPECT_EQ(id, "42131600028800000");
  EXPECT_EQ(PhysicalNetworkInterface::Mac(), id);

  Folders::SetData(data.Path() + "/of an older version");
  Preferences::Set("mac", "the id of that time");
  EXPECT_EQ(PhysicalNetworkInterface::Mac(), "the id of that time");
  Preferences::Delete("mac");
  Files::Delete(data.Path() + "/device.txt");
  Folders::SetData(data.Path());  // read anew, as after a start
  EXPECT_EQ(PhysicalNetworkInterface::Mac(), id) << "without its own file";
  Folders::SetData(data.Path() + "/of an older version");
  EXPECT_EQ(PhysicalNetworkInterface::Mac(), "the id of that time") << "without the settings";
  Folders::SetData(data.Path());
  EXPECT_EQ(PhysicalNetworkInterface::GetIP4(), "192.168.1.5");
  AppData::Get().channelAccount = id;
  EXPECT_TRUE(AppData::Get().GuestLogined());
}

TEST_F(DeviceTest, ItsFileTellsWhoTheGuestIsUnlessItHoldsNoId) {
  const std::string rubbish(100'000, '7');
  const struct {
    std::string file, setting, expected;
  } cases[] = {
      {"1234", "1239", "1234"},     {"1234\n", "1234", "1234"}, {rubbish, "1239", "1239"},
      {"\x01\xFF", "1239", "1239"}, {"1234", rubbish, "1234"},
  };
  int number = 0;
  for (const auto& one : cases) {
    Folders::SetData(data.Path() + "/" + std::to_string(++number));
    const std::string file = Folders::Data() + "/device.txt";
    ASSERT_TRUE(Files::Write(file, one.file));
    Preferences::Set("mac", one.setting);
    EXPECT_EQ(PhysicalNetworkInterface::Mac(), one.expected) << "case " << number;
    EXPECT_EQ(Preferences::GetText("mac"), one.expected) << "case " << number;
    EXPECT_EQ(Trimmed(Files::Read(file).value_or("")), one.expected) << "case " << number;
    const bool isReplaced = Trimmed(one.file) != one.expected;
    EXPECT_EQ(Files::Exists(file + ".unreadable"), isReplaced) << "case " << number;
    EXPECT_EQ(TakeErrors().size(), size_t(isReplaced)) << "case " << number;
  }
}

TEST_F(DeviceTest, RemindersFollowTheServersClock) {
  NotificationManager reminders;
  TimeMgr& clock = Service<TimeMgr>();
  const double now = game.Time().DeviceTime();
  struct Case {
    double ahead, delay;
  };
  for (const auto& [ahead, delay] : {Case{120, 600}, Case{0, 600}, Case{-120, 720}}) {
    clock.SetServerTime(now + ahead);
    reminders.SendAfter(400, "体力已满", 600);
    EXPECT_EQ(host->alarms[400].seconds, delay) << ahead;
  }
  clock.SetServerTime(now);
  reminders.SendAt(101, "回来了", now - 1);
  EXPECT_FALSE(host->alarms.contains(101));
  reminders.SendAt(101, "回来了", now, true);
  EXPECT_EQ(host->alarms[101].title, "三国");
  EXPECT_TRUE(host->alarms[101].repeats);
  EXPECT_THROW(reminders.SendAfter(1, "", 5), std::invalid_argument);
  reminders.Cancle(101);
  EXPECT_EQ(host->alarms.size(), 1u);
  reminders.Dispose();
  reminders.ClearAll();
  reminders.SendAfter(1, "later", 5);
  EXPECT_EQ(host->alarms.size(), 1u);
}

TEST_F(DeviceTest, ReportsToAdvertisingNetworks) {
  AppData::Get().gmUrl = "http://g";
  AppData::Get().appId = "9";
  EXPECT_EQ(AdReporter::JRTTSDK().AddressOf(""),
            "http://g/jrtt/conv.php?muid=test-device&apptype=android");
  EXPECT_EQ(AdReporter::ZHTSDK().AddressOf("x"),
            "http://g/zht/conv.php?muid=test-device&apptype=android&appid=9&client_ip=192.168.1.5&"
            "type=x");
  host->deviceId = "";
  EXPECT_EQ(AdReporter::HCSDK().AddressOf(""),
            "http://g/hc/conv.php?muid=D41D8CD98F00B204E9800998ECF8427E");
  EXPECT_EQ(AdReporter::HCSDK().MeaningOf("-1"), "缺少必要的参数");
  EXPECT_EQ(AdReporter::ZHTSDK().MeaningOf("-14"), "非法的转化时间");
  EXPECT_EQ(AdReporter::ZHTSDK().MeaningOf("-5"), "");
  EXPECT_EQ(AdReporter::HCSDK().MeaningOf("0"), "成功");
}

TEST_F(DeviceTest, ScrambledTextsCarryTheirKey) {
  EXPECT_EQ(Encrypt::encrypt("", "k"), "-1");
  EXPECT_EQ(Encrypt::encrypt("a", "k").size(), 36u);
  const std::string twelve = Encrypt::encrypt("abcdefghijkl", "k");
  EXPECT_EQ(twelve.size(), 64u);
  for (size_t i = 0; i < 32; ++i) EXPECT_EQ(twelve[i * 2 + 1], Md5("k")[i]);
  EXPECT_NE(Encrypt::encrypt("same", "k"), Encrypt::encrypt("same", "k"));
  EXPECT_EQ(Encrypt::GetMD6("abcdefghijkl").find_first_of("+/="), std::string::npos);
}

TEST_F(DeviceTest, UnpacksDownloadsWithoutTheirFolders) {
  const std::string zip = Archive::Pack({{"a/x.bin", "1"}, {"b/", ""}, {"b/x.bin", "2"}});
  EXPECT_EQ(PellumAdapter::Uncompress(zip, "x.bin"), "2");
  EXPECT_FALSE(PellumAdapter::Uncompress(zip, "y.bin"));
  EXPECT_FALSE(PellumAdapter::Uncompress("no archive", "x.bin"));
  EXPECT_EQ(TakeErrors().size(), 2u);
}

TEST_F(DeviceTest, QuestionsAboutTexts) {
  EXPECT_EQ(StringTool::ConvertTimeToSecond("01:02:05"), 3725);
  EXPECT_EQ(StringTool::ConvertTimeToSecond("x:2"), 120);
  EXPECT_EQ(StringTool::TransNumberToChinese(7), "七");
  EXPECT_EQ(StringTool::TransNumberToChinese(10), "");
  for (const char* good : {"a.b-c@mail.example.com", "a@[10.0.0.1]", "x@y.cn"}) {
    EXPECT_TRUE(StringTool::IsEmail(good)) << good;
  }
  for (const char* bad : {"", "a@b", "@b.com", "a b@c.com", "a@b.toolong"}) {
    EXPECT_FALSE(StringTool::IsEmail(bad)) << bad;
  }
  EXPECT_TRUE(StringTool::IsNumAndEnCh("Ab9"));
  EXPECT_FALSE(StringTool::IsNumAndEnCh(""));
  EXPECT_FALSE(StringTool::IsNumAndEnCh("曹"));
}

TEST_F(DeviceTest, PicksOutOfLists) {
  EXPECT_EQ(RandomTool::GetRandom(std::vector<int>{}), 0);
  game.Random().Script({0.0f, 1.0f, 1.0f});
  const std::vector list{1, 2, 3, 4, 5};
  EXPECT_EQ(RandomTool::GetRandom(list), 1);
  EXPECT_EQ(RandomTool::GetRandom(list, std::vector{5, 1}), 2) << "goes on from the beginning";
  EXPECT_EQ(RandomTool::GetRandom(list, list), 0);
  EXPECT_EQ(RandomTool::GetRandoms(list, 5), list);
  auto three = RandomTool::GetRandoms(list, 3);
  std::ranges::sort(three);
  EXPECT_EQ(std::ranges::adjacent_find(three), three.end());
  EXPECT_EQ(three.size(), 3u);
}

TEST_F(DeviceTest, APoolLendsTheCopyThatWasReturnedLongestAgo) {
  Object& original = Object::Make("number");
  ObjectPool pool(original);
  Object &a = pool.BorrowObject(), &b = pool.BorrowObject(), &c = pool.BorrowObject();
  for (Object* one : {&a, &b, &c}) pool.ReturnObject(*one);
  a.Destroy();
  EXPECT_EQ(&pool.BorrowObject(), &b);
  EXPECT_EQ(&pool.BorrowObject(), &c);
  EXPECT_NE(&pool.BorrowObject(), &original);
}

TEST_F(DeviceTest, WhatAMissileGivesBackCanFlyAgainAtOnce) {
  struct Missile : Component {
    ObjectPool* pool = nullptr;
    Ref<Object> arrow;
    void Destroyed() override {
      if (!arrow) return;
      arrow->SetActive(false);
      pool->ReturnObject(*arrow);
    }
  };
  ObjectPool pool(Object::Make("arrow"));
  const auto shoot = [&]() -> Missile& {
    auto& missile = Object::Make("missile").Attach<Missile>();
    missile.pool = &pool;
    missile.arrow = pool.BorrowObject();
    missile.arrow->SetActive(true);
    return missile;
  };
  Missile& first = shoot();
  const Ref<Object> arrow = first.arrow;
  first.GetObject().DestroyNow();
  EXPECT_EQ(shoot().arrow, arrow);
  game.Step();
  EXPECT_TRUE(arrow->IsActive());
  EXPECT_EQ(pool.Length(), 0u);
}

}  // namespace
}  // namespace game

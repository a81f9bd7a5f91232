#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/draw/Window.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Bytes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Resources.h"
#include "engine/storage/Saves.h"
#include "engine/storage/Secrets.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

class Storage : public EngineTest {
 protected:
  std::string In(const std::string& name) const { return data.Path() + "/" + name; }
};

TEST_F(Storage, FilesAreWrittenWholeOrNotAtAll) {
  EXPECT_TRUE(Files::Write(In("a/b/c.txt"), "old"));
  // A limit on the size of files stands for a full disk.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit before{};
  getrlimit(RLIMIT_FSIZE, &before);
  const rlimit tight{10, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &tight);
  EXPECT_FALSE(Files::Write(In("a/b/c.txt"), "a text that is longer than the disk"));
  setrlimit(RLIMIT_FSIZE, &before);
  EXPECT_EQ(TakeErrors().size(), 1u);

  EXPECT_EQ(Files::Read(In("a/b/c.txt")), "old");
  EXPECT_EQ(Files::List(data.Path()), std::vector{In("a/b/c.txt")});
  EXPECT_TRUE(Files::Delete(In("a/b/c.txt")));
  EXPECT_FALSE(Files::Read(In("a/b/c.txt")));
  EXPECT_FALSE(Files::Read(In("a")));
}

TEST_F(Storage, PathsFromOutsideStayInTheirFolder) {
  std::filesystem::create_directory(In("home"));
  std::filesystem::create_symlink("/etc", In("home/link"));
  EXPECT_EQ(Files::Inside(In("home"), "x/../y/z.zip"), In("home/y/z.zip"));
  for (const char* name : {"", ".", "..", "../x", "a/../../x", "/etc/passwd", "link/passwd"}) {
    EXPECT_FALSE(Files::Inside(In("home"), name)) << name;
    EXPECT_EQ(TakeErrors().size(), 1u) << name;
  }
}

TEST_F(Storage, PreferencesOutliveTheClient) {
  Preferences::Set("name", "刘备");
  Preferences::Set("level", 12);
  Preferences::Set("volume", 0.1f);
  Preferences::Set("empty", "");
  Preferences::Delete("name");
  Folders::SetData(In("other"));
  EXPECT_FALSE(Preferences::Has("level"));
  Folders::SetData(data.Path());  // read anew, as after a start

  EXPECT_FALSE(Preferences::Has("name"));
  EXPECT_EQ(Preferences::GetText("level"), "12");
  EXPECT_EQ(Preferences::GetFloat("level"), 12.0f);
  EXPECT_EQ(Preferences::GetFloat("volume"), 0.1f);
  EXPECT_EQ(Preferences::GetText("empty"), "");
  EXPECT_EQ(Preferences::GetInt("empty"), std::nullopt);
}

TEST_F(Storage, PreferencesThatAreBrokenOrAnotherProgramsAreKeptAside) {
  const std::pair<std::string, const char*> cases[] = {
      {"{\"name\": ", "line 1, column 10"}, {R"({"name": "x", "sizes": [1]})", "must be string"}};
  for (const auto& [text, why] : cases) {
    Folders::SetData(In(why));
    EXPECT_TRUE(Files::Write(In(why) + "/preferences.json", text));
    EXPECT_FALSE(Preferences::Has("name"));
    EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr(why)));
    EXPECT_EQ(Files::Read(In(why) + "/preferences.json.unreadable"), text);
  }
  EXPECT_TRUE(Files::Write(In("edited/preferences.json"), R"({"name": "x", "level": 12})"));
  Folders::SetData(In("edited"));
  EXPECT_EQ(Preferences::GetText("name"), "x");
  EXPECT_EQ(Preferences::GetInt("level"), 12);
}

TEST_F(Storage, PreferencesSurviveACrashWhileTheyAreWritten) {
  Preferences::Set("name", "刘备");
  Saves::Finish();
  for (int crash = 1; crash <= 10; ++crash) {
    const pid_t client = fork();
    if (client == 0) {
      const std::string diary(200'000, 'a');
      const std::string text = R"({"name": "刘备", "diary": ")" + diary + "\"}";
      while (true) (void)Files::Write(In("preferences.json"), text);
    }
    usleep(useconds_t(crash * 700));
    kill(client, SIGKILL);
    waitpid(client, nullptr, 0);
    Folders::SetData(In("other"));
    EXPECT_FALSE(Preferences::Has("name"));
    Folders::SetData(data.Path());  // read anew, as after a start
    EXPECT_EQ(Preferences::GetText("name"), "刘备");
  }
}

TEST_F(Storage, TheLastVersionOfASaveIsWritten) {
  for (int i = 0; i <= 100; ++i) {
    Saves::Write(In("one.txt"), std::to_string(i));
    Saves::Write(In("folder/other.txt"), std::to_string(-i));
  }
  EXPECT_TRUE(Saves::Finish());
  EXPECT_EQ(Files::Read(In("one.txt")), "100");
  EXPECT_EQ(Files::Read(In("folder/other.txt")), "-100");

  Saves::Write(In("folder/other.txt"), "too late");
  Saves::Forget(In("folder"));
  std::filesystem::remove_all(In("folder"));
  EXPECT_TRUE(Saves::Finish());
  EXPECT_FALSE(Files::Exists(In("folder/other.txt")));
}

TEST_F(Storage, ASaveThatFailsIsTriedAgain) {
  ASSERT_TRUE(Files::Write(In("folder"), "a file where a folder should be"));
  Saves::Write(In("folder/role.txt"), "old");
  Saves::Write(In("else.txt"), "fine");
  EXPECT_FALSE(Saves::Finish());
  EXPECT_TRUE(Saves::AreFailing());
  EXPECT_EQ(Files::Read(In("else.txt")), "fine");
  Saves::Write(In("folder/role.txt"), "new");
  EXPECT_FALSE(Saves::Finish());

  Files::Delete(In("folder"));
  EXPECT_TRUE(Saves::Finish());
  EXPECT_FALSE(Saves::AreFailing());
  EXPECT_EQ(Files::Read(In("folder/role.txt")), "new");
  Log::DeliverFromThreads();
  EXPECT_THAT(TakeErrors(), testing::Each(testing::HasSubstr("folder/role.txt")));
}

// So ends a client whose display is gone.
TEST_F(Storage, AnExitInTheMidstOfAFrameKeepsTheSaves) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // in a process of its own, with all threads
  setenv("LAST_SAVE", In("role.txt").c_str(), 0);
  const auto end = [&] {
    ASSERT_TRUE(Service<Window>().Renderer());
    game.At(Phase::Frames, [] {
      for (int i = 0; i <= 100; ++i) Saves::Write(getenv("LAST_SAVE"), std::to_string(i));
      std::exit(1);
    });
    game.Step();
  };
  EXPECT_EXIT(end(), testing::ExitedWithCode(1), "");
  EXPECT_EQ(Files::Read(getenv("LAST_SAVE")), "100");
  unsetenv("LAST_SAVE");
}

TEST_F(Storage, ResourcesAreReadByName) {
  Resources::SetFolder(data.Path());
  EXPECT_TRUE(Files::Write(In("Text/a.xml"), "<a/>"));
  EXPECT_TRUE(Files::Write(In("Text/b.txt"), "b"));
  EXPECT_TRUE(Files::Write(In("Text/broken.xml"), "<a>\n<"));

  EXPECT_EQ(Resources::ReadText("Text/b"), "b");
  EXPECT_EQ(Resources::ReadXml("Text/a")->Name(), "a");
  EXPECT_EQ(Resources::List("Text", ".xml"), (std::vector<std::string>{"Text/a", "Text/broken"}));
  EXPECT_EQ(Resources::FindFile("Text/b", {".xml", ".txt"}), In("Text/b.txt"));
  EXPECT_EQ(Resources::FindFile("../" + In("Text/b"), {".txt"}), "");

  EXPECT_FALSE(Resources::ReadText("Text/c"));
  EXPECT_EQ(warnings.size(), 1u);
  EXPECT_FALSE(Resources::ReadXml("Text/broken"));
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::StartsWith("Text/broken.xml, line 2")));
}

TEST_F(Storage, ArchivesAreWrittenAndRead) {
  const std::string bytes =
      Archive::Pack({{"Ranks/a.xml", "<a/>"}, {"b.txt", std::string(100'000, 'b')}});
  EXPECT_EQ(bytes, Archive::Pack({{"Ranks/a.xml", "<a/>"}, {"b.txt", std::string(100'000, 'b')}}));
  ASSERT_TRUE(Files::Write(In("a.zip"), bytes));
  for (const auto& archive : {Archive::Open(In("a.zip")), Archive::FromBytes(bytes)}) {
    ASSERT_TRUE(archive);
    EXPECT_EQ(archive->Names(), (std::vector<std::string>{"Ranks/a.xml", "b.txt"}));
    EXPECT_EQ(archive->Read("Ranks/a.xml"), "<a/>");
    EXPECT_EQ(archive->Read(1), std::string(100'000, 'b'));
    EXPECT_EQ(archive->Read("c"), std::nullopt);
  }
  EXPECT_EQ(Archive::FromBytes(Archive::Pack({}))->Names().size(), 0u);
}

TEST_F(Storage, DamagedArchivesAreRefused) {
  EXPECT_FALSE(Archive::Open(In("missing.zip")));
  EXPECT_FALSE(Archive::FromBytes("no archive at all"));
  EXPECT_EQ(TakeErrors().size(), 2u);
  std::string damaged = Archive::Pack({{"a", "some text, some text, some text"}});
  damaged[35] = char(~damaged[35]);
  EXPECT_FALSE(Archive::FromBytes(damaged)->Read("a"));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(Storage, FilesThatUnpackWithoutEndAreRefused) {
  const std::string small = Deflate(std::string(1 << 20, 'x'));
  EXPECT_LT(small.size(), 2000u);
  EXPECT_FALSE(Inflate(small, 1000));
  EXPECT_EQ(Inflate(small)->size(), size_t(1 << 20));
  EXPECT_FALSE(Inflate(small.substr(0, 100)));
  EXPECT_FALSE(Inflate("plain"));

  const std::string bomb = Archive::Pack({{"bomb", std::string(1 << 20, 'x')}});
  EXPECT_FALSE(Archive::FromBytes(bomb)->Read(0, 100'000));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(Storage, BytesHaveSumsAndTextForms) {
  EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(Md5("刘备"), "770c85cd5ce5bc5163ce63d9d7369d5b");
  for (const auto& [plain, coded] :
       {std::pair{"", ""}, {"a", "YQ=="}, {"ab", "YWI="}, {"abc", "YWJj"}}) {
    EXPECT_EQ(ToBase64(plain), coded);
    EXPECT_EQ(FromBase64(coded), plain);
  }
  EXPECT_FALSE(FromBase64("Y*=="));
  const uint32_t pixels[] = {0xFF0000FF, 0xFF00FF00};
  EXPECT_EQ(ToPng(2, 1, pixels).substr(1, 3), "PNG");
  EXPECT_EQ(ToPng(2, 2, pixels), "");
}

TEST_F(Storage, SecretsStayOutOfFiles) {
  Secrets::Keep("liubei", "taoyuan");
  EXPECT_EQ(Secrets::Get("liubei"), "taoyuan");
  Secrets::Forget("liubei");
  EXPECT_FALSE(Secrets::Get("liubei"));
  EXPECT_TRUE(Files::List(data.Path()).empty());
}

TEST_F(Storage, OneProcessAtATimeHasTheDataFolder) {
  EXPECT_TRUE(Folders::Lock());
  EXPECT_FALSE(Folders::Lock());
}

TEST_F(Storage, ADataFolderThatCannotBeReadIsNamed) {
  const auto unreadable = [] { return Folders::Unreadable({"settings", "players"}); };
  ASSERT_TRUE(Files::Write(In("players/1.txt"), "a role") &&
              Files::Write(In("players/lost+found/2.txt"), "the system's"));
  for (const char* link : {"link", "players/.#1.txt"}) {
    std::filesystem::create_symlink("nowhere", In(link));
  }
  using enum std::filesystem::perms;
  for (const char* open : {"", "players/1.txt"}) std::filesystem::permissions(In(open), all);
  std::filesystem::permissions(In("players/lost+found"), none);
  const uid_t user = geteuid();
  constexpr uid_t kNobody = 65534;  // nothing is closed to the system's own user
  if (user == 0) ASSERT_EQ(seteuid(kNobody), 0);
  EXPECT_EQ(unreadable(), "");
  EXPECT_EQ(Files::List(In("players")), std::vector{In("players/1.txt")});
  ASSERT_EQ(seteuid(user), 0);
  std::filesystem::permissions(In("players"), none);
  if (user == 0) ASSERT_EQ(seteuid(kNobody), 0);
  EXPECT_EQ(unreadable(), In("players"));
  ASSERT_EQ(seteuid(user), 0);
  for (const char* folder : {"players", "players/lost+found"}) {
    std::filesystem::permissions(In(folder), all);
  }

  for (const char* link : {"players/3.txt", "settings"}) {
    std::filesystem::create_symlink("nowhere", In(link));
    EXPECT_EQ(unreadable(), In(link));
  }
  Folders::SetData(In("players/1.txt"));
  EXPECT_EQ(unreadable(), In("players/1.txt"));
  EXPECT_THAT([&] { Saves::SetAside(In("gone"), "it is damaged"); },
              testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("--data")));
}

TEST_F(Storage, WhatAKilledWriterLeftMakesRoomForTheNextOne) {
  ASSERT_TRUE(Files::Write(In("a/kept.txt"), "old"));
  if (const pid_t writer = fork()) {
    waitpid(writer, nullptr, 0);
  } else {
    const rlimit tight{10, 10};
    setrlimit(RLIMIT_FSIZE, &tight);
    std::signal(SIGXFSZ, [](int) { _exit(0); });
    (void)Files::Write(In("a/kept.txt"), std::string(100, 'x'));
    _exit(1);
  }
  ASSERT_EQ(Files::List(In("a")).size(), 2u);
  EXPECT_EQ(Files::Read(In("a/kept.txt")), "old");
  EXPECT_TRUE(Files::Write(In("a/kept.txt"), "new"));
  EXPECT_EQ(Files::List(In("a")), std::vector{In("a/kept.txt")});
  EXPECT_EQ(Files::Read(In("a/kept.txt")), "new");
}

}  // namespace
}  // namespace engine

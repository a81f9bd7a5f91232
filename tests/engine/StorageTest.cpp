#include <gmock/gmock.h>
#include <sys/resource.h>

#include <csignal>

#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Resources.h"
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

TEST_F(Storage, BrokenPreferencesAreKeptAside) {
  EXPECT_TRUE(Files::Write(In("other/preferences.json"), "{\"name\": "));
  Folders::SetData(In("other"));
  EXPECT_FALSE(Preferences::Has("name"));
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_TRUE(Files::Exists(In("other/preferences.json.broken")));
}

TEST_F(Storage, ResourcesAreReadByName) {
  const std::string shipped = Resources::Folder();
  EXPECT_EQ(std::filesystem::path(shipped).filename(), "assets");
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
  Resources::SetFolder(shipped);
}

}  // namespace
}  // namespace engine

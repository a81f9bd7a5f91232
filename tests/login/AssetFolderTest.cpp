#include <gmock/gmock.h>

#include "app/start/PlayerPrefsHelper.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Saves.h"
#include "login/update/AssetFolder.h"
#include "support/EngineTest.h"

namespace game {
namespace {

using namespace engine;
using testing::HasSubstr;
using Prefs = PlayerPrefsHelper;

constexpr const char* kMd5OfNew = "22AF645D1859CB5CA6DA0C484F1F37EA";  // of "new"

class AssetFolderTest : public EngineTest {
 protected:
  static std::string Zip(const std::string& content) {
    return Archive::Pack({{"any/a.assetbundle", content}});
  }
  std::string Installed() { return Files::Read(home + "/a.assetbundle").value_or("nothing"); }

  const std::string home = Folders::Bundles();
  const std::string list = "<r><f p='a.zip' v='2'/></r>";
  const AssetFile file{
      .archive = "a.zip", .bundle = "a.assetbundle", .version = "2", .md5 = kMd5OfNew};
};

TEST_F(AssetFolderTest, TakesOverAllAtOnce) {
  ASSERT_TRUE(Files::Write(home + "/a.assetbundle", "old"));
  AssetFolder folder;
  EXPECT_EQ(folder.Resume("7"), 0);
  folder.Remember(0);
  EXPECT_EQ(folder.Keep(file, Zip("new")), "");
  EXPECT_EQ(Installed(), "old");
  EXPECT_EQ(folder.Gathered(), (FoundBundles{{"a.assetbundle", kMd5OfNew}}));

  EXPECT_TRUE(folder.TakeOver(list));
  EXPECT_EQ(Installed(), "new");
  EXPECT_EQ(folder.Installed().files.at(0).version, "2");
  EXPECT_EQ(Prefs::GetString(Prefs::AssetVersion), "7");
  EXPECT_FALSE(Prefs::HasKey(Prefs::AssetVersionLoading));
  EXPECT_FALSE(Prefs::HasKey(Prefs::AssetVersionLoadingIndex));
  EXPECT_TRUE(Saves::Finish());
  EXPECT_EQ(Files::List(data.Path()).size(), 3u);  // the bundle, its list, the preferences
}

TEST_F(AssetFolderTest, RefusesWhatIsNotWhatWasOffered) {
  AssetFolder folder;
  folder.Resume("7");
  EXPECT_THAT(folder.Keep(file, Zip("other")), HasSubstr("校验"));
  EXPECT_THAT(folder.Keep(file, Zip("new").substr(0, 40)), HasSubstr("损坏"));
  EXPECT_THAT(folder.Keep(file, Archive::Pack({{"b.assetbundle", "new"}})), HasSubstr("损坏"));
  ASSERT_TRUE(Files::Write(home + ".new/sub", "a file where a folder should be"));
  AssetFile below = file;
  below.bundle = "sub/a.assetbundle";
  EXPECT_THAT(folder.Keep(below, Zip("new")), HasSubstr("磁盘"));
  EXPECT_TRUE(folder.MayHold(below));
  below.bundle = "../a.assetbundle";
  EXPECT_FALSE(folder.MayHold(below));
  EXPECT_FALSE(Files::Exists(home + ".new/a.assetbundle"));
  EXPECT_EQ(TakeErrors().size(), 4u);
}

TEST_F(AssetFolderTest, GoesOnAfterAnInterruption) {
  AssetFolder().Resume("7");
  AssetFolder().Remember(3);
  AssetFolder().Keep(file, Zip("new"));
  EXPECT_EQ(AssetFolder().Resume("7"), 3);
  EXPECT_EQ(AssetFolder().Gathered().size(), 1u);

  // Killed while the files were moved: the next start does the rest.
  ASSERT_TRUE(Files::Write(home + ".new/version.xml", list));
  const AssetFolder next;
  EXPECT_EQ(Installed(), "new");
  EXPECT_EQ(next.Installed().files.size(), 1u);
  EXPECT_EQ(Prefs::GetString(Prefs::AssetVersion), "7");

  AssetFolder().Resume("8");
  AssetFolder().Keep(file, Zip("new"));
  EXPECT_EQ(AssetFolder().Resume("9"), 0);
  EXPECT_TRUE(AssetFolder().Gathered().empty());
}

}  // namespace
}  // namespace game

/*
 * Checks how an update is planned from three inputs: the list of files on offer, the list
 * installed before, and the bundles found in the folder with their check texts. Make turns these
 * into files to fetch and files to delete, and GoOnFrom then moves a plan forward past what an
 * interrupted download had finished. The last test covers the parsers that supply the lists and
 * the version.
 */
#include <gmock/gmock.h>

#include "login/model/UpdatePlan.h"
#include "support/EngineTest.h"

namespace game {
namespace {

using namespace engine;
using testing::ElementsAre;

class UpdatePlanTest : public EngineTest {
 protected:
  // Text that cannot be parsed becomes an empty list here, so a typing error shows up as a failed
  // comparison.
  static AssetList List(const std::string& files) {
    return AssetList::Parse("<?xml version=\"1.0\"?><r>" + files + "</r>").value_or(AssetList());
  }
  static std::vector<std::string> Fetched(const UpdatePlan& plan) {
    std::vector<std::string> names;
    for (const AssetFile& file : plan.fetch) names.push_back(file.bundle);
    return names;
  }

  // The sizes 10, 20 and 30 give the running sums 10, 30 and 60, so a loaded size tells how many
  // files were counted. The second file alone carries a check text.
  const AssetList offered = List(
      "<f p='a.zip' v='1' s='10'/><f p='sub/b.zip' v='2' m='BB' s='20'/><f p='c.zip' v='3' "
      "s='30'/>");
  const FoundBundles all{{"a.assetbundle", ""}, {"sub/b.assetbundle", "BB"}, {"c.assetbundle", ""}};
};

TEST_F(UpdatePlanTest, FetchesWhatIsNewMissingOrDamaged) {
  struct Case {
    const char* what;
    AssetList installed;
    FoundBundles folder;
    std::vector<std::string> fetch, obsolete;
  };
  FoundBundles damaged = all, gone = all, more = all;
  // The check text is compared with regard to case: "bb" counts as damage where "BB" is offered.
  damaged["sub/b.assetbundle"] = "bb";
  gone.erase("a.assetbundle");
  // The two names in the top folder are reported as obsolete, in sorted order; "sub/own" is left
  // alone.
  more["old.assetbundle"] = more["half.zip.x1"] = more["sub/own"] = "";
  // Sizes are absent here, yet only the file whose version differs is fetched again.
  const AssetList older = List("<f p='a.zip' v='1'/><f p='sub/b.zip' v='1'/><f p='c.zip' v='3'/>");
  const Case cases[] = {
      {"a new player", {}, {}, {"a.assetbundle", "sub/b.assetbundle", "c.assetbundle"}, {}},
      {"nothing new", offered, all, {}, {}},
      {"another version", older, all, {"sub/b.assetbundle"}, {}},
      {"a damaged file", offered, damaged, {"sub/b.assetbundle"}, {}},
      {"a lost file", offered, gone, {"a.assetbundle"}, {}},
      {"files nobody offers", offered, more, {}, {"half.zip.x1", "old.assetbundle"}},
  };
  for (const Case& one : cases) {
    const auto plan = UpdatePlan::Make(offered, one.installed, one.folder);
    EXPECT_EQ(Fetched(plan), one.fetch) << one.what;
    EXPECT_EQ(plan.obsolete, one.obsolete) << one.what;
  }
}

TEST_F(UpdatePlanTest, GoesOnWhereItWasInterrupted) {
  struct Case {
    int resumeAt;
    FoundBundles ready;
    int next;
    int64_t loadedSize;
  };
  const FoundBundles two{{"a.assetbundle", "AA"}, {"sub/b.assetbundle", "BB"}};
  const FoundBundles damaged{{"a.assetbundle", "AA"}, {"sub/b.assetbundle", "B"}};
  // Resuming at 2 counts 10 + 20 = 30 when both files match. With "B" in place of "BB" it falls
  // back to file 1 and size 10. A position of 3, the number of files, starts again from 0.
  const Case cases[] = {
      {0, two, 0, 0}, {2, two, 2, 30}, {2, damaged, 1, 10},
      {2, {}, 0, 0},  {3, two, 0, 0},  {1, two, 1, 10},
  };
  for (const Case& one : cases) {
    // Made anew for each case, because GoOnFrom changes the plan it is called on.
    auto plan = UpdatePlan::Make(offered, {}, {});
    plan.GoOnFrom(one.resumeAt, one.ready);
    EXPECT_EQ(plan.next, one.next) << one.resumeAt;
    EXPECT_EQ(plan.loadedSize, one.loadedSize) << one.resumeAt;
    EXPECT_EQ(plan.totalSize, 60);
  }
}

TEST_F(UpdatePlanTest, ReadsWhatTheHostTells) {
  // The entries without a usable path are dropped. The doubled slash in the third shrinks to one,
  // and the sizes "many" and -4 count as nothing.
  const auto list =
      List("<f v='1'/><f p='/' v='1'/><f p='x//y.zip' s='many'/><f p='z.zip' s='-4'/>");
  ASSERT_EQ(list.files.size(), 2u);
  EXPECT_EQ(list.files[0].bundle, "x/y.assetbundle");
  EXPECT_EQ(list.files[0].size + list.files[1].size, 0);
  EXPECT_EQ(warnings.size(), 2u);
  // Nothing, a text cut short, and a well-formed page of another kind: both parsers must reject
  // each of them.
  for (const char* broken : {"", "<r><f p='a.zip'", "<html><body>Log in first</body></html>"}) {
    EXPECT_FALSE(AssetList::Parse(broken)) << broken;
    EXPECT_FALSE(AssetVersion::Parse(broken)) << broken;
  }
  const auto version = AssetVersion::Parse("<c><version> 12 </version><notice>may</notice></c>");
  ASSERT_TRUE(version);
  EXPECT_EQ(version->version, "12");
  EXPECT_EQ(version->notice, "may");
}

}  // namespace
}  // namespace game

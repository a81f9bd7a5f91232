#include <gmock/gmock.h>

#include "app/start/AppData.h"
#include "app/start/PlayerPrefsHelper.h"
#include "engine/text/Format.h"
#include "engine/widgets/text/Label.h"
#include "login/LoginScreens.h"
#include "support/TestWeb.h"
#include "support/UiTest.h"
#include "ui/common/CommonScreens.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// A client that starts to update itself, and a host whose files the test writes.
class PanelUpdateTest : public UiTest {
 protected:
  PanelUpdateTest() {
    AddCommonScreens(Screens::All());
    AddLoginScreens(Screens::All());
    AppData::Get().asset = web.Address() + "a";
    Offer("1", {{"Maps", "one"}, {"Songs", "two"}});
  }

  static std::string Entry(const std::string& path, const std::string& version) {
    return Format("<f p='{0}' v='{1}' s='100'/>", path, version);
  }
  static std::string Zip(const std::string& name, const std::string& content) {
    return Archive::Pack({{name + ".assetbundle", content}});
  }

  void Offer(const std::string& version, const std::map<std::string, std::string>& bundles) {
    const std::lock_guard held(lock);
    std::string list;
    for (const auto& [name, content] : bundles) {
      list += Entry(name + ".zip", content);
      host["/a/" + name + ".zip"] = Zip(name, content);
    }
    host["/a/client.xml"] = "<c><version>" + version + "</version></c>";
    host["/a/version.xml"] = "<l>" + list + "</l>";
  }

  void Change(const std::string& path, const std::string& content) {
    const std::lock_guard held(lock);
    host[path] = content;
  }

  /// Lets time pass, but not while an answer is on its way.
  bool Until(const std::function<bool()>& test) {
    return RunUntil(
        [&] {
          while (WebRequest::InFlight() > 0) std::this_thread::yield();
          return test();
        },
        30);
  }
  /// Begins as a new start does.
  void Begin() {
    PanelMgr::GetInstance().Reset();
    asked.clear();
    Open(PanelName::PanelUpdate);
  }
  bool IsAsked() { return bool(PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelAlert)); }
  void Agree() {
    ASSERT_TRUE(Until([this] { return IsAsked(); }));
    hand.Click(
        *PanelMgr::GetInstance().GetPanelByName(PanelName::PanelAlert)->skin()->Find("BtnOK"));
  }
  bool IsOver() { return !PanelMgr::GetInstance().GetPanelExist(PanelName::PanelUpdate); }
  std::string Tips() {
    return PanelMgr::GetInstance()
        .GetPanelByName(PanelName::PanelUpdate)
        ->skin()
        ->Find("LabelTips")
        ->Get<Label>()
        ->Text();
  }
  static std::string Installed(const std::string& name) {
    return Files::Read(Folders::Bundles() + "/" + name + ".assetbundle").value_or("nothing");
  }

  std::mutex lock;
  std::map<std::string, std::string> host;
  std::vector<std::string> asked;  // bundles
  TestWeb web{[this](const TestWeb::Question& question) -> TestWeb::Reply {
    const std::lock_guard held(lock);
    if (question.path.ends_with(".zip")) asked.push_back(question.path.substr(3));
    const auto found = host.find(question.path);
    return found == host.end() ? TestWeb::Reply{.status = 404} : TestWeb::Reply{found->second};
  }};
};

TEST_F(PanelUpdateTest, FetchesOnceAndThenOnlyWhatIsNew) {
  Begin();
  Agree();
  EXPECT_TRUE(Until([&] { return IsOver(); }));
  EXPECT_THAT(asked, ElementsAre("Maps.zip", "Songs.zip"));
  EXPECT_EQ(Installed("Maps"), "one");

  Begin();
  EXPECT_TRUE(Until([&] { return IsOver(); }));
  EXPECT_THAT(asked, IsEmpty());

  Offer("2", {{"Maps", "three"}});
  Begin();
  Agree();
  EXPECT_TRUE(Until([&] { return IsOver(); }));
  EXPECT_THAT(asked, ElementsAre("Maps.zip"));
  EXPECT_EQ(Installed("Maps"), "three");
  EXPECT_EQ(Installed("Songs"), "nothing");
  EXPECT_EQ(PlayerPrefsHelper::GetString(PlayerPrefsHelper::AssetVersion), "2");
}

TEST_F(PanelUpdateTest, BadFilesNeitherEnterNorEndIt) {
  Offer("1", {{"Maps", "one"}});
  Change("/a/Maps.zip", Zip("Maps", "one").substr(0, 60));
  Begin();
  Agree();
  EXPECT_TRUE(Until([&] { return Tips().find("秒后继续") != std::string::npos; }));
  EXPECT_EQ(Installed("Maps"), "nothing");
  Change("/a/Maps.zip", Zip("Maps", "one"));
  EXPECT_TRUE(Until([&] { return IsOver(); }));
  EXPECT_EQ(Installed("Maps"), "one");
  EXPECT_THAT(asked, ElementsAre("Maps.zip", "Maps.zip"));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(PanelUpdateTest, APathThatLeavesTheFolderFailsTheUpdateAndCostsNoBundle) {
  PutBundle("Songs", {{"a", "b"}});
  Change("/a/version.xml", "<l>" + Entry("../../out.zip", "1") + "</l>");
  Begin();
  EXPECT_TRUE(Until([&] { return IsOver() || Tips().find("重试") != std::string::npos; }));
  EXPECT_FALSE(IsOver());
  EXPECT_NE(Installed("Songs"), "nothing");
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("out.assetbundle")));
}

TEST_F(PanelUpdateTest, ListsThatMakeNoSenseAreAskedForAgain) {
  for (const char* nonsense : {"<html><body>Log in first</body></html>", "<l>", ""}) {
    Change("/a/version.xml", nonsense);
    Begin();
    EXPECT_TRUE(Until([&] { return Tips().find("重试") != std::string::npos; })) << nonsense;
  }
}

TEST_F(PanelUpdateTest, TakesWhatThePackageBringsFirst) {
  const std::string shipped = Resources::Folder();
  const std::string package = folder + "/package";
  std::filesystem::create_directories(package + "/Bundles");
  for (const char* part : {"Game", "Common", "Public", "kit", "Effects", "GModel", "Puppets",
                           "GAni", "Icon", "localization_src.txt"}) {
    std::filesystem::create_symlink(shipped + "/" + part, package + "/" + part);
  }
  Resources::SetFolder(package);
  const auto ship = [&](const std::string& name, const std::string& bytes) {
    ASSERT_TRUE(Files::Write(package + "/Bundles/" + name, bytes));
  };
  ship("client.xml", "<c><version>5</version></c>");
  ship("version.xml", "<l>" + Entry("Maps.zip", "one") + Entry("Songs.zip", "two") + "</l>");
  ship("Maps.zip", Zip("Maps", "one"));
  ship("Songs.zip", Zip("Songs", "two"));
  Begin();
  EXPECT_TRUE(Until([&] { return IsOver(); }));
  EXPECT_EQ(Installed("Songs"), "two");
  EXPECT_EQ(PlayerPrefsHelper::GetString(PlayerPrefsHelper::AssetVersion), "5");
  Resources::SetFolder(shipped);
}

}  // namespace
}  // namespace game

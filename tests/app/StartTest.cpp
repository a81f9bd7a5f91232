#include "app/log/Report.h"
#include "app/session/Session.h"
#include "app/sound/SoundMgr.h"
#include "app/start/AppData.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/start/ScreenDef.h"
#include "app/start/SessionEnd.h"
#include "app/start/StartFile.h"
#include "app/start/SystemSetting.h"
#include "app/start/USceneDownloadObb.h"
#include "app/start/USceneMain.h"
#include "app/tools/FPS.h"
#include "engine/host/RecordingHost.h"
#include "engine/input/Input.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Resources.h"
#include "support/AppTest.h"
#include "support/InSources.h"

namespace game {
namespace {

class StartTest : public AppTest {
 protected:
  StartTest() {
    Host::Use(std::make_unique<RecordingHost>());
    Resources::SetFolder(folder + "/assets");
  }
  ~StartTest() override { Resources::SetFolder(InSources("assets")); }

  /// Writes the start-up file with some values changed; one that is null is left out.
  void PutEntry(std::map<std::string, const char*> changed = {}) {
    std::map<std::string, const char*> values{
        {"productName", "三国"}, {"goodsBundleId", "goods"},
        {"gmVersion", "1.2"},    {"asset_Android", "http://a"},
        {"gm", "http://g"},      {"gmChannel", "c"},
        {"debugMode", "0"},      {"errorLog", "0"},
        {"errorReport", "0"}};
    for (const auto& [name, value] : changed) values[name] = value;
    std::string text = "<?xml version=\"1.0\"?><entry>";
    for (const auto& [name, value] : values) {
      if (value) text += "<" + name + ">" + value + "</" + name + ">";
    }
    ASSERT_TRUE(Files::Write(folder + "/assets/entry.xml", text + "</entry>"));
  }

  std::string FailureOfStart() {
    try {
      USceneMain::Begin({});
    } catch (const StartFailure& failure) {
      return failure.what();
    }
    return "";
  }

  AppData& app = AppData::Get();
};

TEST_F(StartTest, ReadsTheStartFile) {
  PutEntry({{"tl", ""}, {"debugMode", "01"}, {"errorReport", "1"}});
  USceneMain::Begin({.setUrl = [](std::string& url) { url += "!"; }});
  EXPECT_EQ(app.productName, "三国");
  EXPECT_EQ(app.asset, "http://a!");
  EXPECT_EQ(app.bundleId, "test.client");
  EXPECT_EQ(app.versionName, "1.0.0");
  EXPECT_EQ(app.appId + app.tlUrl + app.tlChannel, "");
  EXPECT_FALSE(app.debugMode) << "only \"1\" switches it on";
  EXPECT_TRUE(app.errorReport);
  EXPECT_FALSE(Debugger::Writes("Server"));
}

TEST_F(StartTest, DebugModeFiltersTheLogByItsKeys) {
  PutEntry({{"debugMode", "1"}, {"loggerFilters", "Server,,SDK, Asset"}});
  USceneMain::Begin({});
  EXPECT_TRUE(Debugger::Writes("SDK"));
  EXPECT_FALSE(Debugger::Writes("Default"));
  EXPECT_FALSE(Debugger::Writes("Asset")) << "the blank belongs to the key";
  EXPECT_TRUE(USceneMain::Instance()->Get<FPS>());
  testing::internal::CaptureStderr();
  Debugger::LogAddKey("SDK", "a plain line");
  EXPECT_NE(testing::internal::GetCapturedStderr().find("a plain line"), std::string::npos);
}

TEST_F(StartTest, AnUnusableStartFileIsToldToThePlayer) {
  EXPECT_NE(FailureOfStart().find("entry.xml"), std::string::npos);
  PutEntry({{"gm", nullptr}});
  EXPECT_NE(FailureOfStart().find("gm"), std::string::npos);
  PutEntry({{"tl", "http://t"}});
  EXPECT_NE(FailureOfStart().find("tlChannel"), std::string::npos);
  ASSERT_TRUE(Files::Write(folder + "/assets/entry.xml", "<entry>\n<gm></entry>"));
  EXPECT_FALSE(FailureOfStart().empty());
  EXPECT_NE(TakeErrors().back().find("line 2"), std::string::npos);
  EXPECT_FALSE(USceneMain::Instance());
}

TEST_F(StartTest, CountsItsLaunchesAndTellsThem) {
  PutEntry();
  Preferences::Set("launchCount", 4);
  std::string told;
  USceneMain::Begin({.openFirstScreen = [&] { told += "screen "; },
                     .onLaunch =
                         [&](int count) {
                           told += std::to_string(count);
                           throw std::runtime_error("a channel's adapter");
                         }});
  EXPECT_EQ(told, "screen 5");
  EXPECT_EQ(Preferences::GetInt("launchCount"), 5);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(StartTest, TheBackKeyAsksOnce) {
  PutEntry();
  int asked = 0;
  USceneMain::Begin({.onBackKey = [&] { ++asked; }});
  game.Step();
  Service<Input>().BackKey();
  game.Step(0.025, 3);
  EXPECT_EQ(asked, 1);
}

class Feature : public Controller {};
class State : public BaseModel {};

TEST_F(StartTest, AResetLeavesNothingOfTheSession) {
  PutEntry();
  std::string order;
  bool toldAuto = false;
  USceneMain& main = USceneMain::Begin({.openLogin = [&](bool autoLogin) {
    order += "login";
    toldAuto = autoLogin;
  }});
  game.Step();
  const size_t objects = game.ObjectCount(), components = game.ComponentCount();

  Object& scene = Object::Make("scene", game.UiRoot());
  SessionEnd& end = Service<SessionEnd>();
  end.Set(EndStep::GameServer, [&] { order += Alive<Feature>() ? "?" : "server "; });
  end.Set(EndStep::Scenes, [&] {
    order += Alive<Feature>() ? "scenes " : "?";
    scene.Destroy();
  });
  end.Set(EndStep::Battle, [&] {
    order += "battle ";
    throw std::runtime_error("a step that fails keeps no other from ending");
  });
  const Ref<Feature> feature = GetLogic<Feature>();
  const Ref<State> state = GetModel<State>();
  app.uid = "7";
  app.zoneSName = "s1";

  main.ResetLogin(true);
  main.ResetLogin(false);
  EXPECT_EQ(order, "battle scenes ");
  EXPECT_TRUE(feature);
  game.Step();
  EXPECT_EQ(order, "battle scenes server ");
  EXPECT_FALSE(feature);
  EXPECT_TRUE(state);
  game.Step();
  EXPECT_EQ(order, "battle scenes server login");
  EXPECT_TRUE(toldAuto);
  EXPECT_FALSE(state);
  EXPECT_EQ(app.uid, "");
  EXPECT_EQ(app.zoneSName, "s1");
  EXPECT_EQ(game.ObjectCount(), objects);
  EXPECT_EQ(game.ComponentCount(), components);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(StartTest, QuitsEvenWhenPartsOfItFail) {
  PutEntry();
  USceneMain& main = USceneMain::Begin({});
  GetLogic<Feature>();
  Service<SessionEnd>().Set(EndStep::Battle, [] { throw std::runtime_error("no battle"); });
  const Ref<State> state = GetModel<State>();
  bool screensWentFirst = false;
  Service<SessionEnd>().Set(EndStep::Scenes, [&] { screensWentFirst = bool(state); });
  Time().SetTimeScale(0);
  main.QuitGame();
  EXPECT_TRUE(screensWentFirst);
  EXPECT_FALSE(Service<Input>().IsOn());
  game.Step(0.1);
  EXPECT_FALSE(game.QuitAsked());
  game.Step(0.1, 2);
  EXPECT_TRUE(game.QuitAsked());
  EXPECT_FALSE(state);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(StartTest, OnlyTheFirstErrorIsReported) {
  app.errorLog = true;
  std::vector<std::string> shown;
  Report& report = Service<Report>();
  report.showLog = [&](const std::string& text) {
    shown.push_back(text);
    Log::Error("the panel has no skin");
  };
  report.Watch();
  Log::Error("too early to be heard");
  game.Step(0.5, 3);
  Log::Warn("a warning");
  EXPECT_TRUE(shown.empty());
  Log::Error("first");
  Log::Error("second");
  report.CustomLog("third");
  ASSERT_EQ(shown.size(), 1u);
  EXPECT_NE(shown[0].find("万份感谢------------------\nfirst\n"), std::string::npos);
  EXPECT_FALSE(app.errorLog);
  TakeErrors();
}

TEST_F(StartTest, SettingsOfAPlayer) {
  EXPECT_EQ(PlayerPrefsHelper::GetInt("PlayerAutoMode", true), -1);
  EXPECT_FALSE(PlayerPrefsHelper::GetString("PlayerAutoMode"));
  app.uid = "10086";
  PlayerPrefsHelper::SetInt("PlayerAutoMode", 1, true);
  EXPECT_EQ(Preferences::GetInt("10086_PlayerAutoMode"), 1);
  PlayerPrefsHelper::DeleteKey("PlayerAutoMode", true);
  EXPECT_FALSE(PlayerPrefsHelper::HasKey("PlayerAutoMode", true));
}

TEST_F(StartTest, SoundMusicAndDecoration) {
  SystemSetting& setting = SystemSetting::Get();
  EXPECT_TRUE(setting.SceneEffect());
  setting.GetSystemSet();
  EXPECT_EQ(Preferences::GetText("GameSound"), "1|1");
  EXPECT_EQ(Preferences::GetText("SceneEffect"), "1");
  EXPECT_TRUE(setting.music.IsOpen());

  Preferences::Set("GameSound", std::string("0|0.35"));
  Preferences::Set("GameMusic", std::string("loud"));
  int changes = 0;
  struct : Owner {
  } owner;
  owner.On(setting.onSceneEffectChange, [&] { ++changes; });
  setting.SetSceneEffect(false);
  setting.SetSceneEffect(false);
  setting.GetSystemSet();
  EXPECT_EQ(changes, 1);
  EXPECT_FALSE(setting.sound.IsOpen());
  EXPECT_EQ(setting.sound.Volume(), 0.35f);
  EXPECT_EQ(setting.music.Volume(), 1) << "a broken setting gives way to the default";
}

TEST_F(StartTest, OnlyAPhoneWaitsForItsExpansionFile) {
  struct Phone : RecordingHost {
    bool IsPhone() const override { return true; }
  };
  int fetched = 0;
  bool opened = false;
  const auto begin = [&] {
    auto& loader = Object::Make("loader").Attach<USceneDownloadObb>();
    loader.files = {.folder = [&] { return folder; },
                    .mainFile = [&](const std::string& in) -> std::optional<std::string> {
                      const std::string file = in + "/main.obb";
                      return Files::Exists(file) ? std::optional(file) : std::nullopt;
                    },
                    .fetch = [&] { ++fetched; }};
    loader.openMain = [&] { opened = true; };
  };
  begin();
  game.Step(0.1, 5);
  EXPECT_EQ(fetched, 0);
  Host::Use(std::make_unique<Phone>());
  begin();
  game.Step(0.1, 10);
  EXPECT_EQ(fetched, 3);
  ASSERT_TRUE(Files::Write(folder + "/main.obb", "data"));
  game.Step(0.1, 5);
  EXPECT_TRUE(opened);
  EXPECT_EQ(fetched, 3);
}

TEST_F(StartTest, TheViewKeepsItsShapeOnAnyScreen) {
  struct Case {
    float width, height;
    Rect view;
  };
  for (const auto& [width, height, view] :
       {Case{1136, 640, {0, 0, 1136, 640}}, Case{1024, 768, {0, 95.55f, 1024, 576.9f}},
        Case{2340, 1080, {211.5f, 0, 1917, 1080}}}) {
    const Rect found = ScreenDef::PixelRectOn(width, height);
    EXPECT_NEAR(found.x, view.x, 0.1) << width;
    EXPECT_NEAR(found.y, view.y, 0.1) << width;
    EXPECT_NEAR(found.width, view.width, 0.1) << width;
    EXPECT_NEAR(found.height, view.height, 0.1) << width;
  }
}

}  // namespace
}  // namespace game

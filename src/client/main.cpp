#include <malloc.h>

#include <cstdio>

#include "app/assets/Bundle.h"
#include "app/log/Debugger.h"
#include "app/sound/SoundMgr.h"
#include "app/start/StartFile.h"
#include "app/start/SystemSetting.h"
#include "client/Components.h"
#include "client/DesktopWindow.h"
#include "client/Options.h"
#include "client/Prepare.h"
#include "client/WindowLoop.h"
#include "client/gallery/Gallery.h"
#include "client/gallery/pages/SkillRange.h"
#include "client/play/GameSteps.h"
#include "client/play/ScreenLog.h"
#include "engine/base/Log.h"
#include "engine/host/DesktopHost.h"
#include "engine/objects/Engine.h"
#include "engine/play/Play.h"
#include "engine/play/PlayLine.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Resources.h"
#include "engine/storage/Saves.h"
#include "engine/storage/Secrets.h"
#include "ui/Lanes.h"
#include "ui/SceneMgr.h"
#include "ui/common/CommonScreens.h"
#include "world/Commands.h"

namespace game {
namespace {

using namespace engine;

/// A folder that lasts as long as one play.
class PassingFolder {
 public:
  PassingFolder() {
    std::string name = (std::filesystem::temp_directory_path() / "playXXXXXX").string();
    if (!mkdtemp(name.data())) throw std::runtime_error("cannot make a folder for the play");
    path = name;
  }
  ~PassingFolder() { Remove(); }
  void Remove() {
    Saves::Forget(path);
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
  }
  std::string path;
};

/// Each new screen needs some megabytes for a moment. The heap is to keep them for the next one,
/// since the first touch of fresh memory can cost more than drawing into it.
void KeepFreedMemory() {
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
  mallopt(M_ARENA_MAX, 1);
}

/// The desktop of a play, which clicks on everything: no browser opens and no reminder shows.
class UndisturbedDesktop final : public DesktopHost {
  void CopyText(const std::string&) override {}
  bool Browse(const std::string&) override { return false; }
  void Notify(const std::string&, const std::string&) override {}
};

int RunPlay(Play& play, const Options& options, LocalWorld* world, PassingFolder* folder) {
  if (world) {
    AddWorldSteps(play, *world);
    AddGameSteps(play, *world);
  }
  play.AddStep("page", [](PlayLine& line) {
    SceneMgr::GetInstance().Reset();
    Gallery::Open(line.Word());
  });
  play.AddStep("skill", [](PlayLine& line) {
    const Ref<SkillRange> range = Engine::Get().UiRoot().FirstBelow<SkillRange>();
    if (!range) throw std::runtime_error("the skill range is not open");
    const int skill = int(line.Number());
    range->Show(skill, int(line.Number(3)));
  });
  play.judge.freeLane = kNoticeLane;
  play.pictures = options.pictures;
  play.kill = [folder] {
    Saves::Finish();  // a play's frames are too short for the disk, a player's are not
    if (folder) folder->Remove();
    std::_Exit(0);
  };
  WindowLoop window;
  Owner watcher;
  if (!options.headless) {
    watcher.On(play.frameEnded, [&] {
      window.TakeEvents();
      if (options.tour) window.WaitForFrame();  // somebody is watching
    });
  }
  std::optional<ScreenLog> screens;
  if (!options.screens.empty()) screens.emplace(play, options.screens);
  return play.Run(options.play) ? 0 : 1;
}

/// The gallery opens without the way into the game, so nobody has downloaded its tables.
void OpenGallery() {
  if (!Bundle::CopyPacked(Folders::Bundles())) {
    throw std::runtime_error("cannot write to " + Folders::Bundles());
  }
  SystemSetting::Get().GetSystemSet();
  BeginTips();
  Gallery::Open();
  Service<SoundMgr>().PlayMusic("scene_02home_music");
}

void ClaimDataFolder() {
  if (Folders::Data().empty()) {
    throw StartFailure("找不到您的主目录（HOME），无处存档。请用 --data 指定存档目录。");
  }
  const std::string path = Folders::Unreadable(
      {"device.txt", "preferences.json", "KDMX", "world", "world/accounts.json", "world/players"});
  if (!path.empty()) {
    throw StartFailure("无法读取存档。请检查它的权限，或用 --data 另选存档目录。\n" + path);
  }
  if (!Folders::Lock()) {
    throw StartFailure("游戏已经在运行。请先关闭它，或用 --data 另选存档目录。\n" +
                       Folders::Data());
  }
}

void Begin(const Options& options, std::optional<LocalWorld>& world) {
  USceneMain::Hooks hooks = PrepareGame(world);
  if (options.gallery) {
    hooks.openFirstScreen = OpenGallery;
    hooks.openLogin = [](bool) { OpenGallery(); };
    hooks.onBackKey = {};  // it leads from page to page
  }
  USceneMain::Begin(std::move(hooks));
}

int Run(Options options) {
  if (options.help) {
    std::fputs(Options::Help(), stdout);
    return 0;
  }
  if (options.tour) options.play = Resources::Folder() + "/../tests/plays/tour.play";
  const bool plays = !options.play.empty();
  if (options.headless && !plays) {
    throw std::invalid_argument("--headless needs --play or --tour");
  }
  std::optional<PassingFolder> folder;
  if (plays) Secrets::KeepInMemory();  // the player's own are not touched
  if (plays && options.data.empty()) options.data = folder.emplace().path;
  if (!options.data.empty()) Folders::SetData(options.data);

  KeepFreedMemory();
  Engine engine;
  std::optional<Play> play;  // before all else, so that errors of the start fail it too
  if (plays) {
    play.emplace();
    Debugger::WriteAllErrors();
    Host::Use(std::make_unique<UndisturbedDesktop>());
  }
  AddComponents(engine.Types());
  std::optional<LocalWorld> world;  // the servers that the game is played on
  try {
    ClaimDataFolder();
    OpenWindow(options);
    Begin(options, world);
  } catch (const std::exception& failure) {
    if (!options.headless) TellFailure(failure.what());
    throw;
  }
  int status = 0;
  if (plays) {
    status = RunPlay(*play, options, world ? &*world : nullptr, folder ? &*folder : nullptr);
  } else {
    WindowLoop().Run();
  }
  engine.End();
  if (play) play->errors.Check();
  return status;
}

}  // namespace
}  // namespace game

int main(int count, char** words) {
  try {
    return game::Run(game::Options::Parse(count, words));
  } catch (const std::invalid_argument& mistake) {
    std::fprintf(stderr, "%s\n\n%s", mistake.what(), game::Options::Help());
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
  }
  return 1;
}

#include "app/start/USceneMain.h"

#include "app/log/Debugger.h"
#include "app/log/Report.h"
#include "app/session/Session.h"
#include "app/start/AppData.h"
#include "app/start/ScreenDef.h"
#include "app/start/SessionEnd.h"
#include "app/start/StartFile.h"
#include "app/start/SystemSetting.h"
#include "app/tools/FPS.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/host/Host.h"
#include "engine/input/Input.h"
#include "engine/skins/Skin.h"
#include "engine/storage/Preferences.h"

namespace game {

USceneMain& USceneMain::Begin(Hooks hooks) {
  StartFile::Read(AppData::Get(), hooks.setUrl);
  if (AppData::Get().debugMode) Log::PrintFrom(LogLevel::Log);
  USceneMain& main = Object::Make("USceneMain").Attach<USceneMain>();
  main.hooks = std::move(hooks);
  main.StartUp();
  return main;
}

Ref<USceneMain> USceneMain::Instance() {
  const Ref<Object> object = Object::FindFromRoot("USceneMain");
  return object ? object->Get<USceneMain>() : Ref<USceneMain>();
}

void USceneMain::StartUp() {
  Host::Get().KeepScreenAwake();
  On(ScreenDef::OnResolutionChanged(), [this] {
    Debugger::LogAddKey("SDK", "UpdateCameraChanged");
    CreateTopMask();
  });
  SystemSetting::Get();
  if (hooks.openFirstScreen) hooks.openFirstScreen();

  const AppData& app = AppData::Get();
  if (app.debugMode) GetObject().Attach<FPS>();
  if (app.errorLog || app.errorReport) Service<Report>().Watch();

  const int launches = Preferences::GetInt("launchCount").value_or(0) + 1;
  Preferences::Set("launchCount", launches);
  if (hooks.onLaunch) {
    Guarded([&] { hooks.onLaunch(launches); }, [] { return "what is told of the launch"; });
  }
}

void USceneMain::Frame() {
  if (hooks.onBackKey && Service<Input>().BackWentDown()) hooks.onBackKey();
  ScreenDef::CheckSize();
}

void USceneMain::CreateTopMask() {
  Object& camera = Engine::Get().UiCamera();
  if (camera.Find("TopMask") || ScreenDef::DeviceAspectRatio() == ScreenDef::aspectRatio) return;
  const auto eye = camera.Get<Camera>();
  const float nearest = eye ? eye->nearPlane : 0;
  const Ref<Object> mask = Skin::Make("Public/Prefab/TopMask_LeftRight", camera,
                                      {0, 0, nearest / Engine::Get().UiRoot().Scale().z + 1});
  if (mask) mask->SetName("TopMask");
}

void USceneMain::ResetLogin(bool autoLogin) {
  if (ending.IsRunning()) return;  // one logout may be told twice
  ending = Start([this, autoLogin] { return ResetGame(autoLogin); });
}

void USceneMain::QuitGame() {
  ending.Stop();
  ending = Start([this] { return DelayQuitGame(); });
}

Routine USceneMain::ResetGame(bool autoLogin) {
  // What ends in one frame tells those that end in the next, which therefore still have to stand.
  const SessionEnd& end = Service<SessionEnd>();
  end.Run(EndStep::Battle, EndStep::Layers);
  co_await NextFrame();
  Service<LogicMgr>().Destroy();
  end.Run(EndStep::GameServer, EndStep::StateWarChatClient);
  co_await NextFrame();
  Service<ModelMgr>().Clear();
  AppData::Get().Reset();
  if (hooks.openLogin) hooks.openLogin(autoLogin);
}

Routine USceneMain::DelayQuitGame() {
  const SessionEnd& end = Service<SessionEnd>();
  const InputBlock nothingMore;
  end.Run(EndStep::Battle, EndStep::Layers);
  co_await NextFrame();  // screens still use controllers and models as they go
  Service<LogicMgr>().Destroy();
  end.Run(EndStep::GameServer, EndStep::StateWarChatClient);
  Service<ModelMgr>().Clear();
  co_await RealSeconds(0.2);  // a paused battle would hold up game time
  Engine::Get().Quit();
}

}  // namespace game

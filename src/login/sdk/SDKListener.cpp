/*
 * Turns named messages of the host, and the same calls from the client's own screens, into login
 * state and events. Created registers the handlers once, when the single object is made. Logins
 * set their flags and values first and then raise onLoginResult, whether the service reported them
 * or CheckLogin asked the web platform. Logouts that keep the app running go through EndSession,
 * which resets the login. The question whether to quit borrows the one alert and stops the game's
 * time while it is open.
 */
#include "login/sdk/SDKListener.h"

#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "app/start/USceneMain.h"
#include "app/text/ButtonTexts.h"
#include "app/text/Encrypt.h"
#include "login/model/LoginTexts.h"
#include "login/model/PassportMgrModel.h"
#include "login/model/SDKInterface.h"
#include "net/web/AskWeb.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr const char* kSdkLogKey = "SDK";
constexpr double kReset = 0.5;  // seconds after which the login screen surely stands

constexpr TextId kLogoutFailed{1154};
constexpr TextId kLoggedOut{1155};
constexpr TextId kAskQuit{1156};
constexpr TextId kNoSuchProduct{1157};

SDKInterface& Sdk() { return SDKInterface::GetInstance(); }

/// Returns the alert if it is open, whatever it asks.
Ref<PanelBase> OpenAlert() {
  const Ref<PanelBase> alert = PanelMgr::GetInstance().GetPanelByName(PanelName::PanelAlert);
  // A panel whose state is past Opened counts as gone, even if the manager still finds it by name.
  return alert && alert->State() <= PanelBase::STATE::Opened ? alert : nullptr;
}

bool IsAskingToQuit() {
  const Ref<PanelBase> alert = OpenAlert();
  // No flag is kept for the question; the alert is recognised by its text, which is its first
  // argument.
  return alert && alert->args().Text(0) == Text(kAskQuit);
}

void Write(const char* message) {
  Debugger::LogAddKey(kSdkLogKey, std::string("SDKListener_ZORBIT:") + message);
}

/// No fight runs on behind the question, nor does one that begins meanwhile.
Routine HoldTheGame() {
  float speed = Time().TimeScale();
  // The speed is read again each frame, since other code may set it meanwhile. If a fight sets it
  // to 2 behind the question, 2 is noted, time is stopped again, and 2 is what comes back at the
  // end.
  for (; IsAskingToQuit(); co_await NextFrame()) {
    if (Time().TimeScale() != 0) speed = Time().TimeScale();
    Time().SetTimeScale(0);
  }
  // A speed other than 0 was set by someone else after the last round, and it stays.
  if (Time().TimeScale() == 0) Time().SetTimeScale(speed);
}

}  // namespace

SDKListener& SDKListener::GetInstance() {
  // The object is looked up by name, the same name by which the host addresses it, so a second one
  // is not made while the first stands.
  if (const auto known = Object::FindFromRoot(ListenerName)) return *known->Get<SDKListener>();
  Debugger::LogAddKey(kSdkLogKey, "SDKListener is created");
  return Object::Make(ListenerName).Attach<SDKListener>();
}

void SDKListener::Created() {
  HearLogin();
  HearPayment();
  HearSocialNetworks();
  OnMessage("CommonLog", [](const std::string& text) { Debugger::LogAddKey(kSdkLogKey, text); });
  OnMessage("showTip", [](const std::string& text) { Done(text); });
  for (const char* unused : {"OnSetExtend", "Message"}) OnMessage(unused, [](auto&) {});
}

void SDKListener::HearLogin() {
  OnMessage("OnInitSuccess", [this](auto&) { OnInitSuccess(); });
  OnMessage("OnInitFailed", [this](auto&) { onInitResult.Raise(false); });
  OnMessage("OnLoginSuccess", [this](auto&) { OnLoginSuccess(); });
  OnMessage("OnLoginFailed", [this](auto&) {
    Write("OnLoginFailed");
    onLoginResult.Raise(false);
  });
  OnMessage("OnSetLogOut", [](const std::string& again) {
    // Ignored unless a session exists or is being opened. The text "1" asks for a new login
    // afterwards; other texts do not.
    if (Sdk().logined || Sdk().logining) Sdk().Logout(again == "1");
  });
  for (const char* other : {"OnSetLogIn", "OnSetSwitch"}) {
    OnMessage(other, [](auto&) { Sdk().Logout(true); });
  }
  OnMessage("OnLogoutFail", [this](auto&) {
    Write("OnLogoutFail");
    // A failed logout ends the session here as well; false changes only the toast and the result
    // that is raised.
    EndSession(false);
  });
  OnMessage("OnLogoutSuccessAndDoReleaseUser",
            [this](auto&) { OnLogoutSuccessAndDoReleaseUser(); });
  OnMessage("OnLogoutSuccessAndDoExitApp", [](auto&) {
    // The app is about to quit, so EndSession is passed over: no login screen is reset and no
    // onLogoutResult is raised.
    Write("OnLogoutSuccessAndDoExitApp");
    Sdk().OnLogout();
    Sdk().ApplicationQuit();
  });
  OnMessage("OnShowExit", [this](auto&) { OnShowExit(); });
  for (const char* end : {"OnSetExit", "OnExit", "OnExceptionExit", "NoExceptionExit"}) {
    OnMessage(end, [](auto&) { Sdk().ApplicationQuit(); });
  }
}

/// Purchases are credited by the server, which tells the client itself.
void SDKListener::HearPayment() {
  OnMessage("OnInvalidProduct", [](auto&) { Warn(kNoSuchProduct); });
  for (const char* told : {"OnValidProduct", "OnPaySuccess", "OnPayFail", "OnPayCancel"}) {
    OnMessage(told, [](auto&) {});
  }
}

void SDKListener::HearSocialNetworks() {
  // The handler outlives this call, so it holds its own copy of the name. The event is a member of
  // the listener and is held by reference.
  const auto pass = [this](const std::string& told, Event<const std::string&>& news) {
    OnMessage(told, [told, &news](const std::string& result) {
      Debugger::LogAddKey(kSdkLogKey, told + ":args=" + result);
      news.Raise(result);
    });
  };
  pass("OnFaceBookShareCallback", BackForShare);
  pass("OnFaceBookInviteCallback", BackForInvite);
  pass("OnOpenFaceBookCallback", BackForLike);
}

void SDKListener::OnInitSuccess() {
  // Set before the event, so that whoever hears it finds the flag already true.
  Sdk().inited = true;
  onInitResult.Raise(true);
}

void SDKListener::OnLoginSuccess() {
  Write("OnLoginSuccess");
  AppData& app = AppData::Get();
  // The service has vouched for the player, so its values are taken as checked without asking the
  // web platform. They must stand before SetLoginResult raises the event, whose listeners may read
  // them.
  app.channel = app.tlChannel;
  app.channelUidChecked = app.channelUid;
  app.channelTokenChecked = app.channelToken;
  Debugger::LogWarning(Format("channel={0},uid={1}", app.channel, app.channelUid));
  Service<ModelMgr>().DestroyModel<PassportMgrModel>();  // and the passwords in it
  SetLoginResult(true);
}

void SDKListener::SetLoginResult(bool succeeded) {
  if (succeeded) Sdk().logined = true;
  onLoginResult.Raise(succeeded);
}

void SDKListener::OnLogoutSuccessAndDoReleaseUser() {
  Write("OnLogoutSuccessAndDoReleaseUser");
  EndSession(true);
}

void SDKListener::EndSession(bool loggedOut) {
  // The SDK's state is cleared first, then the login is reset if the main scene object exists. The
  // result is raised at once, while the toast follows half a second later by the real clock, which
  // a stopped game time does not hold up.
  Sdk().OnLogout();
  if (const auto main = USceneMain::Instance()) main->ResetLogin(Sdk().autoLoginAfterLogoutSucc);
  // The reset takes all toasts along, so the player is told when it is over.
  After(
      kReset, [loggedOut] { loggedOut ? Done(kLoggedOut) : Warn(kLogoutFailed); }, CallClock::Real);
  onLogoutResult.Raise(loggedOut);
}

/// There is one alert for all questions: the one that it held comes back when the player stays.
void SDKListener::OnShowExit() {
  // Without this, a second request would save the quit question itself as the one to bring back.
  if (IsAskingToQuit()) return;
  const Ref<PanelBase> alert = OpenAlert();
  const Args question = alert ? alert->args() : Args();
  PanelMgr::CancelCallBack stay;
  if (alert) {
    // The arguments are copied because the quit question replaces them in the alert. A message,
    // marked by true in argument 2, returns over any scene; a question returns only if the scene
    // it was asked over is still in front.
    stay = [question, scene = SceneMgr::GetInstance().Front()] {
      const bool isMessage = question.Bool(2);
      if (isMessage || SceneMgr::GetInstance().Front().Get() == scene.Get())
        PanelMgr::GetInstance().ShowPanel(PanelName::PanelAlert, question);
    };
  }
  const PanelMgr::OKCallBack quit = [] { Sdk().ApplicationQuit(); };
  const bool staysOverScenes = true;
  PanelMgr::GetInstance().ShowPanel(
      PanelName::PanelAlert, Args(Text(kAskQuit), Text(kQuit), false, quit, stay, staysOverScenes));
  // Started after the panel is shown, since HoldTheGame ends at once if it finds no quit question.
  Start([] { return HoldTheGame(); });
}

void SDKListener::CheckLogin(const std::string& device, const std::string& sdkChannel) {
  // Stored before the routine starts, which builds the address of its page from it.
  AppData::Get().sdkChannel = sdkChannel;
  Start([this, device] { return RequestGMCheckLogin(device); });
}

// The device is taken by value, since the routine goes on after the caller's text may be gone.
Routine SDKListener::RequestGMCheckLogin(std::string device) {
  constexpr std::string_view kPage = "index.php";
  AppData& app = AppData::Get();
  std::string platform = app.gmUrl;
  // The page name is cut off to leave the folder: "a/index.php" becomes "a/". An address with
  // another ending is used as it is.
  if (platform.ends_with(kPage)) platform.resize(platform.size() - kPage.size());
  // Neither the device nor the token may stand in a log: whoever has one can play as this guest.
  const std::string page = Format("{0}/{1}/login.php", platform, app.sdkChannel);
  Debugger::LogAddKey(kSdkLogKey, Format("CheckLogin req={0}", page));
  const auto answer =
      co_await AskWeb(Format("{0}?p={1}", page, Encrypt::GetMD6(device)),
                      {.failed = kNoConnection, .empty = kServerIsSilent, .withReason = true});
  if (!answer) {
    // Cleared before the result is raised, so that a listener can start the next login without
    // having its flag wiped afterwards.
    Sdk().logining = false;
    onLoginResult.Raise(false);
    co_return;
  }
  const int status = answer->Int("status");
  Debugger::LogAddKey(kSdkLogKey, Format("CheckLogin result={0}", status));
  Sdk().logining = false;
  // Only status 1 lets the player in; with another status the platform's own message is shown.
  if (status != 1) {
    Warn(answer->Text("msg"));
    onLoginResult.Raise(false);
    co_return;
  }
  // Here the platform's answer supplies the checked id and token, in place of the service's values
  // that OnLoginSuccess copies.
  app.channelUidChecked = answer->Text("act");
  app.channelTokenChecked = answer->Text("token");
  SetLoginResult(true);
}

}  // namespace game

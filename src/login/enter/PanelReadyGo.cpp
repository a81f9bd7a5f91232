#include "login/enter/PanelReadyGo.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "app/time/TimeMgr.h"
#include "login/enter/PanelRoleList.h"
#include "login/model/RandomTexts.h"
#include "login/model/SDKInterface.h"
#include "login/pay/LogicInternalPay.h"
#include "login/pay/LogicPay.h"
#include "player/LogicNotice.h"
#include "player/LoginRequest.h"
#include "player/model/UserHintModel.h"
#include "ui/Entrance.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/common/LogicNotification.h"
#include "ui/common/WayOut.h"

namespace game {
namespace {

constexpr double kTipTime = 2.5;
constexpr double kActivationWait = 3;
constexpr double kLongestLoad = 30;  // a step that takes longer gets no answer any more

constexpr TextId kActivating{1051};
constexpr TextId kNoRoles{1053};
constexpr TextId kRoleFound{1054};
constexpr TextId kLoginRefused{1056};
constexpr TextId kAccountLocked{1057};
constexpr TextId kServerFull{1058};
constexpr TextId kLookingForRole{1060};
constexpr TextId kEntering{1075};

/// What the server says of a login.
enum LoginResult {
  LoggedIn = 1,
  Refused = -1,
  NoRole = -2,
  NotActivated = -3,
  Locked = -4,
  Full = -5,
};

}  // namespace

void PanelReadyGo::OnInitDone() {
  server.OnAny(Msg::Resperson_Pb, [this](const Resperson_Pb* reply, const Answer& answer) {
    TakeRoles(reply, answer);
  });
  server.OnAny(Msg::Reslogin_Pb, [this](const Reslogin_Pb* reply) { TakeLogin(reply); });
}

void PanelReadyGo::OnSetArgs(const Args& args) {
  activationState = args.Bool(0);
  labelVersion->SetText(Format("V {0}", AppData::Get().versionName));
  progressBG->SetActive(false);
  labelTips->GetObject().SetActive(false);
  if (activationState) {
    label->SetText(Text(kActivating));
    CheckActivation();
  } else {
    CheckRole();
  }
}

// --- The role

void PanelReadyGo::CheckRole() {
  label->SetText(Text(kLookingForRole));
  Reqperson_Pb question;
  question.set_account(AppData::Get().channelUidChecked);
  question.set_is_debug(AppData::Get().debugMode);
  server.Send(Msg::Reqperson_Pb, question);
}

void PanelReadyGo::TakeRoles(const Resperson_Pb* reply, const Answer& answer) {
  if (!reply || reply->ret() != 1) return GiveUp(Text(kNoRoles));
  if (reply->person().empty()) return CheckActivation();
  if (reply->person_size() > 1) {
    Open<PanelRoleList>(answer.Keep(*reply));
    return;
  }
  label->SetText(Text(kRoleFound));
  server.Send(Msg::Reqlogin_Pb, LoginRequest(reply->person(0).uid()));
}

// --- The login

void PanelReadyGo::CheckActivation() { server.Send(Msg::Reqlogin_Pb, LoginRequest()); }

void PanelReadyGo::CheckActivationLater() {
  retry = After(kActivationWait, [this] { CheckActivation(); });
}

void PanelReadyGo::TakeLogin(const Reslogin_Pb* reply) {
  if (loading.IsRunning()) return;  // somebody else has asked again
  switch (reply ? reply->ret() : int(Refused)) {
    case LoggedIn: {
      AppData& app = AppData::Get();
      app.is_track = reply->is_track() == 1;
      app.uid = reply->uid();
      app.verfy = reply->verfiy();
      Service<TimeMgr>().SetServerTime(reply->server_time());
      Debugger::LogWarning(Format("uid={0}", app.uid));
      loading = Start([this] { return RefreshUser(); });
      return;
    }
    case NoRole:
      if (!activationState) return StartRegister();
      Debugger::LogError("Resactivation_Pb返回成功后，Reslogin_Pb返回-2未激活状态");
      return CheckActivationLater();
    case NotActivated:
      label->SetText(Text(kActivating));
      return CheckActivationLater();
    case Locked:
      return GiveUp(Text(kAccountLocked));
    case Full:
      return GiveUp(Text(kServerFull));
    default:
      return GiveUp(Text(kLoginRefused));
  }
}

/// Nothing here can be touched, so a message leads back to the login.
void PanelReadyGo::GiveUp(const std::string& reason) {
  label->SetText(reason);
  PanelMgr& panels = PanelMgr::GetInstance();
  if (panels.GetPanelExist(PanelName::PanelNetworkAnomaly)) return;  // it leads there, too
  panels.Alert(reason, [] { Service<WayOut>().logOut(false); });
}

void PanelReadyGo::StartRegister() {
  Entrance::Get().startGuide(true);
  SwitchTo(SceneType::SceneRegister);
  Close();
}

// --- What the player has

Routine PanelReadyGo::RefreshUser() {
  progressBG->SetActive(true);
  labelTips->GetObject().SetActive(true);
  Every(0, kTipTime, [this] { ShowTips(); });
  for (const Preload::Row& row : Preload::Rows()) {
    progress->SetFillAmount(float(row.progress) / Preload::kSteps);
    label->SetText(Text(row.text));
    co_await LoadStep(row);
    if (!loaded) {
      Open(PanelName::PanelNetworkAnomaly, Format("no answer while the {0} loaded", row.name));
      co_return;
    }
  }
  co_await StartGame();
}

Routine PanelReadyGo::LoadStep(Preload::Row row) {
  const Preload::Load* load = Preload::Get().Find(row.step);
  loaded = !load;
  if (!load) {
    Log::Write(Format("the {0} have no controller yet, so nothing is loaded", row.name));
    co_return;
  }
  Subscription end = (*load)(*this, [this] { loaded = true; });
  const double limit = Time().RealTime() + kLongestLoad;
  if (!loaded) co_await Until([this, limit] { return loaded || Time().RealTime() > limit; });
  end.End();
}

void PanelReadyGo::ShowTips() { labelTips->SetText(GetRandomTip(labelTips->Text())); }

/// A frame for each step, so that the picture never stands still for long.
Routine PanelReadyGo::StartGame() {
  const Entrance& entrance = Entrance::Get();
  label->SetText(Text(kEntering));
  GetModel<UserHintModel>().UpdateHintUserHead();
  entrance.Run(EnterStep::Achievements);
  entrance.Run(EnterStep::DrummerShop);
  GetLogic<LogicNotification>().EnterGame();
  co_await NextFrame();

  entrance.Run(EnterStep::Chat);
  skin()->SetActive(false);
  SwitchTo(SceneType::SceneHome);
  co_await NextFrame();

  entrance.startGuide(false);
  co_await NextFrame();

  if (!entrance.isGuideRunning()) Open(PanelName::PanelCallBoard);
  co_await NextFrame();

  if (!entrance.isGuideRunning()) entrance.Run(EnterStep::WelcomeBack);
  co_await NextFrame();

  GetLogic<LogicNotice>().TipSystemNotice2();
  GetLogic<LogicPay>();  // hears of payments from now on
  GetLogic<LogicInternalPay>().ReqInternalPay();
  entrance.Run(EnterStep::Battle);
  SDKInterface::GetInstance().OnInGame();
  Close();
}

}  // namespace game

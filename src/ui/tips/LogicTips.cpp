/*
 * Gathers what the servers, the network and other code have to tell the player and brings it to
 * the screen. The constructor hooks up the listeners, and reports pass through ShowReport to a
 * toast or a dialog. Toasts wait in a list that ShowNext empties one at a time on a timer, into
 * views that are used again once hidden. Notices all go to one view, made when first needed.
 */
#include "ui/tips/LogicTips.h"

#include "app/start/AppData.h"
#include "app/tables/Settings.h"
#include "app/text/ButtonTexts.h"
#include "app/text/Localization.h"
#include "app/time/ClockText.h"
#include "engine/base/Log.h"
#include "engine/text/Numbers.h"
#include "net/HttpBusyness.h"
#include "net/messages/Common.pb.h"
#include "net/web/AskWeb.h"
#include "ui/PanelMgr.h"
#include "ui/common/WayOut.h"
#include "ui/tips/ToastLane.h"

namespace game {
namespace {

constexpr double kToastGap = 0.7;
constexpr int kLoggedInElsewhere = 4, kLoginExpired = 159;  // reports after which nothing goes on
constexpr TextId<1> kServerStopText{1280};
constexpr TextId kLoginAgainText{1281};
constexpr float kBusyShowTime = 0.5f;

// Init runs before the view joins the layer. The scale is set last, so it is 1 whatever joining
// did to it.
template <class View>
View& MakeOnTipsLayer(const char* name) {
  View& view = Object::Make(name).Attach<View>();
  view.Init();
  LayerMgr::GetInstance().AddChild(view.GetObject(), LayerType::Tips);
  view.GetObject().SetScale(1);
  return view;
}

}  // namespace

LogicTips::LogicTips() {
  server.On(Msg::Reserror_Pb, [this](const Reserror_Pb& error) {
    // Players see this toast in debug mode only; the log gets the error either way.
    if (AppData::Get().debugMode) AddTips(error.reportmsg(), TipsType::Warning);
    Log::Error(Format("前端或后端程序逻辑错误！,Reserror_Pb->id:{0},reserror:{1}", error.id(),
                      error.reportmsg()));
  });
  server.On(Msg::Resreport_Pb, [this](const Resreport_Pb& report) {
    Log::Warn(Format("resreport->id:{0},reportMsg:{1}resreport.serial:{2}", report.id(),
                     report.reportmsg(), report.serial()));
    // The message is a key written as text: "159" becomes key 159. One that is not a number is
    // only logged.
    if (const auto key = ParseInt(report.reportmsg()))
      ShowReport(*key, {report.args().begin(), report.args().end()});
  });
  server.On(Msg::ResServerStop, [](const Rescommon_Pb& stop) {
    // Here is_ok carries the moment of the stop, in Unix seconds.
    const std::string moment = LocalDate(UnixSeconds(stop.is_ok()), "yyyy/MM/dd HH:mm:ss");
    PanelMgr::GetInstance().Alert(Text(kServerStopText, moment), Text(kQuit), true,
                                  [] { Service<WayOut>().quit(); }, {});
  });

  auto& busy = Service<HttpBusyness>();
  busyness.On(busy.onBusynessStart, [this] { OnBusynessStart(); });
  busyness.On(busy.onBusynessEnd, [this] { OnBusynessEnd(); });
  On(GameServer::GetInstance().onNetworkAnomaly,
     [this](const std::string& message) { OnNetworkAnomaly(message); });
  // The title that comes to the front may lie below a toast.
  const auto clearTitle = [this] {
    // A copy is filtered and sorted, so the order of views, which FreeView searches from the back,
    // stays as it is.
    std::vector<Ref<TipsView>> toasts = views;
    std::erase_if(toasts, [](const auto& view) { return !view || !view->GetObject().IsActive(); });
    // The newest lies in front.
    std::ranges::sort(toasts, {}, [](const auto& view) { return view->GetObject().Position().z; });
    for (size_t line = 0; line < toasts.size(); ++line) {
      MoveToast(toasts[line]->GetObject(), int(line));
    }
  };
  On(PanelMgr::GetInstance().OnPanelShowed, clearTitle);
  On(PanelMgr::GetInstance().OnPanelClosed, clearTitle);
  On(Service<WebTrouble>().onTrouble, [this](TextId<> text, const std::string& reason) {
    AddTips(reason.empty() ? Text(text) : Text(text) + "[" + reason + "]", TipsType::Warning);
  });
}

// --- Toasts

void LogicTips::AddTips(std::string content, TipsType type) {
  waiting.push_back({std::move(content), type});
  // Shown later in this frame, so that the last of several added together comes first.
  if (!next.IsPending()) next = After(0, [this] { ShowNext(); });
}

// Takes from the back of the list: A, B and C added together appear as C, B, A, 0.7 seconds apart.
void LogicTips::ShowNext() {
  if (waiting.empty()) return;
  const Toast toast = std::move(waiting.back());
  waiting.pop_back();
  // Set even if nothing waits any more, so that a toast added within the gap keeps its distance
  // from this one. If the list is still empty when it fires, the chain ends and AddTips starts a
  // new one.
  next = After(kToastGap, [this] { ShowNext(); });
  TipsView& view = FreeView();
  LayerMgr::GetInstance().TopChild(view.GetObject());
  // FreeView has just removed the empty references, so each one here can be followed.
  for (const Ref<TipsView>& older : views) {
    if (older != &view && older->GetObject().IsActive()) older->MakeRoom();
  }
  view.Show(toast.content, toast.type);
}

TipsView& LogicTips::FreeView() {
  std::erase(views, nullptr);  // a reset of the layers takes them along
  // Hidden views are used again, the latest made first. A new one is made only when all are on the
  // screen, so the list grows no longer than the most toasts seen at once.
  for (const auto& view : views | std::views::reverse) {
    if (view->GetObject().IsActive()) continue;
    view->GetObject().SetActive(true);
    return *view;
  }
  return *views.emplace_back(MakeOnTipsLayer<TipsView>("Tips"));
}

// --- Notices

void LogicTips::AddNotice(const std::string& content) {
  if (!notices) notices = MakeOnTipsLayer<NoticeView>("Notice");
  notices->Show(content);
}

void LogicTips::AddNotice(const std::string& content, float seconds, int times, bool rightnow) {
  if (times == 0) return;
  // With 3 times and 10 seconds it runs at 0, 10 and 20 seconds if rightnow is set, otherwise at
  // 10, 20 and 30.
  if (rightnow) {
    AddNotice(content);
    --times;
  }
  if (times > 0) {
    Start([this, content, seconds, times]() -> Routine {
      for (int i = 0; i < times; ++i) {
        co_await Seconds(seconds);
        AddNotice(content);
      }
    });
  }
}

// --- What the servers say

void LogicTips::ShowReport(int key, const ReportArgs& args) {
  const std::string text = reports.Get(key, args);
  // Only these two keys ask the player to log in again; every other one is a passing toast.
  if (key != kLoggedInElsewhere && key != kLoginExpired) return AddTips(text, TipsType::Warning);
  const WayOut& out = Service<WayOut>();
  PanelMgr::GetInstance().Alert(text, Text(kLoginAgainText), true, [&out] { out.logOut(true); },
                                {});
  out.closeChatReconnect();
}

void LogicTips::OnBusynessStart() {
  Open(PanelName::PanelBusyness, ClientConfig::GetFloat("NetworkBusyShowTime", kBusyShowTime));
}

void LogicTips::OnBusynessEnd() { PanelMgr::GetInstance().HidePanel(PanelName::PanelBusyness); }

void LogicTips::OnNetworkAnomaly(const std::string& message) {
  busyness.Clear();  // nothing more goes on until the next login
  // The listeners are gone by now, so no end of busyness will close this panel; it has to be
  // closed here.
  if (PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelBusyness)) OnBusynessEnd();
  Open(PanelName::PanelNetworkAnomaly, message);
}

}  // namespace game

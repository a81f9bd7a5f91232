#include "login/entry/PanelAppUpdate.h"

#include "app/start/AppData.h"
#include "app/text/GMString.h"
#include "engine/host/Host.h"
#include "engine/text/Format.h"
#include "engine/web/WebRequest.h"
#include "login/model/SDKInterface.h"
#include "net/web/Json.h"
#include "ui/PanelMgr.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kNoAnswer{1100};

}  // namespace

void PanelAppUpdate::OnInitDone() {
  OnButton("BtnYes", [this] {
    Host::Get().OpenAddress(url);
    SDKInterface::GetInstance().ApplicationQuit();
  });
  OnButton("BtnNo", [this] { NoUpdate(); });
}

void PanelAppUpdate::OnShowDone() {
  Start([this] { return Ask(); });
}

Routine PanelAppUpdate::Ask() {
  const AppData& app = AppData::Get();
  const std::string address =
      Format("{0}?c=Api_Servers&a=getUpNotice&channel={1}&version={2}&v=json", app.gmUrl,
             app.bundleId, app.gmVersion);
  const WebAnswer answer = co_await WebRequest({.address = address});
  if (!answer.Ok()) {
    Warn(Text(kNoAnswer) + "[" + answer.error + "]");
    Open(PanelName::PanelNetworkAnomaly, answer.error);
    co_return;
  }
  // Whatever else is answered means that this client is good.
  const auto news = Json::Parse(answer.body);
  const auto newer = news ? news->Object("notice") : std::nullopt;
  url = newer ? newer->Text("url") : "";
  if (url.empty()) {
    NoUpdate();
  } else {
    ShowNotice(GMString(newer->Text("content")), newer->Text("is_must") == "1");
  }
}

void PanelAppUpdate::ShowNotice(const std::string& words, bool forced) {
  notice->SetActive(true);
  content->SetText(words);
  view->Remeasure();
  btnNo->SetActive(!forced);
  const Vector3 place = btnYes->Position();
  if (forced) btnYes->SetPosition({0, place.y, place.z});
}

void PanelAppUpdate::NoUpdate() {
  Close();
  SDKInterface::GetInstance().OnServerLogin();
  Open(PanelName::PanelServerLogin);
}

}  // namespace game

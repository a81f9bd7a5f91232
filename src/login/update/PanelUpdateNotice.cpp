#include "login/update/PanelUpdateNotice.h"

#include "app/start/AppData.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/text/GMString.h"
#include "engine/text/Format.h"
#include "engine/web/WebRequest.h"
#include "login/entry/OpenLogin.h"
#include "login/model/LoginTexts.h"
#include "ui/tips/Tips.h"

namespace game {

void PanelUpdateNotice::OnInitDone() {
  OnButton("BtnOK", [this] { Close(); });
  label->SetText("");
  Start([this] { return LoadXML(); });
}

Routine PanelUpdateNotice::LoadXML() {
  const std::string notice = AppData::Get().assetUpdateNotice;
  const WebAnswer answer =
      co_await WebRequest({.address = Format("{0}/{1}.txt", AppData::Get().asset, notice)});
  if (!answer.Ok()) {  // it comes again at the next start
    Warn(kNoticeNotLoaded);
    co_return;
  }
  label->SetText(GMString(answer.body));
  view->Remeasure();
  PlayerPrefsHelper::SetString(PlayerPrefsHelper::ClientNotice, notice);
}

void PanelUpdateNotice::OnHideDone() { OpenLogin(true); }

}  // namespace game

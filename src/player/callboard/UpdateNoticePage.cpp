/*
 * Loads the text of the last update from the asset address, named by the app data. Show starts the
 * load once, and Load clears the mark when the request fails. The name is stored on the device,
 * where IsSeen compares it.
 */
#include "player/callboard/UpdateNoticePage.h"

#include "app/Toolkit.h"
#include "app/start/AppData.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/text/GMString.h"
#include "engine/web/WebRequest.h"
#include "login/model/LoginTexts.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kNoNotice{1288};

}  // namespace

bool UpdateNoticePage::IsSeen() {
  const std::string& name = AppData::Get().assetUpdateNotice;
  return name.empty() || PlayerPrefsHelper::GetString(PlayerPrefsHelper::ClientNotice) == name;
}

void UpdateNoticePage::Show() {
  if (std::exchange(isAsked, true)) return;
  screen.Start([this] { return Load(); });
}

Routine UpdateNoticePage::Load() {
  const AppData& app = AppData::Get();
  // A copy, so that the name stored after the wait is the one that was asked for.
  const std::string name = app.assetUpdateNotice;
  if (name.empty()) {
    nothing.Show(true, kNoNotice);
    co_return;
  }
  const WebAnswer answer = co_await WebRequest({.address = Format("{0}/{1}.txt", app.asset, name)});
  nothing.Show(!answer.Ok(), kNoNotice);
  if (!answer.Ok()) {
    isAsked = false;
    Warn(kNoticeNotLoaded);
    co_return;
  }
  content->SetText(GMString(answer.body));
  view->ResetPosition();
  // Reached only with a loaded text; after a failure the notice stays unseen.
  PlayerPrefsHelper::SetString(PlayerPrefsHelper::ClientNotice, name);
}

}  // namespace game

/*
 * Runs a board of three tabs, each with a page object and a page class behind it. The arguments
 * decide which tab buttons are there and which tab opens. ShowPage answers the tab selection: one
 * page object is made active, and only that page is filled.
 */
#include "player/callboard/PanelCallBoard.h"

#include "app/Toolkit.h"
#include "app/start/AppData.h"
#include "player/LogicNotice.h"

namespace game {

void PanelCallBoard::OnInitDone() {
  On(tabs.selected, [this](int tab) { ShowPage(tab); });
  OnButton("BtnGo", [this] { activity.Go(); });
  OnButton("BtnClose", [this] { Close(); });
}

void PanelCallBoard::OnSetArgs(const Args&) {
  const bool hasUpdate = !AppData::Get().assetUpdateNotice.empty();
  const bool hasNotices = !GetLogic<LogicNotice>().systemNoticeList1().empty();
  Object& update = tabs.Button(Update);
  Object& system = tabs.Button(System);
  update.SetActive(hasUpdate);
  system.SetActive(hasNotices);
  // The system button moves into the place of the hidden update button.
  if (!hasUpdate && hasNotices) system.SetPosition(update.Position());
  // IsSeen is also true without an update, so the hidden tab is never chosen here.
  tabs.Select(!UpdateNoticePage::IsSeen() ? Update : hasNotices ? System : Activity);
}

void PanelCallBoard::ShowPage(int tab) {
  pageUpdateNotice->SetActive(tab == Update);
  pageActivity->SetActive(tab == Activity);
  pageSystemNotice->SetActive(tab == System);
  if (tab == Update) updateNotice.Show();
  if (tab == Activity) activity.Show();
  if (tab == System) systemNotice.Show();
}

}  // namespace game

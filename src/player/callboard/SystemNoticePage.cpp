/*
 * Fills a list with a copy of the server's notices and shows the chosen one beside it. Show ends
 * early on an empty list, because Choose indexes the copy unchecked.
 */
#include "player/callboard/SystemNoticePage.h"

#include "app/Toolkit.h"
#include "ui/common/WebLinks.h"

namespace game {

void SystemNoticePage::Show() {
  notices = GetLogic<LogicNotice>().systemNoticeList1();
  if (notices.empty()) return;
  list.OnClick([this](SideItem& entry) { Choose(entry.index); });
  list.Show(notices, [this](SideItem& entry, const SystemNotice& notice) {
    entry.Show(notice.title, entry.index == list.Selected());
  });
  Choose(0);
}

void SystemNoticePage::Choose(int index) {
  const SystemNotice& notice = notices[size_t(index)];
  list.Select(index);
  title->SetText(notice.title);
  content->SetText(notice.content);
  link->SetActive(!notice.url.empty());
  // The tap holds its own copy of the address, not a reference into the notices.
  PanelBase::SetTap(*linkText, [address = notice.url] { OpenWebPage(address); });
  linkText->SetText(Format("[url={0}][u]{0}[/u][/url]", notice.url));

  constexpr float kGap = 10;
  Vector3 place = link->Position();
  // Text at y -40 with height 300 gives -350, so a link at -200 moves down there.
  const float below = content->GetObject().Position().y - float(content->Height()) - kGap;
  place.y = std::min(place.y, below);
  link->SetPosition(place);
  view->ResetPosition();
}

}  // namespace game

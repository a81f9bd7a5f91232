#include "player/callboard/ActivityPage.h"

#include "app/Toolkit.h"
#include "features/activities/model/ActivityModel.h"
#include "features/activities/model/CallboardActivityInfo.h"
#include "net/messages/Shops.pb.h"
#include "player/model/PopupInfo.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicController.h"

namespace game {
namespace {

constexpr TextId kNothingGoesOn{14192};

}  // namespace

std::vector<ActivityPage::Invitation> ActivityPage::Invitations() {
  std::vector<Invitation> all;
  for (const ActivityRecord& event : GetModel<ActivityModel>().activityList) {
    const auto page = CallboardActivityInfoList::GetCallboardActivityInfo(event->a_id());
    if (page && page->callboard) all.push_back({event->name(), event->pic(), page->go_show, true});
  }
  for (const PopupInfo* page : GetPopupInfoByLv(GetModel<UserModel>().lv)) {
    all.push_back({page->name, Format("ImgUnlock/{0}", page->pic), page->go_show});
  }
  return all;
}

void ActivityPage::Show() {
  invitations = Invitations();
  list.OnClick([this](SideItem& entry) { Choose(entry.index); });
  list.Show(invitations, [this](SideItem& entry, const Invitation& invitation) {
    entry.Show(invitation.name, entry.index == list.Selected());
  });
  poster->SetActive(!invitations.empty());
  nothing.Show(invitations.empty(), kNothingGoesOn);
  Choose(invitations.empty() ? -1 : 0);
}

void ActivityPage::Choose(int index) {
  list.Select(index);
  if (index < 0) return;
  const Invitation& chosen = invitations[size_t(index)];
  if (chosen.isFromWeb) {
    picture.Show(chosen.pic);
  } else {
    picture.ShowBuiltIn(chosen.pic);
  }
}

void ActivityPage::Go() {
  if (list.Selected() < 0) return;
  const std::string link = invitations[size_t(list.Selected())].go;
  if (!link.empty()) GetLogic<LogicController>().ExecuteController(link);
  screen->CloseImmediate();
}

}  // namespace game

#include "features/social/mail/SceneMail.h"

#include "features/social/mail/PanelMailRead.h"
#include "player/LogicUser.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kMailTitle{3555}, kAllCleaned{3556}, kNoMail{3557};
constexpr TextId kStillTaking{3558}, kNoAttachments{3559};
constexpr double kBetweenTakes = 0.2;  // seconds

}  // namespace

void SceneMail::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kMailTitle));
  OnButton("BtnGet", [this] { TakeAll(); });
  OnButton("BtnClean", [] { GetLogic<LogicMail>().SendReqDelMail(LogicMail::kAllReadMails); });
  OnTap(left, [this] { TurnTo(pageIndex - 1); });
  OnTap(right, [this] { TurnTo(pageIndex + 1); });
  On(mailModel.onAddMail, [this] { ShowPage(); });
  On(mailModel.onRemoveMail, [this] { TurnTo(pageIndex); });
  On(mailModel.RefreshUI, [this](MailChange change, int) { MailModelChange(change); });
  On(GetLogic<LogicUser>().onNewDay,
     [this] { GetLogic<LogicMail>().SendReqGetMail(0, EACH_PAGE_MAIL); });
}

void SceneMail::OnSetArgs(const Args&) {
  mailModel.Unload();  // a page may have come after the last visit
  GetLogic<LogicMail>().SendReqGetMail(0, EACH_PAGE_MAIL);
}

void SceneMail::OnDestroyFront() {
  if (auto* mails = Alive<MailListModel>()) mails->Unload();
  if (auto* logic = Alive<LogicMail>()) logic->OneKeyGetAttach = false;
}

void SceneMail::MailModelChange(MailChange change) {
  switch (change) {
    case MailChange::Taken:
    case MailChange::Read:
      mailList = mailModel.GetMailForPage(pageIndex, EACH_PAGE_MAIL);
      list.Refresh();
      return ShowAroundList();
    case MailChange::TakenInSeries:
      After(kBetweenTakes, [this] { GetAttachByIndex(); });
      return;
    case MailChange::ReadDeleted:
      wasCleaned = true;
      return TurnTo(0);
    case MailChange::TakeFailed:
      return;
  }
}

int SceneMail::PageCount() const {
  return mailModel.AllmallCount / EACH_PAGE_MAIL + (mailModel.AllmallCount % EACH_PAGE_MAIL > 0);
}

/// A page that a deletion has left short is loaded again, or the mail that moves up would be lost
/// between the pages.
void SceneMail::TurnTo(int page) {
  pageIndex = std::clamp(page, 0, std::max(PageCount() - 1, 0));
  if (!mailModel.CheckNeedDownLoad(pageIndex, EACH_PAGE_MAIL)) return ShowPage();
  GetLogic<LogicMail>().SendReqGetMail(pageIndex, EACH_PAGE_MAIL);
}

void SceneMail::ShowPage() {
  if (pageIndex >= PageCount()) pageIndex = 0;
  mailList = mailModel.GetMailForPage(pageIndex, EACH_PAGE_MAIL);
  list.Show(&mailList, [this](ItemMail& row, const MailModel& mail) { FillRow(row, mail); });
  ShowAroundList();
}

void SceneMail::ShowAroundList() {
  using enum ButtonLook;
  const int all = mailModel.AllmallCount;
  counts->SetText(Format("{0}/{1}", std::min(all, mailModel.NewMailNum.Get()), all));
  btnGet->SetActive(std::ranges::any_of(mailList, &MailModel::have_affix));
  btnClean->SetActive(all > 0);
  noMail.Show(all == 0, wasCleaned ? kAllCleaned : kNoMail);
  pageBar->SetActive(all >= EACH_PAGE_MAIL);
  pageLabel->SetText(Format("{0}/{1}", pageIndex + 1, PageCount()));
  SetLook(left, "btn_3", pageIndex > 0 ? Normal : Disabled);
  SetLook(right, "btn_3", pageIndex + 1 < PageCount() ? Normal : Disabled);
}

void SceneMail::FillRow(ItemMail& row, const MailModel& mail) {
  const MailAge age(ServerNow() - UnixSeconds(mail.send_time));
  row.icon->SetSpriteName(mail.is_read ? "label_24_2" : "label_24_3");
  row.title->SetText(mail.subject);
  row.leaveTime->SetText(age.leaveTime);
  SetLook(row.button, mail.have_affix ? "btn_1" : "btn_4");
  row.buttonLabel->SetText(PanelMailRead::ButtonWord(mail.have_affix));
  row.OnTap(row.button, [id = mail.id, takes = mail.have_affix] {
    LogicMail& logic = GetLogic<LogicMail>();
    takes ? void(logic.SendReqGetAttack(id, kAllAttachments)) : logic.SendReqDelMail(id);
  });
  row.OnTap(&row, [id = mail.id, age] { Open<PanelMailRead>(id, age.passTime); });
}

void SceneMail::TakeAll() {
  LogicMail& logic = GetLogic<LogicMail>();
  if (logic.OneKeyGetAttach) return Warn(kStillTaking);
  mailAttachs.clear();
  for (const MailModel& mail : mailList) {
    if (mail.have_affix) mailAttachs.push_back(mail.id);
  }
  if (mailAttachs.empty()) return Warn(kNoAttachments);
  logic.OneKeyGetAttach = true;
  GetAttachByIndex();
}

void SceneMail::GetAttachByIndex() {
  LogicMail& logic = GetLogic<LogicMail>();
  if (logic.OneKeyGetAttach && !mailAttachs.empty() &&
      logic.SendReqGetAttack(mailAttachs.front(), kAllAttachments)) {
    return mailAttachs.pop_front();
  }
  logic.OneKeyGetAttach = false;
}

}  // namespace game

#include "features/social/mail/PanelMailRead.h"

#include "app/text/ButtonTexts.h"
#include "app/text/GMString.h"
#include "features/social/LogicMail.h"

namespace game {
namespace {

constexpr TextId kDeleteWord{3546};
constexpr TextId<2> kSentAt{3554};

}  // namespace

std::string PanelMailRead::ButtonWord(bool hasAttachments) {
  return Text(hasAttachments ? kClaim : kDeleteWord);
}

void PanelMailRead::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("Btn_Get", [this] { TakeOrDelete(); });
  On(models.RefreshUI, [this](MailChange change, int id) {
    if (id == recordId) ReadMail(change == MailChange::Taken);
  });
  // At midnight the list comes anew, without the texts.
  On(models.onAddMail, [this] { GetLogic<LogicMail>().SendReqReadMail(recordId); });
}

void PanelMailRead::OnSetArgs(const Args& args) {
  recordId = args.Int(0, -1);
  const MailModel* const mail = models.GetMailById(recordId);
  if (!mail) return Close();
  title->SetText(mail->subject);
  time->SetText(Text(kSentAt, LocalDate(mail->send_time), args.Text(1)));
  ReadMail(false);
  GetLogic<LogicMail>().SendReqReadMail(recordId);
}

/// A mail that opens without attachments has no button. After the last one is taken it deletes.
void PanelMailRead::ReadMail(bool keepsButton) {
  const MailModel* const mail = models.GetMailById(recordId);
  if (!mail) return Close();
  content->SetText(GMString(mail->content));
  contentView->ResetPosition();
  const auto attachments = mail->Attachments();
  attachList.Show(attachments, [this](ItemReward& cell, const MailModel::Attachment& attached) {
    cell.InitData(attached.item);
    cell.OnTap(&cell, [id = recordId, pos = attached.pos] {
      GetLogic<LogicMail>().SendReqGetAttack(id, pos);
    });
  });
  attachView->ResetPosition();
  button->SetActive(keepsButton || !attachments.empty());
  SetLook(button, attachments.empty() ? "btn_5" : "btn_1");
  buttonLabel->SetText(ButtonWord(!attachments.empty()));
}

void PanelMailRead::TakeOrDelete() {
  LogicMail& logic = GetLogic<LogicMail>();
  if (attachList.Count() > 0) return void(logic.SendReqGetAttack(recordId, kAllAttachments));
  logic.SendReqDelMail(recordId);
  Close();
}

}  // namespace game

/*
 * Keeps the mail list in step with the server. Requests go out through the `SendReq` methods, and
 * the replies write into the shared `MailListModel`, whose `RefreshUI` tells listeners what has
 * changed. Attachments are taken one request at a time, guarded by `isTaking`. Deleting all read
 * mails may need another look at the server's count before the player is told how it went.
 */
#include "features/social/LogicMail.h"

#include "login/pay/LogicPay.h"
#include "net/Requests.h"
#include "net/ToItems.h"
#include "net/messages/Social.pb.h"
#include "player/model/CreditPlayer.h"
#include "player/model/UserModel.h"
#include "ui/items/RewardsInARow.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kNothingToClean{3560}, kCleaned{3561};
constexpr int kAllOnTheWire = 99;
constexpr double kFirstPoll = 60, kBetweenPolls = 300;  // seconds

}  // namespace

LogicMail::LogicMail() : models(GetModel<MailListModel>()) {
  server.On(Msg::Resgetmail_Pb, [this](const auto& reply) { TakePage(reply); });
  server.On(Msg::Resreadmail_Pb, [this](const auto& reply) { TakeText(reply); });
  // Runs on a failed answer too, where `reply` is null. Without that, `isTaking` would stay set
  // and block each later take.
  server.OnAny(Msg::Resgetaffix_Pb, [this](const Resgetaffix_Pb* reply, const Answer& answer) {
    TakeAttachments(reply ? ToItems(reply->mailaffix()) : Items(), answer.Asked<Reqgetaffix_Pb>());
  });
  server.On(Msg::Resnewmailnum_Pb,
            [](const auto& reply) { GetModel<UserModel>().mailCount = reply.num(); });
  Every(kFirstPoll, kBetweenPolls, [this] { SendReqNewMail(); });
}

void LogicMail::SendReqGetMail(int page, int num) {
  // Kept for the recount in `TakeDeletion`.
  pageSize = num;
  // Page 0 here is page 1 for the server.
  server.Send(Msg::Reqgetmail_Pb, PageOf(page + 1, num));
}

void LogicMail::SendReqReadMail(int id) {
  Reqreadmail_Pb request;
  request.set_id(id);
  server.Send(Msg::Reqreadmail_Pb, request);
}

bool LogicMail::SendReqGetAttack(int id, int pos) {
  // Sets the flag and reads its old value in one step; `TakeAttachments` clears it.
  if (std::exchange(isTaking, true)) return false;
  Reqgetaffix_Pb request;
  request.set_id(id);
  request.set_pos(pos == kAllAttachments ? kAllOnTheWire : pos);
  server.Send(Msg::Reqgetaffix_Pb, request);
  return true;
}

void LogicMail::SendReqDelMail(int id) {
  Reqdelmail_Pb request;
  request.set_id(id);
  server.Ask(Msg::Reqdelmail_Pb, request, [this](const Rescommon_Pb& reply, const Answer& answer) {
    // The id comes from the request that this reply answers, so it is right even if another
    // deletion has been sent since.
    if (reply.is_ok() == 1) TakeDeletion(answer.Asked<Reqdelmail_Pb>().id());
  });
}

void LogicMail::SendReqNewMail() { server.Send(Msg::Reqnewmailnum_Pb); }

void LogicMail::TakePage(const Resgetmail_Pb& reply) {
  models.AllmallCount = reply.count_num();
  models.NewMailNum = reply.new_num();
  GetModel<UserModel>().mailCount = models.NewMailNum.Get();  // the login may have said otherwise
  std::vector<MailModel> mails;
  for (const Maillist& entry : reply.maillist()) {
    MailModel& mail = mails.emplace_back();
    mail.id = entry.id();
    mail.subject = entry.subject();
    mail.send_time = entry.send_time();
    mail.is_read = entry.is_read() == 1;
    mail.have_affix = entry.have_affix() == 1;
  }
  models.AddMail(mails);
}

void LogicMail::TakeText(const Resreadmail_Pb& reply) {
  MailModel* const mail = models.GetMailById(reply.id());
  // The mail may have left the list while its text was on the way.
  if (!mail) return;
  mail->content = reply.content();
  mail->Affix = reply.affix();
  mail->send_time = reply.send_time();
  mail->url = reply.url();
  models.MarkRead(*mail);
  models.RefreshUI.Raise(MailChange::Read, reply.id());
}

void LogicMail::TakeAttachments(const Items& items, const Reqgetaffix_Pb& asked) {
  // Cleared before an event is raised, so that a listener can start the next take from inside it.
  isTaking = false;
  if (items.empty()) {
    // One failure ends the whole series.
    OneKeyGetAttach = false;
    return models.RefreshUI.Raise(MailChange::TakeFailed, 0);
  }
  CreditPlayer(items);
  if (std::ranges::count(items, ItemType::VipExp, &ItemData::type) > 0)
    GetLogic<LogicPay>().GetAfterPay();  // tells the VIP level that this has brought
  ShowRewardsInARow(items);
  if (OneKeyGetAttach) models.RefreshUI.Raise(MailChange::TakenInSeries, asked.id());
  if (MailModel* mail = models.GetMailById(asked.id())) {
    models.RemoveAttachment(*mail, asked.pos() == kAllOnTheWire ? kAllAttachments : asked.pos());
  }
}

// Say there are 30 mails, 10 of them loaded, and cleaning removes 4 of those: the count drops to
// 26. As 10 is less than 30, the server is asked again, and `TellCleaning` compares the count with
// the old 30. With all 30 loaded, the local count is enough.
void LogicMail::TakeDeletion(int id) {
  if (id != kAllReadMails) {
    models.AllmallCount -= 1;
    return models.RemoveMail(id);
  }
  const int before = models.AllmallCount, loaded = models.DataCount();
  models.AllmallCount -= models.RemoveReadMail();
  if (loaded >= before) return TellCleaning(before);
  // Mails that were never loaded may have gone too, which only the server's count tells.
  server.Ask(Msg::Reqgetmail_Pb, PageOf(1, pageSize), [this, before] { TellCleaning(before); });
}

void LogicMail::TellCleaning(int countBefore) {
  if (models.AllmallCount >= countBefore) return Warn(kNothingToClean);
  models.RefreshUI.Raise(MailChange::ReadDeleted, 0);
  Done(kCleaned);
}

}  // namespace game

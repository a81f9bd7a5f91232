#include "world/rules/Mail.h"

#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Player.pb.h"

namespace game::world {
namespace {

constexpr const char* kMailIds = "mail/ids";  // the newest first

std::string MailNote(int id, const char* field) {
  return engine::Format("mail/{0}/{1}", id, field);
}

void CountUnreadMails(Visit& visit) {
  const auto unread = std::ranges::count(MailsOf(visit), false, &Mail::isRead);
  visit.ChangeMain().set_new_mail(int(unread));
}

}  // namespace

void SendMail(Visit& visit, std::string subject, std::string text, Items attachments) {
  const int id = ++visit.role.notes.Number("mail/last");
  std::string& ids = visit.role.notes.Text(kMailIds);
  ids = std::to_string(id) + (ids.empty() ? "" : "|") + ids;
  KeepMail(visit, {id, std::move(subject), std::move(text), std::move(attachments), visit.Now()});
}

void MailMissed(const std::string& source, Items missed, Visit& visit) {
  if (missed.empty()) return;
  SendMail(visit, source + "奖励", engine::Format("主公的{0}奖励尚未领取，今随信奉上。", source),
           std::move(missed));
}

std::vector<Mail> MailsOf(const Visit& visit) {
  const Notes& notes = visit.role.notes;
  std::vector<Mail> mails;
  for (const int id : ParseInts(notes.Text(kMailIds))) {
    mails.push_back({id, notes.Text(MailNote(id, "subject")), notes.Text(MailNote(id, "text")),
                     ParseItems(notes.Text(MailNote(id, "attachments"))),
                     notes.Number(MailNote(id, "time")), notes.Number(MailNote(id, "read")) != 0});
  }
  return mails;
}

std::optional<Mail> FindMail(const Visit& visit, int id) {
  for (Mail& mail : MailsOf(visit)) {
    if (mail.id == id) return mail;
  }
  return {};
}

void KeepMail(Visit& visit, const Mail& mail) {
  Notes& notes = visit.role.notes;
  notes.Text(MailNote(mail.id, "subject")) = mail.subject;
  notes.Text(MailNote(mail.id, "text")) = mail.text;
  notes.Text(MailNote(mail.id, "attachments")) = PackedAttachments(mail);
  notes.Number(MailNote(mail.id, "time")) = mail.time;
  notes.Number(MailNote(mail.id, "read")) = mail.isRead;
  CountUnreadMails(visit);
}

void DeleteMail(Visit& visit, int id) {
  std::string& ids = visit.role.notes.Text(kMailIds);
  for (const int other : ParseInts(std::exchange(ids, ""))) {
    if (other != id) ids += (ids.empty() ? "" : "|") + std::to_string(other);
  }
  Mail blank;  // empty notes are not saved
  blank.id = id;
  KeepMail(visit, blank);
}

std::string PackedAttachments(const Mail& mail) {
  std::string packed;
  for (const ItemData& item : mail.attachments) {
    packed += engine::Format("{0}{1}:{2}:{3}", packed.empty() ? "" : "|", int(item.type), item.id,
                             item.num);
  }
  return packed;
}

}  // namespace game::world

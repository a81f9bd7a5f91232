/*
 * Keeps each mail as five notes of the role under the mail's id, beside one list of ids that fixes
 * the order. SendMail takes the next id, puts it at the head of that list and leaves the fields to
 * KeepMail, which writes them and renews the unread count. MailsOf rebuilds the mails by walking
 * the list, and FindMail searches its result, so a mail exists for readers only while its id is
 * listed. MailMissed extends one open mail of the day or sends a new one.
 */
#include "world/rules/Mail.h"

#include "app/text/Summed.h"
#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Player.pb.h"
#include "world/rules/Calendar.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

constexpr const char* kMailIds = "mail/ids";  // the newest first
// The first holds the last id given out, and deleting leaves it alone, so ids are not used twice.
// The second holds the id of the mail that MailMissed may still extend.
constexpr const char *kLastMail = "mail/last", *kMailOfMissed = "mail/missed";
constexpr const char* kNewLine = "<br>";

std::string MailNote(int id, const char* field) {
  return engine::Format("mail/{0}/{1}", id, field);
}

// Counts from the saved notes, so the id list and the "read" note must be up to date before this
// runs.
void CountUnreadMails(Visit& visit) {
  const auto unread = std::ranges::count(MailsOf(visit), false, &Mail::isRead);
  visit.ChangeMain().set_new_mail(int(unread));
}

std::string NameOf(const ItemData& item, Rows& rows) {
  const auto nameIn = [&](const char* table, int id) {
    const auto row = rows.Find(table, id);
    return row ? row->Text("name") : "";
  };
  switch (item.type) {
    case ItemType::Prop:
    case ItemType::StrengthenCard:
    case ItemType::Chest:
    case ItemType::CardLevelUpStone:
      return nameIn("DB/prop_list", item.id);
    case ItemType::Card:
      // A card goes by the name of its general, so its id is turned into the general's first.
      return nameIn("DB/general_list", GeneralOf(item.id));
    case ItemType::Stone:
      return nameIn("DB/general_stone", item.id);
    case ItemType::CardNewEquip:
      return nameIn("DB/new_equip_list_1", item.id);
    default:
      return nameIn("DB/item_type", int(item.type));
  }
}

/// "竞技场：铜钱×5000、功勋×140"
std::string Listed(const std::string& source, const Items& items, Rows& rows) {
  std::string names;
  for (const ItemData& item : items)
    names += engine::Format("{0}{1}×{2}", names.empty() ? "" : "、", NameOf(item, rows), item.num);
  return source + "：" + names;
}

}  // namespace

void SendMail(Visit& visit, std::string subject, std::string text, Items attachments) {
  const int id = ++visit.role.notes.Number(kLastMail);
  std::string& ids = visit.role.notes.Text(kMailIds);
  // With 7 as the last id and "7|5" in the list, the new mail gets 8 and the list becomes "8|7|5".
  // The id must be listed before KeepMail runs, or the new mail would be missing from the unread
  // count.
  ids = std::to_string(id) + (ids.empty() ? "" : "|") + ids;
  KeepMail(visit, {id, std::move(subject), std::move(text), std::move(attachments), visit.Now()});
}

void MailMissed(const std::string& source, Items missed, Visit& visit) {
  if (missed.empty()) return;
  int& id = visit.role.notes.Number(kMailOfMissed);
  const std::string line = kNewLine + Listed(source, missed, visit.realm.rows);
  auto mail = FindMail(visit, id);
  // Appending keeps the mail's first time, so the day compared here is the day on which it was
  // begun.
  if (!mail || mail->isRead || DayOf(mail->time) != DayOf(visit.Now())) {
    SendMail(visit, source + "奖励", "主公有奖励尚未领取，今随信奉上。" + line, std::move(missed));
    // SendMail has just left the new mail's id there. Noting it lets the next missed reward of the
    // day join this mail.
    id = visit.role.notes.Number(kLastMail);
    return;
  }
  mail->text += line;
  mail->subject = "未领取的奖励";
  mail->attachments = Summed(mail->attachments, missed);
  KeepMail(visit, *mail);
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

// Gives a copy: a change to it lasts only if it is handed to KeepMail, as MailMissed does.
std::optional<Mail> FindMail(const Visit& visit, int id) {
  for (Mail& mail : MailsOf(visit)) {
    if (mail.id == id) return mail;
  }
  return {};
}

// Overwrites all five notes but leaves the id list alone, so a mail that is not listed stays
// unseen and uncounted.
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
  // The list is emptied while its old text is parsed, then rebuilt in the same order: without 7,
  // "8|7|5" becomes "8|5".
  for (const int other : ParseInts(std::exchange(ids, ""))) {
    if (other != id) ids += (ids.empty() ? "" : "|") + std::to_string(other);
  }
  Mail blank;  // empty notes are not saved
  blank.id = id;
  KeepMail(visit, blank);
}

// MailsOf reads this text back with ParseItems, so the order of the three numbers and both
// separators must stay as they are.
std::string PackedAttachments(const Mail& mail) {
  std::string packed;
  for (const ItemData& item : mail.attachments) {
    packed += engine::Format("{0}{1}:{2}:{3}", packed.empty() ? "" : "|", int(item.type), item.id,
                             item.num);
  }
  return packed;
}

}  // namespace game::world

/*
 * Keeps the loaded mails by id, hands out sorted pages of copies and tracks how many mails are
 * unread. Reading, emptying and removing a mail all go through MarkRead, which lowers NewMailNum,
 * and its watcher passes the new count on to the user model.
 */
#include "features/social/model/MailListModel.h"

#include "app/Toolkit.h"
#include "app/text/UnitTexts.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId<1> kEndsInDays{232}, kEndsInHours{233};
constexpr TextId<1> kOfToday{3552}, kOfTodayLong{3553};
constexpr TextId kJustCame{3547};
constexpr int kDaysKept = 30;

}  // namespace

// A broken entry still uses up a position, because RemoveAttachment counts the same way:
// "1:2:3|bad|4:5:6" gives positions 0 and 2.
std::vector<MailModel::Attachment> MailModel::Attachments() const {
  std::vector<Attachment> all;
  int pos = 0;
  for (const std::string& entry : SplitText(Affix)) {
    const TextParts item(entry, ':');
    if (item.Count() >= 3) all.push_back({pos, {item.Int(0), item.Int(1), item.Int(2)}});
    ++pos;
  }
  return all;
}

void MailListModel::TellUser() const { GetModel<UserModel>().mailCount = NewMailNum.Get(); }

void MailListModel::AddMail(const std::vector<MailModel>& mails) {
  for (const MailModel& mail : mails) mailModels[mail.id] = mail;
  onAddMail.Raise();
}

void MailListModel::RemoveMail(int id) {
  MailModel* const mail = GetMailById(id);
  if (!mail) return;
  // This must come before the erase, which leaves `mail` dangling.
  MarkRead(*mail);
  mailModels.erase(id);
  onRemoveMail.Raise();
}

// Only read mails go, so NewMailNum needs no change. No event is raised here.
int MailListModel::RemoveReadMail() {
  return int(std::erase_if(mailModels, [](const auto& entry) {
    return entry.second.is_read && !entry.second.have_affix;
  }));
}

void MailListModel::MarkRead(MailModel& mail) {
  // The exchange makes a second call for the same mail harmless to the count.
  if (!std::exchange(mail.is_read, true)) NewMailNum -= 1;
}

void MailListModel::RemoveAttachment(MailModel& mail, int pos) {
  if (pos != kAllAttachments && mail.Affix.empty()) return;
  MarkRead(mail);
  int at = 0;
  // Affix is emptied first and rebuilt from the entries that stay: taking position 1 from "a|b|c"
  // leaves "a|c|", and the last '|' is cut off below.
  for (const std::string& entry : SplitText(std::exchange(mail.Affix, ""))) {
    if (pos != kAllAttachments && at++ != pos) mail.Affix += entry + '|';
  }
  if (!mail.Affix.empty()) mail.Affix.pop_back();
  mail.have_affix = !mail.Affix.empty();
  RefreshUI.Raise(MailChange::Taken, mail.id);
}

MailModel* MailListModel::GetMailById(int id) {
  const auto found = mailModels.find(id);
  return found == mailModels.end() ? nullptr : &found->second;
}

std::vector<MailModel> MailListModel::GetMailForPage(int page, int eachCount) const {
  std::vector<MailModel> all;
  for (const auto& [id, mail] : mailModels) all.push_back(mail);
  std::ranges::sort(all, std::greater(),
                    [](const MailModel& mail) { return std::pair(mail.send_time, mail.id); });
  // Clamping makes the last page short and later ones empty: of 25 mails by 10, page 2 spans 20 to
  // 25 and page 3 nothing.
  const auto startOf = [&](int number) {
    return all.begin() + std::clamp(number * eachCount, 0, DataCount());
  };
  return {startOf(page), startOf(page + 1)};
}

// With 25 mails loaded, 10 to a page, page 1 is complete, but page 2 needs 30 and asks for more if
// the server holds over 25.
bool MailListModel::CheckNeedDownLoad(int page, int eachCount) const {
  return AllmallCount > DataCount() && eachCount * (page + 1) > DataCount();
}

MailAge::MailAge(int64_t seconds) {
  const int64_t allHours = std::max<int64_t>(seconds, 0) / 3600;
  const int64_t days = allHours / 24, hoursLeft = 24 - allHours % 24;
  const auto word = [this](TextId<1> inRow, TextId<1> inDialog, int64_t count) {
    leaveTime = Text(inRow, count);
    passTime = Text(inDialog, count);
  };
  if (days >= kDaysKept) {
    word(kSoManyHours, kEndsInHours, hoursLeft);
  } else if (days >= 1) {
    // An age of 30 hours is one whole day, so both texts get 29.
    word(kSoManyDays, kEndsInDays, kDaysKept - days);
  } else if (allHours >= 1) {
    word(kOfToday, kOfTodayLong, hoursLeft);
  } else {
    leaveTime = passTime = Text(kJustCame);
  }
}

}  // namespace game

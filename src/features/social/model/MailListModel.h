#pragma once
#include <map>

#include "app/session/Watched.h"
#include "app/text/ItemData.h"

namespace game {

/// One mail. Its text and attachments are known once it has been opened.
struct MailModel {
  int id = 0;
  std::string subject, content, url;
  std::string Affix;  // "kind:id:count|..."
  int send_time = 0;
  bool is_read = false, have_affix = false;

  struct Attachment {
    int pos;  // by which it is taken
    ItemData item;
  };
  /// Leaves out the entries that are broken.
  std::vector<Attachment> Attachments() const;
};

/// The position that stands for all attachments of a mail.
inline constexpr int kAllAttachments = -1;

enum class MailChange { Taken = 1, Read = 2, TakeFailed = 3, TakenInSeries = 10, ReadDeleted = 15 };

/// The mails that have been loaded, and the counts of all that the server holds.
class MailListModel final : public BaseModel {
 public:
  Watched<int, Clamped> AllmallCount{this, "AllmallCount"};
  Watched<int, Clamped> NewMailNum{this, "NewMailNum", 0, [this] { TellUser(); }};

  Event<> onAddMail, onRemoveMail;
  Event<MailChange, int> RefreshUI;  // with the mail's id, or 0

  void AddMail(const std::vector<MailModel>& mails);
  void RemoveMail(int id);
  /// Removes the read mails without attachments, and returns their number.
  int RemoveReadMail();
  /// Forgets the loaded mails. The counts stay.
  void Unload() { mailModels.clear(); }

  void MarkRead(MailModel& mail);
  /// Takes an attachment, or all of them, out of a mail.
  void RemoveAttachment(MailModel& mail, int pos);

  /// Returns null if the mail is not loaded.
  MailModel* GetMailById(int id);
  int DataCount() const { return int(mailModels.size()); }
  /// Returns a page of the loaded mails, the newest first. Pages count from 0.
  std::vector<MailModel> GetMailForPage(int page, int eachCount) const;
  bool CheckNeedDownLoad(int page, int eachCount) const;

 private:
  void TellUser() const;

  std::map<int, MailModel> mailModels;
};

/// How old a mail is, in the words of its row and of its reading dialog.
struct MailAge {
  explicit MailAge(int64_t seconds);
  std::string leaveTime, passTime;
};

}  // namespace game

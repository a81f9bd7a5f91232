#pragma once
#include "world/Visit.h"

// The player's mails. They lie in his notes, under "mail/".
namespace game::world {

struct Mail {
  int id = 0;
  std::string subject, text;  // "<br>" breaks a line
  Items attachments;
  int time = 0;
  bool isRead = false;
};

/// Puts a mail into his box.
void SendMail(Visit& visit, std::string subject, std::string text, Items attachments = {});

/// What he has earned and not collected comes by mail when its time ends: all of a day in one mail,
/// until he reads that. `source` names it there, as in "竞技场". Nothing is sent if he has
/// collected it all.
void MailMissed(const std::string& source, Items missed, Visit& visit);

/// Returns all his mails, the newest first.
std::vector<Mail> MailsOf(const Visit& visit);
std::optional<Mail> FindMail(const Visit& visit, int id);
void KeepMail(Visit& visit, const Mail& mail);
void DeleteMail(Visit& visit, int id);

/// Returns the attachments as "kind:id:count|...".
std::string PackedAttachments(const Mail& mail);

}  // namespace game::world

#pragma once
#include "features/social/model/MailListModel.h"
#include "net/LogicBase.h"

namespace game {

/// Loads, reads, empties and deletes the player's mails. From its first use on it asks now and then
/// whether new ones have come.
class LogicMail final : public LogicBase {
 public:
  static constexpr int kAllReadMails = 0;

  LogicMail();

  /// Pages count from 0.
  void SendReqGetMail(int page, int num);
  void SendReqReadMail(int id);
  /// Takes one attachment or `kAllAttachments`. Returns false, and sends nothing, while another
  /// take is under way, since that one shifts the positions.
  bool SendReqGetAttack(int id, int pos);
  /// Deletes one mail, or `kAllReadMails` without attachments.
  void SendReqDelMail(int id);
  void SendReqNewMail();

  bool OneKeyGetAttach = false;  // the scene is taking the attachments of one mail after another

 private:
  void TakePage(const ProtocolBuf::Resgetmail_Pb& reply);
  void TakeText(const ProtocolBuf::Resreadmail_Pb& reply);
  void TakeAttachments(const Items& items, const ProtocolBuf::Reqgetaffix_Pb& asked);
  void TakeDeletion(int id);
  void TellCleaning(int countBefore);

  MailListModel& models;
  bool isTaking = false;
  int pageSize = 0;
};

}  // namespace game

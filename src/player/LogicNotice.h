#pragma once
#include "net/LogicBase.h"

namespace game {

/// A notice of the server to everybody.
struct SystemNotice {
  std::string title, content, url;
  int startTime = 0;
  int playTimes = 0;  // how often it runs across the screen
};

/// Fetches what the server has to tell everybody: notices for the call board, and others that run
/// across the screen.
class LogicNotice final : public LogicBase {
 public:
  LogicNotice();

  Event<> onNoticeChange;  // after each answer

  /// Returns those on the board, the oldest first.
  const std::vector<SystemNotice>& systemNoticeList1() const { return onBoard; }

  /// Asks for those that hold now; with the flag the running ones are shown as soon as they come.
  void ReqSystemNotice(bool tipSystemNotice2);
  /// Shows the running ones, each once.
  void TipSystemNotice2();

 private:
  void Take(const ProtocolBuf::Resnotice_Pb& reply);

  std::vector<SystemNotice> onBoard, running;
  bool showsAtOnce = false;
};

}  // namespace game

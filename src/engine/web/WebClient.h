#pragma once
#include <deque>
#include <memory>
#include <vector>

#include "engine/web/WebWorker.h"

namespace engine {

/// All questions of the running engine. Their answers are handed over at the start of a frame.
class WebClient {
 public:
  WebClient();
  void Send(std::shared_ptr<WebTransfer> transfer);
  /// How many questions have left and are still without an answer.
  int Unanswered() const;
  /// Returns whether everybody has been told the answer to all that was asked.
  bool IsIdle() const { return inFlight.empty(); }

  /// Makes questions wait until `LetNextLeave` or the next frame. Questions that leave together
  /// reach their server in any order; a play needs the same one each time.
  void TakeTurns() { takesTurns = true; }
  /// Returns false if no question is waiting.
  bool LetNextLeave();

 private:
  void HandOver();
  void EndSilentOnes();

  std::vector<std::shared_ptr<WebTransfer>> inFlight;  // in the order of asking
  std::deque<std::shared_ptr<WebTransfer>> waiting, answered;
  bool takesTurns = false;
  std::shared_ptr<WebWorker> worker = std::make_shared<WebWorker>();
};

}  // namespace engine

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
  /// How many questions are still without an answer.
  int Unanswered() const;
  /// Whether everybody has been told the answer to all that was asked.
  bool IsIdle() const { return inFlight.empty(); }

 private:
  void HandOver();
  void EndSilentOnes();

  std::vector<std::shared_ptr<WebTransfer>> inFlight;
  std::deque<std::shared_ptr<WebTransfer>> answered;
  std::shared_ptr<WebWorker> worker = std::make_shared<WebWorker>();
};

}  // namespace engine

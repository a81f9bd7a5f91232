#pragma once
#include <atomic>

#include "engine/web/WebRequest.h"

namespace engine {

class WebWorker;

struct WebTransfer {
  // Set before the worker gets it, then only read.
  WebQuestion question;
  std::optional<std::string> file;  // read instead of asking a server; "" if there is no such file
  std::weak_ptr<WebWorker> worker;

  // The worker's, until `finished`.
  WebAnswer answer;
  std::atomic<bool> finished = false;
  std::atomic<int64_t> received = 0, expected = 0;  // bytes

  // How the client stops it.
  std::atomic<bool> cancelled = false, tooSilent = false;

  // The main thread's.
  std::function<void(const WebAnswer&)> done;
  std::vector<WebWait*> waiting;
  int64_t sentInFrame = 0, receivedWhenHeard = 0;
  double heardAt = 0;
  bool handedOver = false;
};

}  // namespace engine

#pragma once
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/web/WebTransfer.h"

namespace engine {

/// The thread that talks with the web servers.
class WebWorker {
 public:
  using Transfer = std::shared_ptr<WebTransfer>;

  WebWorker();
  ~WebWorker();  // ends what is under way

  void Begin(Transfer transfer);
  void Wake();  // it looks for cancelled transfers
  /// What has finished since the last call, in that order; cancelled ones too.
  std::vector<Transfer> TakeFinished();

 private:
  struct Running;

  void Run();
  void Start(Transfer transfer);
  void Finish(const Transfer& transfer);
  void EndAbandoned();

  void* multi = nullptr;  // the web library's
  std::vector<std::unique_ptr<Running>> running;

  std::mutex lock;
  std::vector<Transfer> fresh, finished;
  bool quitting = false;
  std::thread thread;
};

}  // namespace engine

#include "engine/web/WebRequest.h"

#include <strings.h>

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Resources.h"
#include "engine/web/WebClient.h"

namespace engine {
namespace {

constexpr std::string_view kAsset = "asset:";

const WebAnswer& NoAnswer() {
  static const WebAnswer none{.error = "cancelled"};
  return none;
}

}  // namespace

std::string WebAnswer::Header(std::string_view name) const {
  for (const auto& [known, value] : headers) {
    const bool same =
        known.size() == name.size() && strncasecmp(known.data(), name.data(), name.size()) == 0;
    if (same) return value;
  }
  return "";
}

struct WebRequest::Handle {
  std::shared_ptr<WebTransfer> transfer;
  bool detached = false;

  ~Handle() {
    if (!detached) Cancel();
  }
  void Cancel() const {
    if (transfer->handedOver) return;
    transfer->cancelled = true;
    if (const auto worker = transfer->worker.lock()) worker->Wake();
  }
};

WebRequest::WebRequest(WebQuestion question, std::function<void(const WebAnswer&)> done)
    : handle(std::make_shared<Handle>()) {
  auto transfer = std::make_shared<WebTransfer>();
  if (question.address.starts_with(kAsset)) {
    const std::string name = question.address.substr(kAsset.size());
    transfer->file = Resources::FindFile(name, {""});
    if (transfer->file->empty()) Log::Warn("there is no resource " + name);
  }
  transfer->question = std::move(question);
  transfer->done = std::move(done);
  handle->transfer = transfer;
  Service<WebClient>().Send(std::move(transfer));
}

bool WebRequest::IsDone() const { return handle && handle->transfer->handedOver; }

const WebAnswer& WebRequest::Answer() const {
  return IsDone() ? handle->transfer->answer : NoAnswer();
}

float WebRequest::Progress() const {
  if (!handle) return 0;
  const WebTransfer& transfer = *handle->transfer;
  if (transfer.handedOver) return 1;
  const auto expected = float(transfer.expected);
  return expected > 0 ? std::min(float(transfer.received) / expected, 1.0f) : 0;
}

void WebRequest::Cancel() {
  if (handle) handle->Cancel();
}

void WebRequest::Detach() {
  if (handle) handle->detached = true;
}

int WebRequest::InFlight() { return Service<WebClient>().Unanswered(); }

WebWait WebRequest::operator co_await() const {
  return WebWait(handle ? handle->transfer : nullptr);
}

WebWait::~WebWait() {
  if (transfer) std::erase(transfer->waiting, this);
}

bool WebWait::await_ready() const {
  return !transfer || transfer->handedOver || transfer->cancelled;
}

WebAnswer WebWait::await_resume() const {
  return transfer && transfer->handedOver ? transfer->answer : NoAnswer();
}

bool WebWait::IsOver() { return transfer->cancelled; }
void WebWait::Begin() { transfer->waiting.push_back(this); }

}  // namespace engine

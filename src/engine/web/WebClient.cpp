#include "engine/web/WebClient.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"

namespace engine {

WebClient::WebClient() {
  Engine::Get().At(Phase::Input, [this] { HandOver(); });
}

void WebClient::Send(std::shared_ptr<WebTransfer> transfer) {
  transfer->sentInFrame = Time().FrameNumber();
  transfer->heardAt = Time().RealTime();
  transfer->worker = worker;
  inFlight.push_back(transfer);
  waiting.push_back(std::move(transfer));
  if (!takesTurns) LetNextLeave();
}

bool WebClient::LetNextLeave() {
  if (waiting.empty()) return false;
  worker->Begin(std::move(waiting.front()));
  waiting.pop_front();
  return true;
}

int WebClient::Unanswered() const {
  const auto isOpen = [](const auto& one) { return !one->finished && !one->cancelled; };
  return int(std::ranges::count_if(inFlight, isOpen) - std::ranges::count_if(waiting, isOpen));
}

void WebClient::EndSilentOnes() {
  const double now = Time().RealTime();
  std::vector<std::shared_ptr<WebTransfer>> ended;
  for (const auto& transfer : inFlight) {
    // What was sent does not count: the worker may learn of it many frames later.
    const int64_t received = transfer->received;
    if (received != transfer->receivedWhenHeard) {
      transfer->receivedWhenHeard = received;
      transfer->heardAt = now;
    }
    const bool silent = now - transfer->heardAt >= transfer->question.silence - Clock::kEarly;
    if (!silent || transfer->finished) continue;
    transfer->tooSilent = true;
    ended.push_back(transfer);
  }
  if (ended.empty()) return;
  worker->Wake();
  // It ends them at once. Waiting for that has them fail in the very same frame on any machine.
  for (const auto& transfer : ended) {
    while (!transfer->finished) std::this_thread::sleep_for(std::chrono::microseconds(50));
  }
}

void WebClient::HandOver() {
  if (inFlight.empty()) return;
  const auto isOfEarlierFrame = [](const auto& one) {
    return one->sentInFrame < Time().FrameNumber();
  };
  while (!waiting.empty() && isOfEarlierFrame(waiting.front())) LetNextLeave();
  EndSilentOnes();
  auto finished = worker->TakeFinished();
  if (takesTurns) {
    std::ranges::sort(finished, {},
                      [&](const auto& one) { return std::ranges::find(inFlight, one); });
  }
  std::ranges::move(finished, std::back_inserter(answered));
  // An answer may come within the very frame of its question; it waits for the next one.
  while (!answered.empty() && isOfEarlierFrame(answered.front())) {
    const auto transfer = std::move(answered.front());
    answered.pop_front();
    std::erase(inFlight, transfer);
    if (transfer->cancelled) continue;
    transfer->handedOver = true;
    if (const auto done = std::exchange(transfer->done, nullptr)) {
      Guarded([&] { done(transfer->answer); }, [] { return "the handler of a web answer"; });
    }
    while (!transfer->waiting.empty()) {
      WebWait* wait = transfer->waiting.front();
      transfer->waiting.erase(transfer->waiting.begin());
      wait->Resume();
    }
  }
}

}  // namespace engine

/*
 * Holds requests back on their own threads, in a shared list ordered by arrival, until their time
 * has come or the server closes. Each thread looks again every millisecond, because the clock may
 * be set forward at any moment.
 */
#include "world/servers/Trouble.h"

#include <sys/socket.h>

#include <algorithm>
#include <limits>
#include <thread>

namespace game::world {
namespace {

bool HasLeft(int socket) {
  char byte;
  return recv(socket, &byte, 1, MSG_PEEK | MSG_DONTWAIT) == 0;
}

}  // namespace

void Trouble::End() {
  delay = 0;
  nonsense = silent = false;
}

bool Trouble::Outlast(int socket, const std::atomic<bool>& closing,
                      const std::function<void()>& serve) {
  // Settled on arrival: whoever came during the silence gets no answer even after it ends.
  const bool forever = silent;
  if (!forever && delay <= 0) {
    serve();
    return true;
  }
  const double until = forever ? std::numeric_limits<double>::infinity() : clock.Now() + delay;
  std::list<Visitor> own{{socket, until}};
  const auto place = own.begin();
  {
    const std::lock_guard held(lock);
    // Splicing moves the node itself, so `place` and the address that IsNext compares stay valid.
    waiting.splice(waiting.end(), own);
  }
  while (!closing && (forever ? silent.load() : !IsNext(*place))) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  const bool isServed = !forever && !closing;
  if (isServed) serve();
  const std::lock_guard held(lock);
  // He leaves the list only after being served, so others who are due wait for him and are served
  // one at a time.
  waiting.erase(place);
  return isServed;
}

bool Trouble::IsNext(const Visitor& visitor) {
  const std::lock_guard held(lock);
  const double now = clock.Now();
  const auto due =
      std::ranges::find_if(waiting, [&](const Visitor& one) { return now >= one.until; });
  return due != waiting.end() && &*due == &visitor;
}

std::string Trouble::Garbled(std::string bytes) const {
  if (nonsense) {
    for (char& byte : bytes) byte = char(~byte);
  }
  return bytes;
}

int Trouble::KeptWaiting() {
  const std::lock_guard held(lock);
  return int(std::ranges::count_if(waiting, [&](const Visitor& visitor) {
    const bool isOver = std::isinf(visitor.until) ? !silent : clock.Now() >= visitor.until;
    return !isOver && !HasLeft(visitor.socket);
  }));
}

}  // namespace game::world

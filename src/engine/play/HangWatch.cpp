#include "engine/play/HangWatch.h"

#include <sys/time.h>
#include <unistd.h>

#include <csignal>

namespace engine {
namespace {

constexpr int kLongestFrameSeconds = 30;

// Written beforehand, since a signal handler may not build texts.
std::array<char, 1024> lastWords;
size_t lastWordsLength = 0;

void EndHungProcess(int) {
  [[maybe_unused]] const auto written = write(STDERR_FILENO, lastWords.data(), lastWordsLength);
  std::abort();
}

void SetHangTimer(int seconds) {
  const itimerval timer{.it_interval = {}, .it_value = {.tv_sec = seconds, .tv_usec = 0}};
  setitimer(ITIMER_VIRTUAL, &timer, nullptr);
}

}  // namespace

HangWatch::HangWatch() {
  std::signal(SIGVTALRM, EndHungProcess);
  Feed();
}

HangWatch::~HangWatch() { SetHangTimer(0); }

void HangWatch::Describe(std::string_view doing) {
  const std::string words = "error: the client hangs in " + std::string(doing) + "\n";
  lastWordsLength = words.copy(lastWords.data(), lastWords.size());
}

void HangWatch::Feed() { SetHangTimer(kLongestFrameSeconds); }

}  // namespace engine

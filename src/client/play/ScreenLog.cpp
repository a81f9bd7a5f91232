#include "client/play/ScreenLog.h"

#include <sys/resource.h>

#include "engine/draw/Drawing.h"
#include "engine/draw/Window.h"
#include "engine/play/Play.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"

namespace game {
namespace {

constexpr int kFramesOfAnOpening = 16;  // its way in, and the answers that fill it
constexpr int kOpeningsMeasured = 4;    // of one screen in one play
constexpr double kFrameMilliseconds = 25;
/// Bytes. A driver that draws nothing skips uploads too, so they are charged at a slow bus's speed.
constexpr double kUploadedEachMillisecond = 2e6;

double Milliseconds(clockid_t clock) {
  timespec now;
  clock_gettime(clock, &now);
  return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

long PeakMegabytes() {
  rusage usage;
  getrusage(RUSAGE_SELF, &usage);
  return usage.ru_maxrss / 1024;
}

}  // namespace

ScreenLog::ScreenLog(Play& play, const std::string& file) : play(play), out(file, std::ios::app) {
  On(play.actionBegins, [this] {
    if (!hasStepOpened) begun = Now();
  });
  On(play.frameBegins, [this] {
    isInFrame = true;
    if (!std::exchange(hasStepOpened, false)) begun = Now();
  });
  On(play.frameEnded, [this] { EndFrame(); });
  On(PanelMgr::GetInstance().OnPanelShowStart, [this](PanelName name) {
    if (!isInFrame && !hasStepOpened) begun = Now();  // a scene tells only afterwards
    Opened(NameOf(name));
  });
  On(SceneMgr::GetInstance().OnSwitchingSceneHandler,
     [this](SceneType, SceneType to) { Opened(NameOf(to)); });

  play.AddStep("mark", [this](PlayLine& line) {
    out << line.Word() << " mark " << std::exchange(sinceMark, 0) << ' ' << PeakMegabytes()
        << std::endl;
  });
  // No player sees what these show, and they take long.
  for (const char* step : {"extremes", "monkey"}) {
    play.AddStep(step, [](PlayLine& line) { line.Rest(); });
  }
  play.Frame();  // the driver's own start is no screen's
  sinceMark = 0;
}

ScreenLog::Times ScreenLog::Now() const {
  const double main = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
  const double uploads = double(Service<Drawing>().BytesUploaded()) / kUploadedEachMillisecond;
  return {Milliseconds(CLOCK_MONOTONIC) - play.SecondsHeld() * 1000 + uploads, main + uploads,
          Milliseconds(CLOCK_PROCESS_CPUTIME_ID) - main};
}

void ScreenLog::Opened(std::string_view name) {
  const int times = ++timesOpened[std::string(name)];
  hasStepOpened |= !isInFrame;
  openings.push_back({.name = std::string(name),
                      .isFirst = times == 1,
                      .isNamed = !isInFrame,
                      .isMeasured = times <= kOpeningsMeasured});
}

void ScreenLog::EndFrame() {
  Service<Window>().WaitUntilDrawn();
  const Times now = Now();
  const Times frame{now.wall - begun.wall, now.main - begun.main, now.others - begun.others};
  const double ended = Milliseconds(CLOCK_MONOTONIC);
  sinceMark += std::max(ended - std::exchange(lastFrameEnded, ended), kFrameMilliseconds);

  // A frame in which something opens for the first time says nothing about a second opening.
  const bool hasFirst = std::ranges::any_of(openings, &Opening::isFirst);
  std::erase_if(openings, [&](Opening& one) {
    if (hasFirst && !one.isFirst) one.isMeasured = false;
    one.longest = {std::max(one.longest.wall, frame.wall), std::max(one.longest.main, frame.main),
                   std::max(one.longest.others, frame.others)};
    if (++one.frames < kFramesOfAnOpening) return false;
    Write(one);
    return true;
  });
  isInFrame = false;
  begun = Now();
}

void ScreenLog::Write(const Opening& opening) {
  out << opening.name << (opening.isNamed ? " named " : " clicked ");
  if (opening.isMeasured) {
    const auto [wall, main, others] = opening.longest;
    out << (opening.isFirst ? "first " : "again ") << wall << ' ' << main << ' ' << others;
  } else {
    out << "more";
  }
  out << std::endl;
}

}  // namespace game

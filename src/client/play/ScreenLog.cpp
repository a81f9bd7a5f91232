#include "client/play/ScreenLog.h"

#include "engine/draw/Drawing.h"
#include "engine/play/Play.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"

namespace game {
namespace {

constexpr int kFramesOfAnOpening = 6;  // enough for the answers that fill the screen
constexpr int kOpeningsMeasured = 4;   // of one screen in one play

double RealSeconds() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

ScreenLog::ScreenLog(Play& play, const std::string& file) : out(file, std::ios::app) {
  On(play.frameBegins, [this] { frameBegun = RealSeconds(); });
  On(play.frameEnded, [this] { EndFrame(); });
  On(PanelMgr::GetInstance().OnPanelShowStart, [this](PanelName name) { Opened(NameOf(name)); });
  On(SceneMgr::GetInstance().OnSwitchingSceneHandler,
     [this](SceneType, SceneType to) { Opened(NameOf(to)); });
  Service<Drawing>().Paint();  // the driver's own start is no screen's
}

void ScreenLog::Opened(std::string_view name) {
  const int times = ++timesOpened[std::string(name)];
  if (times > kOpeningsMeasured) {
    if (frameBegun) out << name << " clicked" << std::endl;
    return;
  }
  openings.push_back({.name = std::string(name), .isFirst = times == 1, .isNamed = !frameBegun});
}

void ScreenLog::EndFrame() {
  const double begun = std::exchange(frameBegun, std::nullopt).value();
  if (openings.empty()) return;
  Service<Drawing>().Paint();
  const double seconds = RealSeconds() - begun;
  std::erase_if(openings, [&](Opening& one) {
    one.longest = std::max(one.longest, seconds);
    if (++one.frames < kFramesOfAnOpening) return false;
    out << one.name << ' ';
    if (one.isNamed) {
      out << "named" << std::endl;
    } else {
      out << (one.isFirst ? "first " : "again ") << one.longest * 1000 << std::endl;
    }
    return true;
  });
}

}  // namespace game

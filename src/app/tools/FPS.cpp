/*
 * Counts frames and, about ten times a second, shows their rate in a label, red and logged when it
 * is low.
 */
#include "app/tools/FPS.h"

#include "app/log/Debugger.h"
#include "engine/host/DebugText.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"

namespace game {
namespace {

constexpr double kInterval = 0.1;  // of real time, so that the speed of a battle does not count
const Color green{0, 1, 0, 1}, red{1, 0, 0, 1};

}  // namespace

void FPS::FirstFrame() {
  since = Time().RealTime();
  label = MakeDebugText({0, 0, 200, 200}, 14, green);
}

void FPS::Frame() {
  ++frames;
  const double passed = Time().RealTime() - since;
  if (passed <= kInterval) return;
  // Divides by the time that really passed, not by the interval: 6 frames in 0.12 seconds are 50
  // per second.
  rate = float(frames / passed);
  since = Time().RealTime();
  frames = 0;
  // A rate is not below 0, so a limit of 0 turns the warning off.
  const bool isSlow = rate < float(warnFps);
  if (isSlow) Debugger::LogWarning(Format("fps={0}", rate));
  label->SetText((otherInfos.empty() ? "" : otherInfos + "\n") + Format("FPS:{0:0.00}", rate));
  label->SetColor(isSlow ? red : green);
}

}  // namespace game

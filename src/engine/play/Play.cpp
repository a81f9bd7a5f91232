#include "engine/play/Play.h"

#include "engine/base/Log.h"
#include "engine/draw/Drawing.h"
#include "engine/objects/Engine.h"
#include "engine/web/Socket.h"
#include "engine/web/WebClient.h"
#include "engine/web/WebRequest.h"

namespace engine {
namespace {

constexpr double kFrame = 0.025;
constexpr double kStartsAt = 1'600'000'000;  // a Sunday evening in China
constexpr int kZone = 8 * 3600;
constexpr auto kLongestHold = std::chrono::seconds(60);

}  // namespace

Play::Play() {
  Engine& engine = Engine::Get();
  engine.Time().SetDeviceTime(kStartsAt);
  engine.Time().SetZoneOffset(kZone);
  engine.Random().Seed(1);
  HoldWhile(&WebRequest::InFlight);
  HoldWhile(&Socket::InFlight);
  AddSteps();
}

bool Play::Run(const std::string& file) {
  std::ifstream script(file);
  if (!script) {
    Log::Error("there is no play " + file);
    return false;
  }
  hangWatch.emplace();
  Service<WebClient>().TakeTurns();
  int line = 0;
  bool held = true;
  const auto next = [&](std::string& text) { return std::getline(script, text) && ++line; };
  AddStep("define", [&](PlayLine& head) {
    std::vector<std::string> body;
    for (std::string text; text != "end"; body.push_back(text)) {
      if (!next(text)) throw PlayFailure("its \"end\" is missing");
    }
    body.pop_back();
    Define(head.Word(), std::move(body));
  });
  try {
    for (std::string text; next(text);) RunLine(text);
    runningStep = "the end of the play";
    if (atEnd) atEnd();
    errors.Check();
    errors.CheckExpected();
  } catch (const std::exception& failure) {
    held = false;
    const std::string part = runningPart.empty() ? "" : " at " + runningPart;
    Log::Add({LogLevel::Error, runningStep + " failed" + part + ": " + failure.what(),
              file + ":" + std::to_string(line)});
    Guarded([&] { Shoot(std::filesystem::path(file).stem().string() + "-failed"); },
            [] { return "the picture of the failure"; });
  }
  errors.Clear();
  hangWatch.reset();
  steps.erase("define");
  return held;
}

void Play::Define(const std::string& name, std::vector<std::string> body) {
  if (steps.contains(name)) throw PlayFailure("there is such a step already");
  AddStep(name, [this, body = std::move(body)](PlayLine& line) {
    std::vector<std::string> words;
    while (!line.IsOver()) words.push_back(line.Word());
    for (std::string text : body) {
      for (size_t i = 0; i < words.size(); ++i) {
        const std::string mark = "$" + std::to_string(i + 1);
        for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += words[i].size()) {
          text.replace(at, mark.size(), words[i]);
        }
      }
      RunLine(text);
    }
  });
}

void Play::RunLine(const std::string& text) {
  runningStep = "\"" + text + "\"";
  runningPart.clear();
  HangWatch::Describe(runningStep);
  PlayLine line(text);
  if (line.IsOver()) return;
  const std::string name = line.Word();
  const auto step = steps.find(name);
  if (step == steps.end()) throw PlayFailure("there is no step \"" + name + "\"");
  actionBegins.Raise();
  step->second(line);
  stepsRun.insert(name);
  line.End();
  // The first lines of a play may announce several errors of the client's start.
  if (name != "expect") Doing("");
}

void Play::Doing(std::string part) {
  errors.Check();
  runningPart = std::move(part);
  HangWatch::Describe(runningStep + " at " + runningPart);
}

void Play::Frame() {
  WaitForOutside();
  if (hangWatch) hangWatch->Feed();
  frameBegins.Raise();
  Engine::Get().Step(kFrame);
  frameEnded.Raise();
}

void Play::WaitForOutside() {
  const auto isHeld = [this] {
    int underWay = 0;
    // The far ends first: what leaves one of them meanwhile is then seen at the near end.
    for (auto count = holds.rbegin(); count != holds.rend(); ++count) underWay += (*count)();
    return underWay > 0;
  };
  const auto begun = std::chrono::steady_clock::now();
  while (isHeld() || Service<WebClient>().LetNextLeave()) {
    if (std::chrono::steady_clock::now() - begun > kLongestHold) {
      throw PlayFailure("what is under way from outside never came");
    }
    std::this_thread::sleep_for(std::chrono::microseconds(100));
  }
  secondsHeld += std::chrono::duration<double>(std::chrono::steady_clock::now() - begun).count();
}

void Play::Pass(double seconds) {
  const Clock& clock = Time();
  const double end = clock.RealTime() + seconds - Clock::kEarly;
  while (clock.RealTime() < end) Frame();
}

bool Play::Until(const std::function<bool()>& test, double seconds) {
  const Clock& clock = Time();
  const double end = clock.RealTime() + seconds - Clock::kEarly;
  while (!test()) {
    if (clock.RealTime() >= end) return false;
    Frame();
  }
  return true;
}

void Play::Shoot(const std::string& name) {
  if (pictures.empty()) return Service<Drawing>().Prepare();
  const std::string png = Service<Drawing>().Picture();
  if (png.empty()) throw PlayFailure("this machine draws no pictures");
  std::filesystem::create_directories(pictures);
  const auto file = std::filesystem::path(pictures) / (name + ".png");
  std::ofstream out(file, std::ios::binary);
  if (!out.write(png.data(), std::streamsize(png.size())).flush()) {
    throw PlayFailure("cannot write " + file.string());
  }
}

}  // namespace engine

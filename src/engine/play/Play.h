#pragma once
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/play/ErrorWatch.h"
#include "engine/play/HangWatch.h"
#include "engine/play/Judge.h"
#include "engine/play/PlayLine.h"

namespace engine {

/// A script that clicks through the running client, one step a line, through real input and on a
/// stepped clock as fast as the machine goes. Other floors add steps of their own.
class Play {
 public:
  /// Does a step and returns when it has held; throws `PlayFailure` when it does not.
  using Step = std::function<void(PlayLine& line)>;

  /// Sets the device's clock, its zone and the random source to where every play begins.
  /// Errors count from here on.
  Play();

  /// How long a step waits for what has to come, in seconds of the game.
  static constexpr double kPatience = 30;

  void AddStep(const std::string& name, Step step) { steps[name] = std::move(step); }

  /// Time stands still while the sum of all these counts is above 0: something is on its way from
  /// outside that a player would not wait for. A delay made on purpose counts -1.
  void HoldWhile(std::function<int()> underWay) { holds.push_back(std::move(underWay)); }

  /// The folder for the pictures of `shot` and of failures. Empty = nothing is painted.
  std::string pictures;
  ErrorWatch errors;
  Judge judge;  // of each `shot`
  /// Returns whether an object that is shown is still on its way in; `wait` waits that out.
  std::function<bool(const Object&)> isArriving = [](const Object&) { return false; };
  /// Runs after the last step, and may fail the play as a step does.
  std::function<void()> atEnd;
  /// Ends the client in the midst of its work.
  std::function<void()> kill;
  /// A window that a person watches slows the play down when a frame has ended.
  Event<> frameBegins, frameEnded;
  /// A step, or a part of one, is about to act between two frames.
  Event<> actionBegins;

  /// Returns whether every step held and no unexpected error was logged. Otherwise the log has the
  /// line and the reason, and there is a picture.
  bool Run(const std::string& file);

  // --- For steps

  /// Returns whether a step of this name has been run.
  bool HasRun(const std::string& step) const { return stepsRun.contains(step); }
  /// The real seconds for which time has stood still so far.
  double SecondsHeld() const { return secondsHeld; }
  void Frame();
  void Pass(double seconds);
  /// Lets time pass until the test holds, but no longer than so many seconds of the game.
  bool Until(const std::function<bool()>& test, double seconds);
  void Shoot(const std::string& name);
  /// Says what a step of many parts does next, for the message of a failure. Fails first if the
  /// part before has logged an error.
  void Doing(std::string part);

 private:
  void AddSteps();
  void Define(const std::string& name, std::vector<std::string> body);
  void RunLine(const std::string& text);
  void WaitForOutside();

  std::map<std::string, Step> steps;
  std::set<std::string> stepsRun;
  std::vector<std::function<int()>> holds;
  double secondsHeld = 0;
  std::string runningStep, runningPart;
  std::optional<HangWatch> hangWatch;  // while it runs
};

}  // namespace engine

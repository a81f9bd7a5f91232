#pragma once
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/host/RecordingHost.h"
#include "engine/motion/Tweens.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Resources.h"
#include "engine/storage/Secrets.h"
#include "engine/web/WebRequest.h"
#include "engine/widgets/scrolling/Glide.h"
#include "support/InSources.h"
#include "support/TemporaryFolder.h"

namespace engine {

/// A fresh engine with a fixed clock, random source and data folder of its own. The test fails on
/// an error line in the log that it did not expect.
class EngineTest : public testing::Test {
 protected:
  EngineTest() {
    Log::PrintFrom(LogLevel::Error);
    Folders::SetData(data.Path());
    Resources::SetFolder(InSources("assets"));
    Secrets::KeepInMemory();
    Host::Use(std::make_unique<RecordingHost>());
    game.Time().SetDeviceTime(1'600'000'000);
    game.Time().SetZoneOffset(28800);
    game.Random().Seed(1);
    Log::OnLine().Add(listener, [this](const LogLine& line) {
      if (line.level >= LogLevel::Error) errors.push_back(line.text);
      if (line.level == LogLevel::Warning) warnings.push_back(line.text);
    });
  }
  void TearDown() override {
    game.End();  // while what the objects point at still stands
    Log::DeliverFromThreads();
    EXPECT_EQ(errors, std::vector<std::string>()) << "the log holds errors";
  }

  /// Takes the errors written so far, so that the test does not fail on them.
  std::vector<std::string> TakeErrors() { return std::exchange(errors, {}); }

  /// Lets frames pass until a test holds. Returns false if it does not within so many seconds.
  bool RunUntil(const std::function<bool()>& test, double limit = 10) {
    const double end = game.Time().RealTime() + limit;
    while (!test()) {
      if (game.Time().RealTime() >= end) return false;
      game.Step();
    }
    return true;
  }

  /// Lets frames pass until nothing is under way that ends by itself: questions to the web, tweens,
  /// springs, coasting lists.
  bool Settle(double limit = 10) {
    return RunUntil(
        [this] {
          for (int i = 0; i < 50'000 && WebRequest::InFlight() > 0; ++i) {
            std::this_thread::sleep_for(std::chrono::microseconds(100));
          }
          game.Step();
          return WebRequest::InFlight() == 0 && !Service<Tweens>().AreSomeMoving() &&
                 !Service<Glides>().AreSomeMoving();
        },
        limit);
  }

  std::vector<std::string> errors, warnings;
  TemporaryFolder data;
  Engine game;

 private:
  struct Listener : Referable {
  } listener;
};

}  // namespace engine

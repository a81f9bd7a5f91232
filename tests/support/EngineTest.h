#pragma once
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Secrets.h"
#include "support/TemporaryFolder.h"

namespace engine {

/// A fresh engine with a fixed clock, random source and data folder of its own. The test fails on an error line in the log
/// that it did not expect.
class EngineTest : public testing::Test {
 protected:
  EngineTest() {
    Log::PrintFrom(LogLevel::Error);
    Folders::SetData(data.Path());
    Secrets::KeepInMemory();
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
    EXPECT_EQ(errors, std::vector<std::string>()) << "the log holds errors";
  }

  /// Takes the errors written so far, so that the test does not fail on them.
  std::vector<std::string> TakeErrors() { return std::exchange(errors, {}); }

  std::vector<std::string> errors, warnings;
  TemporaryFolder data;
  Engine game;

 private:
  struct Listener : Referable {} listener;
};

}  // namespace engine

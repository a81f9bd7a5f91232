#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"

/// `EngineTest` fails a test on an error line that it has not taken. This does the same for the
/// tests that run without an engine.
int main(int count, char** words) {
  using namespace engine;
  testing::InitGoogleMock(&count, words);
  Referable listener;
  Log::OnLine().Add(listener, [](const LogLine& line) {
    if (line.level >= LogLevel::Error && !Engine::Exists()) {
      ADD_FAILURE() << "the log holds an error: " << line.text << " (" << line.place << ")";
    }
  });
  return RUN_ALL_TESTS();
}

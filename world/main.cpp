#include <cstdio>
#include <iostream>
#include <thread>

#include "engine/play/PlayLine.h"
#include "engine/text/Numbers.h"
#include "world/Commands.h"
#include "world/LocalWorld.h"

namespace {

constexpr auto kBeatGap = std::chrono::milliseconds(200);
constexpr const char* kHelp =
    "local-world [--port NUMBER] [--data FOLDER]\n"
    "\n"
    "Runs the servers that the client plays against, on this machine only, until its input ends.\n"
    "It takes commands: stop [SERVER], start [SERVER], slow SECONDS, silent, nonsense,\n"
    "push ID {MESSAGE}, pushwar ID {MESSAGE}, chat LINE, give ITEMS.\n"
    "Servers: web, game, war, chat, warchat.\n";

bool ReadOptions(int count, char** words, game::LocalWorld::Options& options) {
  for (int i = 1; i < count; i += 2) {
    const std::string_view name = words[i];
    if (i + 1 == count) return false;
    if (name == "--data") {
      options.data = words[i + 1];
    } else if (name == "--port" && engine::ParseInt(words[i + 1])) {
      options.port = *engine::ParseInt(words[i + 1]);
    } else {
      return false;
    }
  }
  return true;
}

}  // namespace

int main(int count, char** words) {
  game::LocalWorld::Options options{.port = 8410};
  if (!ReadOptions(count, words, options)) {
    std::fputs(kHelp, stderr);
    return 1;
  }
  try {
    game::LocalWorld world(options);
    std::printf("The local world is at %s\n", world.Address().c_str());
    std::fflush(stdout);
    const std::jthread beat([&world](const std::stop_token& stop) {
      for (; !stop.stop_requested(); std::this_thread::sleep_for(kBeatGap)) world.Beat();
    });
    for (std::string text; std::getline(std::cin, text);) {
      try {
        engine::PlayLine line(text);
        if (!line.IsOver()) game::Command(world, line);
      } catch (const std::exception& mistake) {
        std::fprintf(stderr, "%s\n", mistake.what());
      }
    }
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}

#include "world/Commands.h"

#include "engine/play/Play.h"
#include "world/Channel.h"
#include "world/LocalWorld.h"

namespace game {
namespace {

using engine::Play;
using engine::PlayLine;

/// The text of a message without the braces around it.
std::string Message(PlayLine& line) {
  const std::string text = line.Rest();
  const size_t begin = text.find('{'), end = text.rfind('}');
  if (begin != 0 || end == text.npos) throw engine::PlayFailure("a message stands in { }");
  return text.substr(1, end - 1);
}

}  // namespace

void Command(LocalWorld& world, PlayLine& line) {
  const std::string what = line.Word();
  const auto number = [&] { return int(line.Number()); };
  if (what == "stop") {
    world.Stop(line.IsOver() ? "" : line.Word());
  } else if (what == "start") {
    world.Start(line.IsOver() ? "" : line.Word());
  } else if (what == "slow") {
    world.Slow(line.Number());
  } else if (what == "silent") {
    world.FallSilent();
  } else if (what == "nonsense") {
    world.TalkNonsense();
  } else if (what == "push") {
    const int id = number();
    world.Push(id, Message(line));
  } else if (what == "pushwar") {
    const int id = number();
    world.PushWar(id, Message(line));
  } else if (what == "chat") {
    world.Chat(line.Rest());
  } else {
    throw engine::PlayFailure("the servers do not know \"" + what + "\"");
  }
}

void AddWorldSteps(Play& play, LocalWorld& world) {
  world.FollowEngine();
  play.HoldWhile([&world] { return world.UnderWay(); });
  // A frame first, so that what the client has asked for before is answered by then.
  play.AddStep("server", [&](PlayLine& line) {
    play.Frame();
    Command(world, line);
  });
  play.AddStep("chat", [&](PlayLine& line) {
    play.Frame();
    world.Chat(line.Rest());
  });
  play.AddStep("sdk", [](PlayLine& line) {
    const std::string message = line.Word();
    TellClient(message, line.IsOver() ? "" : line.Rest());
  });
}

}  // namespace game

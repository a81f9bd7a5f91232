#include "client/play/Extremes.h"

#include "client/play/Variations.h"
#include "engine/draw/Drawing.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "net/GameServer.h"
#include "net/StateWarServer.h"

namespace game {
namespace {

constexpr double kSecondsAfterMessage = 1;  // for what its last variations set off

}  // namespace

/// While it lives, error lines pass and are not printed: there will be hundreds.
class Extremes::Tolerance {
 public:
  explicit Tolerance(bool& isOn) : isOn(isOn = true) { Log::PrintFrom(LogLevel::Exception); }
  ~Tolerance() {
    isOn = false;
    Log::PrintFrom(LogLevel::Warning);
  }

 private:
  bool& isOn;
};

Extremes::Extremes(Play& play)
    : play(play), game(GameServer::GetInstance()), war(StateWarServer::GetInstance()) {
  play.errors.TolerateWhile([this] { return isRunning; });
}

void Extremes::Run(PlayLine& line) {
  AwaitCalm(play);
  const Stage stage;
  screen = ScreenInFront();
  std::set<int> ofGame = game.MessagesOf(*screen), ofWar = war.MessagesOf(*screen);
  while (!line.IsOver()) {
    const std::string word = line.Word();
    if (word == "all") {
      ofGame.merge(game.AllMessages());
      ofWar.merge(war.AllMessages());
    } else {
      ofGame.insert(ToInt(word, 0));
    }
  }
  if (ofGame.empty() && ofWar.empty()) {
    throw PlayFailure("no message concerns " + screen->GetObject().Name() +
                      "; name some by number");
  }

  if (play.atEnd) play.atEnd();  // now, since nothing can be compared afterwards
  play.errors.Check();
  const Tolerance tolerance(isRunning);
  for (const int id : ofGame) Vary(stage, game, id);
  for (const int id : ofWar) Vary(stage, war, id);
  play.Doing("opening the screen again");
  stage.Restore(play);
  play.errors.Check();
}

void Extremes::Vary(const Stage& stage, Traffic& traffic, int id) {
  const Answer original = traffic.Sample(id);
  const std::string name = Format("message {0} ({1})", id, original.reply->GetDescriptor()->name());
  const auto push = [&](std::shared_ptr<const Message> reply) {
    Answer answer = traffic.Sample(id);  // a screen that was opened again has asked again
    answer.reply = std::move(reply);
    Push(stage, traffic, answer);
  };
  for (const Variation& variation : VariationsOf(*original.reply)) {
    play.Doing(name + " with " + variation.name);
    const std::shared_ptr<Message> reply(original.reply->New());
    reply->CopyFrom(*original.reply);
    variation.apply(*reply);
    push(reply);
  }
  play.Doing("the end of " + name);
  if (traffic.HasCome(id)) push(original.reply);  // so that the next message meets sound values
  play.Pass(kSecondsAfterMessage);
  AwaitCalm(play);
}

void Extremes::Push(const Stage& stage, Traffic& traffic, const Answer& answer) {
  if (!screen || !screen->GetObject().IsActiveInTree()) screen = stage.Restore(play);
  traffic.client.Repeat(answer);
  play.Frame();
  Service<Drawing>().Prepare();
}

}  // namespace game

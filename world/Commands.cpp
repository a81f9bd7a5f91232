/*
 * Turns the lines of a play into calls on the local world, the engine's clock and the client's own
 * connections. AddWorldSteps registers the steps; the server step hands its line to Command, which
 * takes the first word as the name of the call. Reading uses up a line, so arguments must be read
 * in the order in which they are written. Lines that cannot be understood end in a PlayFailure.
 * The log steps share one record, which stays empty until "record" begins it.
 */
#include "world/Commands.h"

#include <google/protobuf/text_format.h>

#include "app/log/Debugger.h"
#include "app/text/TextParts.h"
#include "app/time/TimeMgr.h"
#include "engine/base/Log.h"
#include "engine/play/Play.h"
#include "engine/text/Format.h"
#include "net/GameServer.h"
#include "net/Messages.h"
#include "net/StateWarServer.h"
#include "world/Channel.h"
#include "world/LocalWorld.h"
#include "world/rules/Calendar.h"

namespace game {
namespace {

using engine::Play;
using engine::PlayLine;

/// The text of a message without the braces around it.
std::string TextOfMessage(PlayLine& line) {
  const std::string text = line.Rest();
  // The outermost braces count, so inner ones stay: "{a {b: 1}}" gives "a {b: 1}".
  const size_t begin = text.find('{'), end = text.rfind('}');
  if (begin != 0 || end == text.npos) throw engine::PlayFailure("a message stands in { }");
  return text.substr(1, end - 1);
}

/// Asks a server as a screen would.
void Send(ProtocolClient& client, const char* table, PlayLine& line) {
  const int id = int(line.Number());
  const ProtocolInfoList protocol(table);
  const ProtocolInfo* row = protocol.Find(id);
  // An id without a row or a request type leaves the body null; the rest of the line is then not
  // read, and the package goes out without a body.
  const std::shared_ptr<Message> body(row && row->reqType ? row->reqType->New() : nullptr);
  google::protobuf::TextFormat::Parser parser;
  // A play may leave out required fields, to write only those it is about.
  parser.AllowPartialMessage(true);
  // A line that ends after the id sends the message with no field set.
  if (body && !line.IsOver() && !parser.ParseFromString(TextOfMessage(line), body.get())) {
    throw engine::PlayFailure(engine::Format("{0} takes another message", id));
  }
  client.SendPackage(id, body);
}

constexpr double kTimeToAsk = 0.1;
// The client looks at its clock each second, and asks a second later for what is due.
constexpr double kTimeToNotice = 3;

/// Reads "+1d", "+2h", "-5m", "+30s", or the device's next "fri 5:58".
int SecondsToSkip(PlayLine& line) {
  using namespace world;
  // The place in this list is cast to Weekday below, so the order has to be that of the enum.
  constexpr std::string_view kWeekdays[] = {"mon", "tue", "wed", "thu", "fri", "sat", "sun"};
  const std::map<char, int> units{{'d', kDay}, {'h', kHour}, {'m', kMinute}, {'s', 1}};
  const std::string word = line.Word();
  const bool isBack = word.starts_with('-');
  if ((isBack || word.starts_with('+')) && units.contains(word.back())) {
    // Sign and unit are cut off: "-5m" has the count 5 and gives -300. A count of 0 is no weekday
    // either and ends in the failure below.
    const int count = engine::ToInt(word.substr(1, word.size() - 2));
    if (count > 0) return (isBack ? -count : count) * units.at(word.back());
  }
  const auto day = std::ranges::find(kWeekdays, word);
  const TextParts time(line.IsOver() ? "" : line.Word(), ':');
  if (day == std::end(kWeekdays) || !time.IsInt(0) || !time.IsInt(1)) {
    throw engine::PlayFailure("the clock is set by \"+1d\", \"-5h\" or \"fri 5:58\"");
  }
  const int now = int(ServerNow().value);
  // "fri 5:58" goes in as place 4 of the list and 5 * 3600 + 58 * 60 = 21480 seconds of the day,
  // with the zone's offset as it is now.
  return SecondsUntil(Weekday(day - kWeekdays), time.Int(0) * kHour + time.Int(1) * kMinute, now,
                      engine::Time().ZoneOffset(now));
}

/// All that developers could have read in the log since a play began to record it.
struct Record : engine::Owner {
  // Lines logged before this are not in the record.
  void Begin() {
    Debugger::Configure(true, "Default,Server,Asset,SDK,Player");
    On(engine::Log::OnLine(), [this](const engine::LogLine& line) { text += line.text + '\n'; });
  }
  /// Reads on up to the next place that holds this.
  bool Find(const std::string& part) {
    // The search goes on behind the last find, so the same text asked for twice must have been
    // logged twice. A failed search moves nothing and can be repeated.
    const size_t place = text.find(part, read);
    if (place != text.npos) read = place + part.size();
    return place != text.npos;
  }
  std::string text;
  size_t read = 0;
};

void AddLogSteps(Play& play, const LocalWorld& world) {
  // The three steps share ownership of the record, so it lives as long as one of them does.
  const auto record = std::make_shared<Record>();
  play.AddStep("record", [record](PlayLine&) { record->Begin(); });
  play.AddStep("logged", [record, &play](PlayLine& line) {
    const std::string text = line.Rest();
    // The line may still be on its way, so the record is searched repeatedly until the wait is
    // over.
    if (!play.Until([&] { return record->Find(text); }, 1)) {
      throw engine::PlayFailure("the log does not go on with \"" + text + "\"");
    }
  });
  play.AddStep("discreet", [record, &world](PlayLine& line) {
    // Further words on the line are looked for as well as the world's own secrets.
    std::vector<std::string> secrets = world.Secrets();
    while (!line.IsOver()) secrets.push_back(line.Word());
    for (const std::string& secret : secrets) {
      // This searches from the beginning of the record, whatever "logged" has already read past.
      if (record->text.find(secret) == std::string::npos) continue;
      throw engine::PlayFailure("the log tells a secret: " + secret);
    }
  });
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
    // The id is read in a statement of its own: both arguments come from the same line, and C++
    // does not fix the order in which arguments are evaluated.
    const int id = number();
    world.Push(id, TextOfMessage(line));
  } else if (what == "pushwar") {
    const int id = number();
    world.PushWar(id, TextOfMessage(line));
  } else if (what == "give") {
    const Items items = ParseItems(line.Word());
    if (items.empty()) throw engine::PlayFailure("items are written kind:id:count|...");
    world.Give(items);
  } else if (what == "reach") {
    world.Reach(number());
  } else if (what == "chat") {
    world.Chat(line.Rest());
  } else if (what == "warchat") {
    world.WarChat(line.Rest());
  } else {
    throw engine::PlayFailure("the servers do not know \"" + what + "\"");
  }
}

// The steps keep references to the play and the world, so both must live as long as the steps may
// run.
void AddWorldSteps(Play& play, LocalWorld& world) {
  world.FollowEngine();
  play.HoldWhile([&world] { return world.UnderWay(); });
  play.errors.TolerateWhile([&world] { return world.IsInTrouble(); });
  // A frame first, so that what the client has asked for before is answered by then.
  play.AddStep("server", [&](PlayLine& line) {
    play.Frame();
    // The name is read from a copy, so that Command still finds it on the line.
    const std::string what = PlayLine(line).Word();
    Command(world, line);
    // These two change the roles behind the client's back, and it hears of that only with a reply,
    // so one is asked for at once.
    if (what != "give" && what != "reach") return;
    GameServer::GetInstance().SendPackage(Msg::Requsercurcoin_Pb);  // its reply carries the news
    play.Pass(kTimeToAsk);
  });
  play.AddStep("clock", [&](PlayLine& line) {
    play.Frame();
    engine::Time().SetDeviceTime(engine::Time().DeviceTime() + SecondsToSkip(line));
    play.Pass(kTimeToNotice);
  });
  play.AddStep("zone", [](PlayLine& line) {
    // Parts of an hour count too: 5.5 becomes 19800 seconds.
    engine::Time().SetZoneOffset(int(line.Number() * world::kHour));
  });
  play.AddStep("chat", [&](PlayLine& line) {
    play.Frame();
    world.Chat(line.Rest());
  });
  play.AddStep("send", [](PlayLine& line) { Send(GameServer::GetInstance(), "Protocol", line); });
  play.AddStep("sendwar", [&](PlayLine& line) {
    // The address is set before each send, so that the question reaches this world's war server.
    StateWarServer::GetInstance().url = world.WarUrl();
    Send(StateWarServer::GetInstance(), "StateWarProtocol", line);
  });
  AddLogSteps(play, world);
  play.AddStep("sdk", [](PlayLine& line) {
    const std::string message = line.Word();
    TellClient(message, line.IsOver() ? "" : line.Rest());
  });
}

}  // namespace game

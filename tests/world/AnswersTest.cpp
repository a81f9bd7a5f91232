#include <google/protobuf/descriptor.h>

#include <regex>

#include "engine/storage/Files.h"
#include "net/StateWarServer.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/CountryWar.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/StateWar.pb.h"
#include "support/InSources.h"
#include "world/WorldTest.h"
#include "world/handlers/Handlers.h"
#include "world/players/Answers.h"

namespace game {
namespace {

/// All requests that the world can answer: those with a file and those with a handler.
std::set<int> AnsweredBy(const std::string& folder, const ProtocolInfoList& protocol,
                         void (*addHandlers)(world::Handlers&)) {
  std::set<int> ids;
  for (const std::string& file : Files::List(InSources("world/" + folder), ".txt")) {
    if (std::filesystem::path(file).parent_path().filename() !=
        std::filesystem::path(folder).filename())
      continue;
    ids.insert(std::stoi(std::filesystem::path(file).stem()));
  }
  world::Hooks hooks;
  world::Handlers handlers(protocol, hooks);
  addHandlers(handlers);
  EXPECT_EQ(handlers.handledTwice, std::vector<int>());
  for (const int id : handlers.Ids()) ids.insert(id);
  std::erase_if(ids, [&](int id) { return !protocol.Find(id) || protocol.Find(id)->reqId != id; });
  return ids;
}

/// Returns whether something comes back, whatever it says to an empty request.
bool IsAnswered(ProtocolClient& client, int id, const ProtocolInfoList& protocol) {
  const ProtocolInfo& info = *protocol.Find(id);
  std::shared_ptr<Message> body(info.reqType ? info.reqType->New() : nullptr);
  Owner owner;
  bool came = false;
  const int reply = world::Answers("Protocol", "").ReplyTo(id);
  client.Listen(owner, info.resId ? info.resId : reply,
                [&](const Answer& answer) { came |= answer.reply != nullptr; });
  client.SendPackage(id, body);
  while (WebRequest::InFlight() > 0) std::this_thread::yield();
  Engine::Get().Step();
  return came;
}

class AnswersTest : public WorldTest {};

TEST_F(AnswersTest, EveryRequestWithAnAnswerIsAnswered) {
  // An empty request may ask for what nobody has. Then a reason comes in place of the reply.
  bool isRefused = false;
  server.On(Msg::Resreport_Pb,
            [&](auto& report) { isRefused = ToInt(report.reportmsg()) != world::LoginExpired; });
  const ProtocolInfoList protocol("Protocol");
  for (const int id : AnsweredBy("answers", protocol, world::AddGameHandlers)) {
    isRefused = false;
    EXPECT_TRUE(IsAnswered(GameServer::GetInstance(), id, protocol) || isRefused) << id;
  }
}

TEST_F(AnswersTest, TheCountryWarServerAnswersToo) {
  StateWarServer::GetInstance().url = Ask(Msg::Reqcountryurl_Pb).url();
  const ProtocolInfoList protocol("StateWarProtocol");
  bool isRefused = false;
  Owner listener;
  WarLink(&listener).On(WarMsg::Resreport_Pb, [&](auto& report) {
    isRefused = ToInt(report.reportmsg()) != world::LoginExpired;
  });
  for (const int id : AnsweredBy("answers/war", protocol, world::AddWarHandlers)) {
    isRefused = false;
    EXPECT_TRUE(IsAnswered(StateWarServer::GetInstance(), id, protocol) || isRefused) << id;
  }
}

// A screen that asks what the world does not know would stand still in front of the player.
TEST_F(AnswersTest, TheWorldKnowsWhateverTheSourcesSend) {
  const ProtocolInfoList game("Protocol"), war("StateWarProtocol");
  const auto gameIds = AnsweredBy("answers", game, world::AddGameHandlers);
  const auto warIds = AnsweredBy("answers/war", war, world::AddWarHandlers);
  std::set<std::string> unanswered;
  const auto collect = [&](const char* table, const char* prefix, const std::set<int>& known) {
    const auto rows = Resources::ReadXml(table);
    for (const Xml& row : rows->Children("item")) {
      if (known.contains(ToInt(row.Get("reqId")))) continue;
      std::istringstream names(row.Get("reqName"));
      for (std::string name; names >> name;) unanswered.insert(prefix + name);
    }
  };
  collect("Protocol", "Msg::", gameIds);
  collect("StateWarProtocol", "WarMsg::", warIds);
  ASSERT_FALSE(unanswered.empty());

  const std::regex sent(R"(^\s*([^/]*\.(?:Send|Ask)\()?((War)?Msg::\w+))");
  for (const std::string& file : Files::List(InSources("src"))) {
    std::ifstream text(file);
    std::smatch found;
    for (std::string line; std::getline(text, line);) {
      if (line.find("Msg::") == line.npos || !std::regex_search(line, found, sent)) continue;
      EXPECT_FALSE(unanswered.contains(found[2]))
          << file << " sends " << found[2] << ": the world has no answer file and no handler";
    }
  }
}

TEST_F(AnswersTest, AMissingAnswerIsNamed) {
  server.Send(Msg::Reqgetcountryadd_Pb);
  Settle();
  EXPECT_EQ(TakeErrors(), std::vector<std::string>{"the local world has no answer to 407: "
                                                   "world/answers/407.txt is missing"});
}

TEST_F(AnswersTest, AMistakeInAMessageIsToldWithItsPlace) {
  std::string told;
  try {
    world->Push(18, "coin: 5\ncoins: 6");
  } catch (const std::runtime_error& mistake) {
    told = mistake.what();
  }
  EXPECT_TRUE(told.starts_with("message 18, line 2, 6: ")) << told;
}

}  // namespace
}  // namespace game

#pragma once
#include <map>

#include "engine/web/WebClient.h"
#include "net/Reply.h"
#include "net/ServerLink.h"
#include "net/messages/Common.pb.h"
#include "support/AppTest.h"
#include "support/TestWeb.h"

namespace game {

inline engine::TestWeb::Reply ReplyOf(const std::vector<std::pair<int, std::string>>& messages) {
  const ReplyBytes reply = WriteReply(messages);
  return {reply.body, {{"HEAD_LENGTH", reply.headLengths}}};
}

inline Rescommon_Pb Common(int isOk) {
  Rescommon_Pb reply;
  reply.set_is_ok(isOk);
  return reply;
}

/// The game client against a server that gives the answers a test has laid out by request.
class ServerTest : public AppTest {
 protected:
  ServerTest() { GameServer::GetInstance().url = web.Address(); }

  static Order_Pb HeadOf(const engine::TestWeb::Question& question) {
    Order_Pb head;
    const size_t length = std::stoul(question.Header("HEAD_LENGTH"));
    EXPECT_TRUE(Decode(std::string_view(question.body).substr(0, length), head));
    return head;
  }
  std::vector<int> AskedIds() {
    std::vector<int> ids;
    for (const auto& question : web.Asked()) ids.push_back(HeadOf(question).id());
    return ids;
  }

  /// What the server was asked under a number so far.
  template <class Server, class Body, class... Replies>
  std::vector<Body> Asked(RequestId<Server, Body, Replies...> id) {
    std::vector<Body> bodies;
    for (const auto& question : web.Asked()) {
      if (HeadOf(question).id() != id) continue;
      const size_t head = std::stoul(question.Header("HEAD_LENGTH"));
      EXPECT_TRUE(Decode(std::string_view(question.body).substr(head), bodies.emplace_back()));
    }
    return bodies;
  }

  /// Runs frames until a thing has happened. Game time stands still while a web request is under
  /// way, so that a slow machine sees the same as a fast one.
  bool StepUntil(const std::function<bool()>& happened) {
    for (int i = 0; i < 20000 && !happened(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      Service<WebClient>().IsIdle() ? game.Step() : game.Step(0);
    }
    return happened();
  }
  void StepUntilQuiet() {
    EXPECT_TRUE(StepUntil([] { return Service<WebClient>().IsIdle(); }));
  }

  std::map<int, engine::TestWeb::Reply> answers;
  engine::TestWeb web{[this](const engine::TestWeb::Question& question) {
    const auto found = answers.find(HeadOf(question).id());
    return found == answers.end() ? ReplyOf({}) : found->second;
  }};
};

}  // namespace game

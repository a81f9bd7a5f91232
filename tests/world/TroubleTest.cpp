#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Bytes.h"
#include "engine/web/Socket.h"
#include "net/StateWarServer.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Social.pb.h"
#include "net/messages/StateWar.pb.h"
#include "world/WorldTest.h"

namespace game {
namespace {

class TroubleTest : public WorldTest {
 protected:
  /// Runs one step of a play; the clock stands still for what is under way.
  void Run(const std::string& step) {
    const std::string file = data.Path() + "/step.play";
    std::ofstream(file) << step;
    EXPECT_TRUE(play.Run(file));
  }
  /// Returns the seconds until the player's page has come, or has failed to.
  double WaitForAnswer() {
    std::optional<double> seconds;
    const double begun = Time().RealTime();
    Owner owner;
    ServerLink link{&owner};
    link.OnAny(Msg::Resusermain_Pb, [&](const Resusermain_Pb* page) {
      seconds = Time().RealTime() - begun;
      isAnswered = page != nullptr;
    });
    link.Send(Msg::Requsermain_Pb);
    EXPECT_TRUE(play.Until([&] { return seconds.has_value(); }, 100));
    return seconds.value_or(0);
  }

  engine::Play play;
  bool isAnswered = false;
};

TEST_F(TroubleTest, AStoppedServerRefusesAndComesBackAtTheSameAddress) {
  AddWorldSteps(play, *world);
  const std::string url = world->GameUrl();
  Run("server stop game");
  EXPECT_LT(WaitForAnswer(), 1);
  EXPECT_FALSE(isAnswered);
  Run("server start");
  EXPECT_EQ(world->GameUrl(), url);
  WaitForAnswer();
  EXPECT_TRUE(isAnswered);
}

TEST_F(TroubleTest, TheCountryWarAndTheChatAreLostAndFoundAgainToo) {
  AddWorldSteps(play, *world);
  StateWarServer::GetInstance().url = world->WarUrl();
  WarLink stateWar{&screen};
  std::vector<std::string> news;
  stateWar.OnAny(WarMsg::Resgetchatconfig,
                 [&](const auto* reply) { news.push_back(reply ? "war" : "no war"); });
  engine::Socket chat;
  const int chatPort = Ask(Msg::Reqchatconfig_Pb).port();
  const auto visitBoth = [&] {
    stateWar.Send(WarMsg::Reqgetchatconfig);
    chat.Connect("127.0.0.1", chatPort);
    play.Pass(0.2);
    const bool isIn = chat.TakeNews() == engine::Socket::News::Connected;
    news.push_back(isIn ? "chat" : "no chat");
  };

  visitBoth();
  Run("server stop");
  visitBoth();
  Run("server start");
  visitBoth();
  EXPECT_EQ(news, (std::vector<std::string>{"war", "chat", "no war", "no chat", "war", "chat"}));
}

TEST_F(TroubleTest, ASlowServerTakesTheTimeOfThePlay) {
  AddWorldSteps(play, *world);
  Run("server slow 2");
  EXPECT_NEAR(WaitForAnswer(), 2, 0.11);
  EXPECT_TRUE(isAnswered);
}

TEST_F(TroubleTest, ASilentServerIsGivenUpAndNonsenseIsNoAnswer) {
  AddWorldSteps(play, *world);
  Run("server silent");
  EXPECT_NEAR(WaitForAnswer(), 30, 0.11);
  EXPECT_FALSE(isAnswered);
  Run("server start\nserver nonsense");
  EXPECT_LT(WaitForAnswer(), 1);
  EXPECT_FALSE(isAnswered);
  EXPECT_EQ(TakeErrors().size(), 1u);
  Run("server start");
  WaitForAnswer();
  EXPECT_TRUE(isAnswered);
}

TEST_F(TroubleTest, WhatIsPushedIsSoFromThenOn) {
  AddWorldSteps(play, *world);
  std::vector<int> bag;
  server.On(Msg::Resupstorageitem_Pb,
            [&](auto& reply) { bag.push_back(reply.storageitem_size()); });
  const int records = Ask(Msg::Requpstorageitem_Pb).storageitem_size();
  Run("server push 18 {coin: 7}\n"
      "server push 17 {storageitem {id: 1 item_num: 0} storageitem {id: 99 item_id: 5} del: 2}");
  Ask(Msg::Requseraction_Pb);
  EXPECT_EQ(bag.back(), 2) << "it came with another answer";
  const auto after = Ask(Msg::Requpstorageitem_Pb);
  EXPECT_EQ(after.storageitem_size(), records);
  EXPECT_EQ(after.storageitem(0).item_num(), 0) << "a count can become 0";
  EXPECT_EQ(after.storageitem(0).item_id(), 301) << "the rest stays";
  EXPECT_EQ(Ask(Msg::Requsermain_Pb).coin(), 7);
}

TEST_F(TroubleTest, ChattersHearOneAnotherAndTheServer) {
  AddWorldSteps(play, *world);
  struct Chatter {
    engine::Socket socket;
    std::vector<std::string> heard;
  } wei, shu;
  const auto listen = [&] {
    play.Pass(0.1);
    for (Chatter* one : {&wei, &shu}) {
      one->socket.TakeNews();
      while (const auto line = one->socket.TakeLine()) one->heard.push_back(*line);
    }
  };
  const auto join = [&](Chatter& one, const std::string& device) {
    const std::string uid = LogInNewRole(device);
    const auto config = Ask(Msg::Reqchatconfig_Pb);
    one.socket.Connect(config.server(), config.port());
    listen();
    one.socket.Write("100|" + uid + "|" + config.key());
    listen();
    EXPECT_EQ(one.heard, std::vector<std::string>{"200"});
  };
  join(wei, "wei");
  join(shu, "shu");
  wei.socket.Write("103");
  wei.socket.Write("102|101|a^1^1^g_1^hi");
  wei.socket.Write("101|10002|a^1^1^g_1^psst");
  Run("chat 202|0|0|upnotice");
  listen();
  EXPECT_EQ(wei.heard, (std::vector<std::string>{"200", "202|101|10001|a^1^1^g_1^hi", "200",
                                                 "202|0|0|upnotice"}));
  EXPECT_EQ(shu.heard, (std::vector<std::string>{"200", "202|101|10001|a^1^1^g_1^hi",
                                                 "203|10001|a^1^1^g_1^psst", "202|0|0|upnotice"}));
  EXPECT_EQ(Ask(Msg::Reqgetchatinfo_Pb).privateinfo_size(), 1);

  Run("server stop chat");
  play.Pass(0.1);
  EXPECT_EQ(wei.socket.TakeNews(), engine::Socket::News::Lost);
}

TEST_F(TroubleTest, NoSecretOfASessionIsLogged) {
  AddWorldSteps(play, *world);
  Run("record");
  LogInNewRole("guest");
  Reqpassportregister_Pb account;
  account.set_act("someone");
  account.set_pwd("open sesame");
  account.set_is_new(1);
  Ask(Msg::Reqpassportregister_Pb, account);
  Ask(Msg::Reqchatconfig_Pb);
  Run("server stop");
  WaitForAnswer();
  Run("logged Reqpassportregister_Pb\ndiscreet \"open sesame\"");
  EXPECT_GE(world->Secrets().size(), 3u);
  Log::Write("it was " + world->Secrets()[0]);
  const std::string file = data.Path() + "/indiscreet.play";
  std::ofstream(file) << "discreet";
  play.pictures = data.Path();
  EXPECT_FALSE(play.Run(file)) << "a secret in the log is found";
  TakeErrors();
  Debugger::Configure(false, "");
}

TEST_F(TroubleTest, TheAssetHostGivesOutTheTablesAsBundles) {
  const auto get = [&](const std::string& path) {
    WebRequest request({.address = "http://" + world->Address() + "/assets/" + path});
    Settle();
    EXPECT_TRUE(request.Answer().Ok()) << path;
    return request.Answer().body;
  };
  EXPECT_TRUE(Xml::Parse(get("client.xml"))->Child("version"));
  const auto list = Xml::Parse(get("version.xml"))->Children("f");
  ASSERT_FALSE(list.empty());
  for (const Xml& file : list) {
    const std::string zip = get(file.Get("p"));
    EXPECT_EQ(std::to_string(zip.size()), file.Get("s"));
    const auto archive = Archive::FromBytes(zip);
    EXPECT_EQ(archive->Names()[0],
              std::filesystem::path(file.Get("p")).stem().string() + ".assetbundle");
    std::string md5 = Md5(*archive->Read(size_t(0)));
    std::ranges::transform(md5, md5.begin(), toupper);
    EXPECT_EQ(md5, file.Get("m"));
  }
}

}  // namespace
}  // namespace game

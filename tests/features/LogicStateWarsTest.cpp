/*
 * Hands replies to the state war server as if they had come over the network, and checks what its
 * logic does with them: showing an error as a tip, or completing a talk that waits for a profile.
 * The logic is created in the fixture, before the first reply, so that it is there to listen.
 */
#include "app/start/AppData.h"
#include "features/social/model/ChatModel.h"
#include "features/state_war/LogicStateWars.h"
#include "net/messages/StateWar.pb.h"
#include "support/UiTest.h"
#include "ui/common/CommonScreens.h"
#include "ui/tips/TipsView.h"

namespace game {
namespace {

class LogicStateWarsTest : public UiTest {
 protected:
  LogicStateWarsTest() {
    PutBundle("ClientDB", {{"localization.txt", "50=确定\n"}, {"config.xml", "<r/>"}});
    PutBundle("DB", {{"lang.xml", "<lang/>"}});
    AddCommonScreens(Screens::All());
    GetLogic<LogicStateWars>();
  }
  template <class Reply>
  void Hear(int id, const Reply& reply) {
    Answer answer;
    answer.id = id;
    answer.reply = std::make_shared<const Reply>(reply);
    StateWarServer::GetInstance().Repeat(answer);
    // Two steps leave time for a tip to be built.
    game.Step(0.1, 2);
  }
};

TEST_F(LogicStateWarsTest, AServersErrorIsShownOnlyToDevelopers) {
  PBCountry::Reserror_Pb error;
  error.set_reportmsg("no such table");
  // The quiet case goes first, because the check counts the tips on the screen and one from the
  // other case might still be there.
  for (const bool debugMode : {false, true}) {
    AppData::Get().debugMode = debugMode;
    Hear(WarMsg::Reserror_Pb, error);
    EXPECT_EQ(game.UiRoot().Below<TipsView>().size(), debugMode ? 1u : 0u);
  }
}

TEST_F(LogicStateWarsTest, AProfileOpensTheTalkThatHasWaitedForIt) {
  PrivateTalks& talks = GetModel<ChatModel>().stateWarTalks;
  std::vector<Talker> met;
  GetLogic<LogicStateWars>().On(talks.onMet, [&](const Talker& one) { met.push_back(one); });
  talks.Meet("7");
  PBCountry::Reschatuser_Pb profile;
  profile.set_name("子龙");
  profile.set_head("g_12");
  // Nobody waits for 8, so that profile opens nothing. The first 7 completes the talk begun by
  // Meet, and the second finds it no longer waiting, which leaves one event in all.
  for (const char* uid : {"8", "7", "7"}) {
    profile.set_uid(uid);
    Hear(WarMsg::Resgetuserinfo, profile);
  }
  ASSERT_EQ(met.size(), 1u);
  EXPECT_EQ(met[0].uid, "7");
  EXPECT_EQ(met[0].name, "子龙");
  // The number is taken from the head's name, g_12.
  EXPECT_EQ(met[0].gid, 12);
  EXPECT_TRUE(met[0].isFromStateWar);
}

}  // namespace
}  // namespace game

#include <gmock/gmock.h>

#include "net/messages/Campaign.pb.h"
#include "net/messages/Exploration.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/RealmTest.h"
#include "world/handlers/campaign/Campaign.h"
#include "world/rules/Mail.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

class CampaignTest : public RealmTest {
 protected:
  /// Returns the reason of the refusal, if there is one.
  std::optional<Report> Refusal(Role& role, int id, const Message* body = nullptr) {
    role.Commit();
    Visit visit(*realm, role);
    handlers->Run(id, body, visit);
    if (visit.refused) role.Undo();
    reply = visit.replies.empty() ? "" : visit.replies.back().second;
    return visit.refused;
  }
  template <class Request>
  std::optional<Report> Refusal(Role& role, int id, int subject, int num) {
    Request asked;
    asked.set_id(subject);
    if constexpr (requires { asked.set_num(0); }) asked.set_num(num);
    if constexpr (std::same_as<Request, Reqendwar_Pb>)
      asked.mutable_endwar_pb()->set_star(std::to_string(num));
    return Refusal(role, id, &asked);
  }
  auto Start(Role& role, int stage) {
    return Refusal<Reqstartwar_Pb>(role, Msg::Reqstartwar_Pb, stage, 0);
  }
  auto End(Role& role, int stage) {
    return Refusal<Reqendwar_Pb>(role, Msg::Reqendwar_Pb, stage, 3);
  }
  auto Box(Role& role, int chapter, int stars) {
    return Refusal<Reqchapterreward_Pb>(role, Msg::Reqchapterreward_Pb, chapter, stars);
  }

  std::string reply;
};

TEST_F(CampaignTest, EachCountryHasItsOwnMiddlePart) {
  for (const auto& [zone, country, part] : {std::tuple("s3", 1, 2), {"s4", 3, 4}}) {
    Visit visit = Begin(zone, country);
    ReachStage(10306, visit);
    ASSERT_FALSE(Start(visit.role, 10306) || End(visit.role, 10306));
    Resendwar_Pb opened;
    ASSERT_TRUE(opened.ParseFromString(reply));
    EXPECT_EQ(std::vector(opened.part().begin(), opened.part().end()), std::vector{part});
    EXPECT_FALSE(Start(visit.role, part * 10000 + 101));
    EXPECT_TRUE(Start(visit.role, 30101));
  }
}

TEST_F(CampaignTest, NothingIsPaidTwice) {
  Visit visit = Begin();
  const int gold = visit.Has(ItemType::Gold);
  EXPECT_TRUE(End(visit.role, 10206)) << "it was not begun";
  EXPECT_FALSE(Start(visit.role, 10206) || End(visit.role, 10206));
  EXPECT_TRUE(End(visit.role, 10206));
  EXPECT_FALSE(Start(visit.role, 10206) || End(visit.role, 10206));
  EXPECT_EQ(visit.Has(ItemType::Gold), gold + 50);

  EXPECT_EQ(Box(visit.role, 101, 6), HadAlready);
  EXPECT_FALSE(Box(visit.role, 101, 12));
  EXPECT_EQ(Box(visit.role, 101, 12), HadAlready);
  EXPECT_EQ(Box(visit.role, 101, 18), NotEarnedYet);
  EXPECT_EQ(visit.Has(ItemType::Gold), gold + 150);
}

TEST_F(CampaignTest, AMailTellsOfTheStarBoxesBehindAGate) {
  for (const bool hasAllStars : {false, true}) {
    Visit visit = Begin();
    const size_t before = MailsOf(visit).size();
    if (hasAllStars) ASSERT_FALSE(Start(visit.role, 10203) || End(visit.role, 10203));
    for (int win = 0; win < 2; ++win) {
      ASSERT_FALSE(Start(visit.role, 10206) || End(visit.role, 10206));
    }
    ASSERT_EQ(MailsOf(visit).size(), before + 1);
    const std::string text = MailsOf(visit)[0].text;
    EXPECT_THAT(text, testing::HasSubstr("2个星级宝箱没有打开，共藏有250元宝"));
    EXPECT_EQ(text.find("凑足星数") == std::string::npos, hasAllStars) << text;
  }
}

TEST_F(CampaignTest, ThePhysicianLetsGoWhenHisOnlyPatientHasLeft) {
  Visit visit = Begin("s2");
  const int wounded = visit.GiveCard(42002), fit = visit.GiveCard(43002);
  auto& run = visit.role.game.Change(Msg::Reqgetuserbattle_Pb);
  run.set_status(1);
  run.set_b_w_id(111);
  run.set_way("1:113:0:0|5:117:4:8");
  for (const int record : {wounded, fit}) {
    Battlemem& member = *visit.role.game.Change(Msg::Reqgetbattlemem_Pb).add_battlemem();
    member.set_card_id(record);
    member.set_red(record == wounded ? 5000 : 10000);
    member.set_blue(0);
    member.set_is_use(1);
  }
  const auto look = [&] {
    EXPECT_FALSE(Refusal(visit.role, Msg::Reqgetbattlemem_Pb));
    return visit.role.game.Read(Msg::Reqgetuserbattle_Pb).way();
  };
  EXPECT_EQ(look(), "1:113:0:0|5:117:4:8");
  ASSERT_TRUE(visit.TakeCard(wounded));
  EXPECT_EQ(look(), "1:113:0:0|5:117:2:8");
  EXPECT_EQ(visit.role.game.Read(Msg::Reqgetbattlemem_Pb).battlemem_size(), 1);
}

TEST_F(CampaignTest, TheTowerCallsNobodyBeforeItOpens) {
  for (const auto& [zone, resets] : {std::pair("s3", 0), {"s2", 1}}) {
    Visit visit = Begin(zone);
    EXPECT_FALSE(Refusal(visit.role, Msg::Reqgetresetnum_Pb));
    Resgetresetnum_Pb told;
    ASSERT_TRUE(told.ParseFromString(reply));
    EXPECT_EQ(told.reset_num(), resets) << zone;
  }
}

TEST_F(CampaignTest, TheFirstOnAStageGetsBothRewards) {
  Visit visit = Begin("s2");
  const auto claim = [&] {
    return Refusal<Reqonlyidint_Pb>(visit.role, Msg::ReqUseFirstStage, 50306, 0);
  };
  EXPECT_EQ(claim(), NotEarnedYet);
  ReachStage(50306, visit);
  ASSERT_FALSE(Start(visit.role, 50306) || End(visit.role, 50306));
  const int gold = visit.Has(ItemType::Gold);
  EXPECT_FALSE(claim());
  EXPECT_EQ(claim(), HadAlready);
  EXPECT_EQ(visit.Has(ItemType::Gold), gold + 20 + 1200);
}

TEST_F(CampaignTest, AnElitePartAdmitsItsCountryAndTellsOfItsBoxes) {
  Visit visit = Begin("s2");
  const auto choose = [&](int part, std::vector<int> cards) {
    Reqelitechangemem_Pb asked;
    asked.set_part(part);
    for (const int card : cards) asked.add_ids(visit.GiveCard(card));
    return Refusal(visit.role, Msg::reqelitechangemem, &asked);
  };
  EXPECT_FALSE(choose(2, {42002, 43002}));
  EXPECT_TRUE(choose(2, {42002, 49002}));
  EXPECT_TRUE(choose(2, {42002, 42003}));
  EXPECT_TRUE(choose(2, {}));

  for (const int stage : {20105, 20106}) {
    EXPECT_FALSE(Refusal<Reqstartelitewar_Pb>(visit.role, Msg::reqeltestartwar, stage, 0));
    EXPECT_FALSE(Refusal<Reqendwar_Pb>(visit.role, Msg::reqelteendtwar, stage, 3));
  }
  EXPECT_THAT(MailsOf(visit)[0].text, testing::HasSubstr("3个星级宝箱没有打开，共藏有300元宝"));
}

}  // namespace
}  // namespace game::world

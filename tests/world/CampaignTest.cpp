#include "net/messages/Campaign.pb.h"
#include "world/RealmTest.h"
#include "world/handlers/campaign/Campaign.h"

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
  EXPECT_EQ(visit.Has(ItemType::Gold), gold + 20 + 780);
}

TEST_F(CampaignTest, AnElitePartAdmitsOnlyItsCountry) {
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
}

}  // namespace
}  // namespace game::world

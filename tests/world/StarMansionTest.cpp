#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Stars.pb.h"
#include "world/RealmTest.h"
#include "world/rules/Calendar.h"

namespace game::world {
namespace {

class WorldStarMansionTest : public RealmTest {
 protected:
  int Send(auto request, const std::string& text = "") {
    return RealmTest::Send(veteran.role, request, text);
  }
  Visit veteran = Begin("s2");
};

TEST_F(WorldStarMansionTest, TheHuntIsWalkedStepByStepByThoseWhoStand) {
  constexpr int kHasFallen = 3105, kHasNotBegun = 3106;
  EXPECT_EQ(Send(Msg::Reqresetstage_Pb), kHasNotBegun);
  EXPECT_EQ(Send(Msg::Reqtreasureenterstage_Pb, "id: 2"), CannotBeDone);
  EXPECT_EQ(Send(Msg::Reqtruesuregetbox_Pb), CannotBeDone) << "before a fort";
  const std::string lost = "atk: '1:0|2:5000' endwar_pb {star: '0'} dfd: ''";
  EXPECT_EQ(Send(Msg::Reqendtreasurewar_Pb, lost), CannotBeDone) << "never begun";

  EXPECT_EQ(Send(Msg::Reqstarttreasurewar_Pb, "atk: 1 atk: 2"), NoReport);
  EXPECT_EQ(Send(Msg::Reqendtreasurewar_Pb, lost), NoReport);
  EXPECT_EQ(Send(Msg::Reqstarttreasurewar_Pb, "atk: 2 atk: 1"), kHasFallen);
  EXPECT_EQ(Send(Msg::Reqstarttreasurewar_Pb, "atk: 2"), NoReport);
  EXPECT_EQ(Send(Msg::Reqresetstage_Pb), NoReport);
  EXPECT_EQ(Send(Msg::Reqstarttreasurewar_Pb, "atk: 1"), NoReport) << "healed";
}

TEST_F(WorldStarMansionTest, TheStarBossPaysOnlyWhoFightsHim) {
  constexpr int kNoLineUp = 3103, kStillStands = 3102, kNoSouls = 3104;
  const int gold = veteran.Has(ItemType::Gold);
  EXPECT_EQ(Send(Msg::Reqfastgetstarsoul), kNoLineUp);
  EXPECT_EQ(Send(Msg::Reqbuystarhelp, "type: 1 id: 1"), kNoLineUp);
  EXPECT_EQ(Send(Msg::Reqstarbosschangemem, "ids: 1 ids: 1"), CannotBeDone);
  EXPECT_EQ(Send(Msg::Reqstarbosschangemem, "ids: 999"), CannotBeDone);
  EXPECT_EQ(Send(Msg::Reqstarbosschangemem, "ids: 1"), NoReport);
  EXPECT_EQ(Send(Msg::Reqgetstarsoul), kNoSouls);
  EXPECT_EQ(Send(Msg::Reqnextstarboss), kStillStands);
  EXPECT_EQ(veteran.Has(ItemType::Gold), gold);
  SetClock(kNoon + kMinute);
  EXPECT_EQ(Send(Msg::Reqgetstarsoul), NoReport);
}

TEST_F(WorldStarMansionTest, TheTotalsFollowTheTables) {
  EXPECT_EQ(Send(Msg::Reqactivatemansion, "id: 1"), NoReport);
  std::string& total = veteran.role.notes.Text("stars/attributes");
  const std::string granted = std::exchange(total, "1:5");  // by older tables
  for (const auto& login : realm->hooks.logins) login(veteran);
  EXPECT_EQ(total, granted);
}

}  // namespace
}  // namespace game::world

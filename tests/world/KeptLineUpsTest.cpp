#include <gmock/gmock.h>

#include "world/RealmTest.h"
#include "world/handlers/LineUps.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

using testing::UnorderedElementsAre;

class KeptLineUps : public RealmTest {
 protected:
  std::vector<int> Members() const { return MembersOf(visit, kCampaignLineUp); }
  bool Set(std::vector<int> records) { return SetLineUp(kCampaignLineUp, records, visit); }

  Visit visit = Begin("s2");
  const std::vector<int> five = Members();
};

TEST_F(KeptLineUps, TakeOneToFiveOfHisOwnDifferentGenerals) {
  const int twin = visit.GiveCard(visit.Card(five[0])->c_id(), 1);
  const int sixth = visit.GiveCard(CardId(61, 2), 1);
  EXPECT_FALSE(Set({}));
  EXPECT_FALSE(Set({five[0], 99999}));
  EXPECT_FALSE(Set({five[0], twin}));
  EXPECT_FALSE(Set({five[0], five[1], five[2], five[3], five[4], sixth}));
  EXPECT_EQ(Members(), five);

  EXPECT_TRUE(Set({sixth, five[1]}));
  EXPECT_THAT(Members(), UnorderedElementsAre(sixth, five[1]));
  EXPECT_EQ(visit.Card(sixth)->corps(), "1");
  EXPECT_EQ(visit.Card(five[0])->corps(), "0");
}

TEST_F(KeptLineUps, KeepTheirLeaderOrElseElectTheStrongest) {
  const int weak = visit.GiveCard(CardId(61, 2), 1);
  EXPECT_FALSE(SetLeader(kCampaignLineUp, weak, visit));
  ASSERT_TRUE(Set({weak, five[1]}));
  EXPECT_EQ(Members().front(), five[1]);
  ASSERT_TRUE(SetLeader(kCampaignLineUp, weak, visit));
  ASSERT_TRUE(Set({five[2], weak}));
  EXPECT_EQ(Members().front(), weak);
}

}  // namespace
}  // namespace game::world

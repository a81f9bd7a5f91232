#include "net/messages/Campaign.pb.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Draw.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/RealmTest.h"
#include "world/rules/Calendar.h"

namespace game::world {
namespace {

using DailyLimitsTest = RealmTest;

// A device in another zone takes an older purchase for yesterday's, or yesterday's for today's.
TEST_F(DailyLimitsTest, CountsAreToldAsTodaysAndDatedNow) {
  Visit visit = Begin("s2");
  Reqshopbuy_Pb purchase;
  purchase.set_id(3207);
  purchase.set_num(1);
  handlers->Run(Msg::Reqshopbuy_Pb, &purchase, visit);
  Requsecardbag_Pb draw;
  draw.set_id(1);
  handlers->Run(Msg::Requsecardbag_Pb, &draw, visit);

  for (const auto& [hoursLater, count] : {std::pair(11, 1), {13, 0}}) {
    SetClock(kNoon + hoursLater * kHour);
    handlers->Run(Msg::Requpshopitem_Pb, nullptr, visit);
    handlers->Run(Msg::Reqgetusercardbag_Pb, nullptr, visit);
    const auto& shop = visit.role.game.Read(Msg::Requpshopitem_Pb).shopitem();
    const Shopitem& goods = *std::ranges::find(shop, purchase.id(), &Shopitem::s_id);
    const Usercb& bag = visit.role.game.Read(Msg::Reqgetusercardbag_Pb).usercb(0);
    EXPECT_EQ(std::pair(goods.num(), goods.buy_time()), std::pair(count, visit.Now()));
    EXPECT_EQ(std::pair(bag.buy_num(), bag.buy_time()), std::pair(count, visit.Now()));
  }
}

TEST_F(DailyLimitsTest, ExpeditionsOpenOnTheWeekdayOfTheDevice) {
  constexpr int kOnMondays = 100102;
  Visit visit = Begin("s2");
  for (const auto& [zone, isOpen] : {std::pair(kServerZone, 0), {0, 1}}) {
    realm->clock.Set(kNoon + 13 * kHour, zone);  // it is Tuesday for the servers
    handlers->Run(Msg::Reqcycelchapter_Pb, nullptr, visit);
    Rescycelchapter_Pb told;
    ASSERT_TRUE(told.ParseFromString(visit.replies.back().second));
    const auto chapter = std::ranges::find(told.cycelchapter(), kOnMondays, &Cycelchapter::c_id);
    EXPECT_EQ(chapter->is_open(), isOpen) << zone;
  }
}

TEST_F(DailyLimitsTest, AFightThatMidnightOvertakesTakesNoAttemptOfTheNewDay) {
  Visit visit = Begin("s2");
  for (const auto& [hoursLater, used] : {std::pair(11, 1), {13, 0}}) {
    EXPECT_EQ(Send(visit.role, Msg::Reqseniorwar_Pb, "id: 10010201"), NoReport);
    SetClock(kNoon + hoursLater * kHour);
    CatchUp(visit);
    EXPECT_EQ(Send(visit.role, Msg::Reqendseniorwar_Pb,
                   "id: 10010201 endwar_pb { star: '3' time: 40 carom: 5 overinfo: '' }"),
              NoReport);
    EXPECT_EQ(visit.role.today.Number("expedition/100102"), used);
    EXPECT_EQ(visit.role.today.Number("campaign/fights/10010201"), used);
  }
}

}  // namespace
}  // namespace game::world

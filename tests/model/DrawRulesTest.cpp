/*
 * Works through the rules of card draws: price and free draws with VIP privileges, purchase
 * limits, the guarantee counter and the text of a limited event. The helpers build a bag from a
 * table row, a purchase record from the server and a draw request. A test gives the bag its server
 * record or counts draws on it, then reads the result for a chosen moment, so no real clock is
 * involved.
 */
#include "features/draws/model/CardBagItemData.h"
#include "features/draws/model/TimeLimitedEvent.h"
#include "net/messages/Draw.pb.h"
#include "support/AppTest.h"

namespace game {
namespace {

constexpr int kToday = 1'600'056'000, kADay = 86400;

class DrawRulesTest : public AppTest {
 protected:
  // The row turns into the bag on return. By default it is a permanent bag without a purchase
  // limit, costing 100, free once a day and with a guarantee after 10 draws.
  static CardBagItemData Bag(int sellType = 1, std::string limit = "0", int type = 1) {
    CardBagDataList row;
    row.ID = 1, row.Type = type, row.card_class = 2;
    row.Need = "2:0:100", row.FreeTime = kADay, row.MustNeedNum = 10;
    row.sell_type = sellType, row.sell_num = std::move(limit);
    return row;
  }
  static Usercb Bought(int count, int at, int towardsGuarantee = 0) {
    Usercb record;
    record.set_buy_num(count);
    record.set_buy_time(at);
    record.set_num(towardsGuarantee);
    return record;
  }
  static Requsecardbag_Pb Draw(bool isTen, bool isFree = false) {
    Requsecardbag_Pb draw;
    draw.set_is_serial(isTen);
    draw.set_free(isFree);
    return draw;
  }

  Vipinfo vip;
};

TEST_F(DrawRulesTest, OnlyPermanentBagsAreCheaperAndSoonerFreeForAVip) {
  vip.use = 15, vip.common_use = 50, vip.free_interval = 50;
  // The reduction used is the 15 percent of use, not the 50 of common_use: 100 becomes 85. The
  // discount of 8 means eight tenths, 85 to 68. A bag of type 2 skips the VIP part and gives 80.
  EXPECT_EQ(Bag().Price(false, vip, kNoDiscount).num, 85);
  EXPECT_EQ(Bag().Price(false, vip, 8).num, 68) << "69 with one double in the sum";
  EXPECT_EQ(Bag(1, "0", 2).Price(false, vip, 8).num, 80);
  // 10 less 15 percent is 8.5, and the fraction is dropped.
  EXPECT_EQ(VipReduced(10, 15), 8);
  EXPECT_EQ(Bag().FreeInterval(vip), kADay / 2);
  EXPECT_EQ(Bag(1, "0", 2).FreeInterval(vip), kADay);
}

TEST_F(DrawRulesTest, LimitsGoByTheDayOrForEverAndByVipLevel) {
  // Three purchases are on record and the player has VIP level 2. Kind 2 forgets yesterday's, kind
  // 3 does not. "2:5" leaves 5 - 3 = 2, while "3:5" asks for a higher level and is limited without
  // a number left, just as the unlimited kind 1 has none.
  const struct {
    int sellType;
    const char* limit;
    int boughtAt;
    bool isLimited;
    std::optional<int> left;
  } cases[] = {{2, "3", kToday, true, 0},         {2, "3", kToday - kADay, false, 3},
               {3, "3", kToday - kADay, true, 0}, {3, "2:5", kToday, false, 2},
               {3, "3:5", kToday, true, {}},      {1, "3", kToday, false, {}}};
  for (const auto& one : cases) {
    CardBagItemData bag = Bag(one.sellType, one.limit);
    bag.SetServerData(Bought(3, one.boughtAt), kToday);
    EXPECT_EQ(bag.IsLimited(2, kToday), one.isLimited) << one.sellType << " " << one.limit;
    EXPECT_EQ(bag.PurchasesLeft(2), one.left) << one.sellType << " " << one.limit;
  }
}

TEST_F(DrawRulesTest, DrawsCountOnceAndOnlySingleOnesTowardsTheGuarantee) {
  CardBagItemData bag = Bag(2, "30");
  // A serial draw counts as ten purchases but leaves the guarantee at 10. The free single draw
  // after it counts for both, giving 11 and 9.
  bag.CountDraw(Draw(true), vip, kToday);
  EXPECT_EQ(std::pair(bag.buyNum, *bag.DrawsToGuarantee()), std::pair(10, 10));
  bag.CountDraw(Draw(false, true), vip, kToday);
  EXPECT_EQ(std::pair(bag.buyNum, *bag.DrawsToGuarantee()), std::pair(11, 9));
  EXPECT_FALSE(bag.IsFree(kToday + kADay - 1));
  // The interval is counted from the free draw and includes its end: one second earlier there is
  // none yet.
  EXPECT_TRUE(bag.IsFree(kToday + kADay));

  bag.SetServerData(Bought(11, kToday, 9), kToday);
  // This falls on the next day, so the daily count starts again at 1. The guarantee goes on over
  // the change of day: 9 + 1 reaches 10 and the counter starts afresh.
  bag.CountDraw(Draw(false), vip, kToday + kADay);
  EXPECT_EQ(std::pair(bag.buyNum, *bag.DrawsToGuarantee()), std::pair(1, 10));
}

TEST_F(DrawRulesTest, ALimitedDrawKeepsWhatIsSoundOfItsValue) {
  // The text holds a broken chest between two sound ones. It is dropped, and those for 200 and 400
  // close up, so their indexes are 0 and 1.
  const auto event = TimeLimitedEvent::Parse(
      "x|1:2a1a50b8a77a2c2:1a0a9ddddd100|200:2a0a5cbroken:1a0a1c400:1a0a7|1-1:2a0a1c4-10:2a0a2|"
      "pic");
  EXPECT_EQ(event.prizes, (Items{{2, 1, 50}, {8, 77, 2}, {1, 0, 9}}));
  EXPECT_EQ(event.rankingMinReward, 100);
  ASSERT_EQ(event.chests.size(), 2u);
  EXPECT_EQ(event.FillUpTo(0, 200), 1);
  // The bar of a chest starts at the one before it: from 200 to 400, a score of 300 fills half.
  EXPECT_EQ(event.FillUpTo(1, 200), 0);
  EXPECT_EQ(event.FillUpTo(1, 300), 0.5f);
  // A range with equal ends is written as a single rank.
  EXPECT_EQ(event.rankRewards.at(0).rank() + " " + event.rankRewards.at(1).rank(), "1 4-10");
  EXPECT_EQ(event.picture, "pic");
  TakeErrors();
  EXPECT_TRUE(TimeLimitedEvent::Parse("").chests.empty());
}

}  // namespace
}  // namespace game

/*
 * Checks the rules of the country war with small inputs worked out by hand: its weekly stages,
 * medals, verdicts, fight reports, command lines, troop order and feat shop. The first test needs
 * the world tables and so the application fixture; the others work on plain values without it.
 * Much of the input is text in the server's format, and the tests fix which faults drop one entry
 * and which drop the whole text.
 */
#include "features/country_war/model/FeatShelf.h"
#include "features/country_war/model/WarCommand.h"
#include "features/country_war/model/WarResults.h"
#include "features/country_war/model/WarWeek.h"
#include "net/messages/Shops.pb.h"
#include "support/AppTest.h"

namespace game {
namespace {

// GoogleTest does not allow TEST and TEST_F in one suite, so the test with a fixture has a suite
// name of its own.
class CountryWarWeek : public AppTest {};

TEST_F(CountryWarWeek, TheStageIsTheOneThatBeganLast) {
  PutWorldTables();
  // Times are weekday, hour, minute, second. A stage includes its first second: day 1 at 3:59:59
  // is still stage 2, and 4:00 is stage 3.
  const std::pair<WeekTime, int> cases[] = {
      {{1, 0}, 1},     {{1, 3, 59, 59}, 2}, {{1, 4}, 3},         {{2, 12}, 4},
      {{5, 5, 59}, 7}, {{7, 21, 59}, 8},    {{7, 23, 59, 59}, 9}};
  for (const auto& [now, stage] : cases) EXPECT_EQ(WarWeek::StageAt(now), stage);
  EXPECT_TRUE(WarWeek::checkIsStatusCountry(3, 1));
  EXPECT_FALSE(WarWeek::checkIsStatusCountry(4, 2));
  EXPECT_FALSE(WarWeek::checkIsStatusCountry(9, 2));
}

TEST(CountryWarRules, AGapBetweenStagesCountsToTheNextStart) {
  // The first time ends the running stage and the second starts the next. The countdown runs to
  // the end first, 30 seconds from 21:29:30, and from 21:30 on to the next start, 15 minutes.
  const StageTurn turn{{2, 21, 30}, {2, 21, 45}};
  EXPECT_EQ(turn.StatusAt({2, 21, 29, 30}), StageTurn::Running);
  EXPECT_EQ(turn.SecondsLeft({2, 21, 29, 30}), 30);
  EXPECT_EQ(turn.StatusAt({2, 21, 30}), StageTurn::Between);
  EXPECT_EQ(turn.SecondsLeft({2, 21, 30}), 15 * 60);
  EXPECT_EQ(turn.StatusAt({2, 21, 45}), StageTurn::NextBegun);
  // Cut to whole hours, both times become 21:00, so the gap vanishes and 21:10 already belongs to
  // the next stage.
  EXPECT_EQ(turn.InWholeHours().StatusAt({2, 21, 10}), StageTurn::NextBegun);
}

TEST(CountryWarRules, CountriesThatShareAPlaceShareItsMedal) {
  // The input gives each country's place, and the result lists country index and medal, by place
  // and then by index. In {1, 3, 1} countries 0 and 2 share the first medal and 1 follows with the
  // third. In the last row 9 is no place and the third country is absent, so two lines stay
  // without a country.
  const std::pair<std::vector<int>, std::array<HistoryLine, 3>> cases[] = {
      {{1, 1, 1}, {{{0, 1}, {1, 1}, {2, 1}}}}, {{1, 1, 3}, {{{0, 1}, {1, 1}, {2, 3}}}},
      {{1, 2, 2}, {{{0, 1}, {1, 2}, {2, 2}}}}, {{1, 3, 1}, {{{0, 1}, {2, 1}, {1, 3}}}},
      {{2, 1, 2}, {{{1, 1}, {0, 2}, {2, 2}}}}, {{2, 2, 1}, {{{2, 1}, {0, 2}, {1, 2}}}},
      {{3, 1, 1}, {{{1, 1}, {2, 1}, {0, 3}}}}, {{2, 3, 1}, {{{2, 1}, {0, 2}, {1, 3}}}},
      {{2, 9}, {{{{}, 1}, {0, 2}, {{}, 3}}}}};
  for (const auto& [places, lines] : cases) {
    EXPECT_EQ(PlaceInHistory(places), lines) << testing::PrintToString(places);
  }
}

TEST(CountryWarRules, ATheaterIsJudgedFromOneCountry) {
  TheaterTotals totals;
  EXPECT_TRUE(totals.Add(2, 3));
  EXPECT_FALSE(totals.Add(3, 1));
  EXPECT_TRUE(totals.Add(2, 1));
  EXPECT_EQ(totals.VerdictFor(2), WarWon);
  EXPECT_EQ(totals.VerdictFor(3), WarLost);
  EXPECT_EQ(totals.VerdictFor(1), std::nullopt);
  // Country 2 has 3 + 1 = 4, and this brings country 3 from 1 to 4 as well, hence the draw.
  // Country 1 added nothing and gets no verdict.
  totals.Add(3, 3);
  EXPECT_EQ(totals.VerdictFor(3), WarDrawn);
}

TEST(CountryWarRules, AFightReportsTheLifeOfThoseWhoStand) {
  // Life is written in ten-thousandths, so half of a billion becomes 5000; multiplying such values
  // by 10000 does not fit 32 bits. The fallen fighter 7 is left out of the text. The total is a
  // percentage, 1.5 of 2 billion giving 75.
  const LaneFightReport lost(1, {{.id = 101, .hp = 500'000'000, .hpMax = 1'000'000'000},
                                 {.id = 7, .hp = 0, .hpMax = 10},
                                 {.id = 102, .hp = 1'000'000'000, .hpMax = 1'000'000'000}});
  EXPECT_EQ(lost.meminfo, "1|101:5000-102:10000");
  EXPECT_EQ(lost.redinfo, 75);
  // One point of 90000 would round to nothing, yet both figures say 1, so that a fighter who still
  // stands is not reported as fallen.
  const LaneFightReport almostWon(1, {{.id = 101, .hp = 1, .hpMax = 90000}});
  EXPECT_EQ(almostWon.meminfo, "1|101:1");
  EXPECT_EQ(almostWon.redinfo, 1);
  EXPECT_EQ(LaneFightReport(2, {}).meminfo, "2|");
  EXPECT_EQ(LaneFightReport(2, {}).redinfo, 0);
}

TEST(CountryWarRules, BrokenCommandsAreDropped) {
  for (const char* line : {"", "dance|1|2", "addnpc|1", "addnpc|x|a:npc:1:1:1:1", "killnpc|1|",
                           "upnpc|1|a", "npcinwar|a|soon", "npcoutwar", "buildatk|1|1:2:3",
                           "addnum|1|", "upnpclv|1|2|3", "gameover|1:1:5", "gameover|1:1|2:3"}) {
    EXPECT_FALSE(WarCommand::Parse(line)) << line;
  }
  // An empty middle field is accepted here, while the list above shows that a soldier without a
  // level is not.
  EXPECT_EQ(WarCommand::Parse("upnpc||a:20")->kind, WarCommand::UpNpc);
}

TEST(CountryWarRules, BossesComeFirstAndSoldiersLastFirst) {
  // Soldiers leave in reverse order of the text, behind the boss. The entry ending in 4 and the
  // two short ones are dropped, and the others remain.
  const RoadLists roads = SortSoldierStr(
      1, "b1:boss:4:n:1:9:5:6:1|s1:npc:1:9:5:1|s2:npc:1:9:7:1|s3:npc:1:9:5:2|x:npc:1:9:5:4|y:npc|z",
      '|');
  std::string order;
  for (const CWNpcData& npc : CombineList(roads)) order += npc.record_id + " ";
  EXPECT_EQ(order, "b1 s3 s2 s1 ");
  // A soldier's fifth field is the wave, here 5 and 7. A boss entry is laid out differently, and
  // the 99 in its fifth place must not be taken for a wave.
  EXPECT_EQ(LatestWaveOf("b1:boss:4:n:99:9:5:6:1|s1:npc:1:9:5:1|s2:npc:1:9:7:1"), 7);
  // For a repeated buff the first value stays. One malformed pair empties the whole result, unlike
  // the soldier list, which loses just the bad entry.
  EXPECT_EQ(ParseWarBuffs("7:2|8:1|7:5"), (WarBuffs{{7, 2}, {8, 1}}));
  EXPECT_TRUE(ParseWarBuffs("7|8:1").empty());
}

TEST(CountryWarRules, TheFeatShopCountsAndChargesAsTheServerDoes) {
  const auto goods = [](int id, int sellType, const char* formula) {
    return CountryShopPropInfo{
        {id, ItemType::Prop, id, sellType, 5, *formula ? 2 : 1, "30", 1, formula}};
  };
  auto forOfficers = goods(5, 1, "");
  forOfficers.need_post = 5;
  FeatShelf shelf(
      {goods(1, 3, ""), goods(2, 2, "1;0,10,2"), goods(3, 2, ""), goods(4, 1, ""), forOfficers});
  Resupshopitem_Pb counts;
  for (const auto& [id, boughtAt] : {std::pair(1, 50), {2, 100}, {3, 99}}) {
    Shopitem& record = *counts.add_shopitem();
    record.set_s_id(id);
    record.set_num(3);
    record.set_buy_time(boughtAt);
  }
  // With 3 of 5 bought, goods 1 have 2 left although the purchase is old. Goods 3 count anew from
  // time 100, and their purchase at 99 lies before it, so 5 are left.
  shelf.TakeCounts(counts, 100);
  EXPECT_EQ(shelf.Left(*shelf.Goods(1)), 2);
  EXPECT_EQ(shelf.Left(*shelf.Goods(3)), 5);
  EXPECT_EQ(shelf.CountPurchase(2, 2, 22), 40);
  // After a purchase the price is the one handed in with it, here 22. Goods 3 have a fixed price
  // and are simply charged 2 times 30.
  EXPECT_EQ(shelf.PriceOf(*shelf.Goods(2)), 22);
  EXPECT_EQ(shelf.CountPurchase(3, 2, 30), 60);

  // Taken again so that the order below starts from the server's counts and not from the purchases
  // just made.
  shelf.TakeCounts(counts, 100);
  std::vector<int> order;
  for (const auto& one : shelf.canBuyList()) order.push_back(one.id);
  EXPECT_EQ(order, (std::vector{4, 3, 1, 2}));
  // Goods 5 need this post and are missing from the list above; now they appear in second place.
  shelf.post = 5;
  EXPECT_EQ(shelf.canBuyList()[1].id, 5);
}

}  // namespace
}  // namespace game

/*
 * Checks the star mansion's rules on model objects, mostly without opening a screen. Replies are
 * written as protobuf text, turned into messages by StarReply and fed to the board or the tally;
 * other tests use owned cards, guard lists or small value types directly. The expected numbers sit
 * right at the limits, one step before and one step after a rule takes hold.
 */
#include <google/protobuf/text_format.h>

#include "features/star_mansion/model/KingRichesModel.h"
#include "features/star_mansion/model/StarBoard.h"
#include "features/star_mansion/model/StarBossTally.h"
#include "features/star_mansion/model/TreasureRules.h"
#include "net/messages/Stars.pb.h"
#include "player/model/UserModel.h"
#include "support/Cards.h"
#include "support/ScreenTest.h"

namespace game {
namespace {

using StarRulesTest = ScreenTest;

// Builds a reply from text and lets required fields be missing. A misspelled field fails the test
// but does not stop it, and the message read so far is still returned.
template <class Reply>
Reply StarReply(const std::string& text) {
  google::protobuf::TextFormat::Parser parser;
  parser.AllowPartialMessage(true);
  Reply reply;
  EXPECT_TRUE(parser.ParseFromString(text, &reply));
  return reply;
}

// Supplies the b_id that the callers leave out and takes now as the server's time in seconds. The
// result of From is dereferenced unchecked, so the fields must make a valid tally.
StarBossTally TallyAt(int now, const std::string& fields) {
  return *StarBossTally::From(StarReply<Resgetuserstarboss_Pb>("b_id: 1 " + fields), now);
}

TEST_F(StarRulesTest, TheHintFollowsWhatCanBePaidNext) {
  UserModel& user = GetModel<UserModel>();
  StarBoard board;
  const MansionRun run{1, 7};
  // One coin decides: 4249 leave the hint at -1 and 4250 turn it to 1.
  for (const auto& [coins, hint] : {std::pair(4249, -1), {4250, 1}}) {
    user.coin = coins;
    board.UpdateHint(run.first);
    EXPECT_EQ(user.hintStarMansionNum.Get(), hint);
  }
  EXPECT_TRUE(board.CanBeOpened(1, run));
  EXPECT_FALSE(board.CanBeOpened(2, run));

  for (const auto& [souls, hint] : {std::pair(40, -1), {41, 1}}) {
    board.starSoulNum = souls;
    // Mansion 1 is active with node 1 lit and node 2 not, so the hint now depends on the souls for
    // the next node, 41 of them.
    board.Take(StarReply<Resstarmansion_Pb>(
        R"(mansionitem {s_m_id: 1 s_id: 1 is_active: 1 eft: "1:0" node_info: "1:1|2:0"})"));
    EXPECT_EQ(user.hintStarMansionNum.Get(), hint);
  }
  EXPECT_EQ(board.Listed(1)->Granted(), StarBonuses());
  EXPECT_EQ(board.Listed(1)->GrantedByNodes(), (StarBonuses{{"生命", "12"}}));
  EXPECT_FALSE(board.CanBeOpened(board.NextActivation(run), run));

  // This reply lists mansion 2 only; Take merges it into the board and keeps the record of mansion
  // 1.
  board.Take(StarReply<Resstarmansion_Pb>("mansionitem {s_m_id: 2 s_id: 1 is_active: 0}"));
  EXPECT_EQ(board.NextActivation(run), 2);
  EXPECT_TRUE(board.IsActive(1)) << "an older record stays";
  // Values of the same attribute are added up, 1 + 3 = 4 for attribute 2, and the empty entry
  // between the bars is skipped.
  EXPECT_EQ(SummedBonuses("2:1||1:5|2:3"), (StarBonuses{{"攻击", "4"}, {"生命", "5"}}));
}

TEST_F(StarRulesTest, AHelpGetsDearerUpToItsCap) {
  StarSoulHelpInfo help = *StarSoulHelpInfoList::GetStarSoulHelpInfoById(1);
  // The price doubles from 10 to 80 at the third purchase, and the next doubling is cut to the cap
  // of 100. At 5000 purchases plain doubling would overflow an int, yet the cap must still come
  // out.
  for (const auto& [bought, price] : {std::pair(0, 10), {1, 20}, {3, 80}, {4, 100}, {5000, 100}}) {
    EXPECT_EQ(help.GoldPrice(bought), price);
  }
  // Works on a copy, so the shared table keeps its prices. With an entry missing there is no price
  // at all rather than a wrong one.
  help.gold_m7b.pop_back();
  EXPECT_EQ(help.GoldPrice(0), std::nullopt);
}

TEST_F(StarRulesTest, HelpsRunFromTheirLastSettlementAndEndTogether) {
  const std::string times = "score: 101 a_time: 950 s_time: 900 ";
  // At time 1000 both helps end at 1120: the first counts from a_time, 950 + 170, and the second
  // from its own start, 920 + 200. Two ticks of a minute use up the 120 seconds, and the yield
  // falls from 3 to 2.
  StarBossTally tally = TallyAt(1000, times + R"(help_info: "1:800:170|2:920:200")");
  EXPECT_EQ(tally.helps.SecondsLeft(1), 120);
  EXPECT_EQ(tally.helps.SecondsLeft(2), 120);
  EXPECT_EQ(tally.YieldRate(), 3);
  tally.TickMinute();
  EXPECT_EQ(tally.nowBossHp, 100);
  tally.TickMinute();
  EXPECT_EQ(tally.nowBossHp, 150);
  EXPECT_EQ(tally.YieldRate(), 2);

  // Here the helps end at 950 + 49 and 900 + 99, both 999, one second before now, so neither is
  // kept. Purchases of help 2 go to the second slot, and the unknown help 9 is dropped.
  tally = TallyAt(1000, times + R"(help_info: "1:800:49|2:800:99" help_buy_info: "2:3|9:1")");
  EXPECT_TRUE(tally.helps.effList.empty());
  EXPECT_EQ(tally.helps.buyArr, (std::array{0, 3}));
}

TEST_F(StarRulesTest, TheWaitStopsAtItsLimit) {
  // 3725 seconds are 1 hour, 2 minutes and 5 seconds. A start that lies after now gives no text,
  // and nine days are cut to the 12 hours of the limit.
  EXPECT_EQ(TallyAt(3725, "s_time: 0").TimeText(), "01:02:05");
  EXPECT_EQ(TallyAt(0, "s_time: 5").TimeText(), "");
  StarBossTally tally = TallyAt(9 * 86400, "s_time: 0");
  EXPECT_EQ(tally.TimeText(), "12:00:00");
  tally.getTimeMax = 0;
  tally.TickSecond();
  tally.TickMinute();
  EXPECT_EQ(tally.TimeText(), "00:00:00");
  EXPECT_EQ(tally.Collected(), 0);
}

TEST_F(StarRulesTest, FiveDifferentGeneralsStandOnTheField) {
  int record = 0;
  // Records 1 to 3 are general 41, 4 to 6 are 42, and 7 to 10 are 43 to 46.
  for (const int general : {41, 41, 41, 42, 42, 42, 43, 44, 45, 46}) {
    Own({{.id = ++record, .cardid = CardOf(general, 4)}});
  }
  // Record 99 is not owned and is skipped; records 1 and 2 are the same general, who is listed
  // once.
  EXPECT_EQ(GeneralsOnStarField({7, 99, 1, 2}), (std::vector{43, 41}));
  // Repeated in case the choice varies between calls. The second list holds six different
  // generals, of whom five must be chosen without a double.
  for (int i = 0; i < 20; ++i) {
    EXPECT_EQ(GeneralsOnStarField({1, 2, 3, 4, 5, 6, 7}).size(), 3u);
    const auto five = GeneralsOnStarField({1, 2, 4, 7, 8, 9, 10});
    EXPECT_EQ(std::set(five.begin(), five.end()).size(), 5u);
  }
}

TEST_F(StarRulesTest, WoundsCountOnlyInTheirRun) {
  // The treasure text is a run number and the life left in ten-thousandths, so 2500 reads as 0.25.
  // A wound from run 6 does not count in run 7, and a card without the text is unhurt.
  CardRecords cards = Own({{.id = 1, .cardid = CardOf(41, 9), .treasure = "6|0"},
                           {.id = 2, .cardid = CardOf(42, 4), .treasure = "7|2500"},
                           {.id = 3, .cardid = CardOf(43, 4), .treasure = "7|0"},
                           {.id = 4, .cardid = CardOf(44, 12)}});
  EXPECT_EQ(LifeInRun(*cards[0], 7), 1);
  EXPECT_EQ(LifeInRun(*cards[1], 7), 0.25f);
  EXPECT_TRUE(IsDefeatedInRun(*cards[2], 7));
  EXPECT_FALSE(IsDefeatedInRun(*cards[2], 8));
  SortByWounds(cards, GROUP_TYPE::Quality, 7);
  // The fallen come first, then the wounded. Cards 4 and 1 are both unhurt and are ordered by
  // quality, 12 before 9.
  EXPECT_EQ(RecordsOf(cards), (std::vector{3, 2, 4, 1}));
}

TEST_F(StarRulesTest, GuardsWhoAreNotListedHaveFallen) {
  KingRichesModel& hunt = GetModel<KingRichesModel>();
  // Both texts list no survivors and leave every guard at full life, but only "0" counts as full
  // HP.
  for (const std::string text : {"0", ""}) {
    hunt.SetPlayerMen(text);
    EXPECT_EQ(hunt.IsFullHP(), text == "0");
    EXPECT_FALSE(hunt.survivors());
    EXPECT_EQ(hunt.LifeOfGuard(12005), 1);
  }
  // For a guard listed twice the first entry wins, 5000 of 10000. Once there is a list, a guard
  // missing from it has no life left.
  hunt.SetPlayerMen("12005:5000|13004:0|12005:1");
  EXPECT_EQ(hunt.LifeOfGuard(12005), 0.5f);
  EXPECT_EQ(hunt.LifeOfGuard(14004), 0);
}

TEST(TreasureMap, ShowsTheChestBehindAFortThatIsTaken) {
  const TreasureProgress taken{5, true};
  EXPECT_FALSE(taken.CanFight(5));
  // With fort 5 taken, chest 6 behind it can be opened. Place 4 lies behind the player: it looks
  // open but cannot be opened again.
  EXPECT_TRUE(taken.CanOpen(6) && taken.LooksOpen(6) && taken.LooksOpen(4));
  EXPECT_FALSE(taken.CanOpen(4) || taken.LooksOpen(8));
  EXPECT_EQ(taken.MapOffset(), -225);
  EXPECT_EQ((TreasureProgress{26, true}).MapOffset(), -1125);
  EXPECT_EQ((TreasureProgress{30, false}).MapOffset(), -1136);
}

TEST(ChestRolls, SpeedUpSlowDownAndStopOnThePrize) {
  for (int prize = 0; prize < 6; ++prize) {
    ChestRoll roll(6, prize);
    std::vector<float> waits;
    // Step gives the wait before the next move, or nothing once the roll is over. The loop then
    // ends before Advance runs, so the index is still the one the roll stopped on.
    for (float now = 0; const auto wait = roll.Step(int(now)); roll.Advance()) {
      waits.push_back(*wait);
      now += *wait;
      // Keeps a roll that never stops from hanging the test.
      ASSERT_LT(now, 10);
    }
    EXPECT_EQ(roll.index, prize);
    EXPECT_EQ(waits.front(), 0.5f);
    EXPECT_EQ(std::ranges::min(waits), 1.f / 16);
    EXPECT_EQ(waits.back(), 0.5f);
  }
}

}  // namespace
}  // namespace game

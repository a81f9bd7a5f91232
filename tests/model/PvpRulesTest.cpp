#include "app/start/AppData.h"
#include "app/time/TimeMgr.h"
#include "features/pvp/model/Arena.h"
#include "features/pvp/model/BestKingModel.h"
#include "features/pvp/model/BossBattleModel.h"
#include "features/pvp/model/EscortModel.h"
#include "features/pvp/model/EscortTables.h"
#include "features/pvp/model/LadderRules.h"
#include "net/messages/Arena.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"
#include "support/AppTest.h"

namespace game {
namespace {

class PvpRulesTest : public AppTest {
 protected:
  PvpRulesTest() {
    PutWorldTables();
    AppData::Get().zoneSName = "s2";
  }
};

TEST_F(PvpRulesTest, TheArenasLogTellsWhoMovedWhere) {
  for (const auto& [line, title] : {std::pair("1|7|甲|1|9|5|0", "主公击败了甲，排名升至第5名"),
                                    {"1|7|甲|1|5|9|0", "主公击败了甲，排名不变"},
                                    {"1|7|甲|0|9|5|0", "主公挑战甲失败，排名不变"},
                                    {"2|7|甲|1|9|5|0", "甲击败了主公，排名降至第9名"},
                                    {"2|7|甲|1|5|9|0", "甲击败了主公，排名不变"},
                                    {"2|7|甲|0|9|5|0", "甲前来挑战，被主公击退"}}) {
    EXPECT_EQ(ArenaBoxData::Parse(line).value().Title(), title);
  }
}

TEST_F(PvpRulesTest, TheLaddersLogNamesZonesCreditAndTiers) {
  for (const auto& [text, info, won] :
       {std::tuple("1|7|甲|1|1|15|0|99|15|ios", "主公击败了甲.S5，积分+15", true),
        {"1|7|甲|2|0|-12|0|99", "主公不敌甲.S2，积分-12", false},
        {"1|7|甲|9|0|-12|1|99", "主公不敌甲，积分-12，降至青铜段位", false},
        {"1|7|甲|3|1|0|2|99", "晋级赛中，主公击败了甲.S2，成功晋级", true},
        {"1|7|甲|3|0|-10|0|99", "晋级赛中，主公不敌甲.S2，晋级失败", false},
        {"2|7|甲|1|99|15|iOS", "甲.S15前来挑战，被主公击退", true},
        {"2|7|甲|2|99", "甲.S2前来挑战，主公防守失利", false}}) {
    const LadderLogLine line = LadderLogLine::Parse(text).value();
    EXPECT_EQ(std::tuple(line.info, line.won, line.time), std::tuple(info, won, 99));
  }
  EXPECT_FALSE(LadderLogLine::Parse("3|7|甲|2|99"));
  EXPECT_FALSE(LadderLogLine::Parse("1|7|甲"));
}

TEST_F(PvpRulesTest, UnknownRivalsLeaveTheirPlacesEmpty) {
  Resmultsportscanatk_Pb offer;
  offer.set_can_atk("5:无名:1|9:乙:1|11:丙:2|999:丁:2|短");
  offer.add_musduserinfo()->set_uid("9");
  std::vector<std::string> names;
  for (const auto& rival : OfferedRivals(offer))
    names.push_back(rival ? rival->name + (rival->npc ? "*" : "") : "");
  EXPECT_EQ(names, (std::vector<std::string>{"", "乙", "丙*", "", ""}));
}

TEST_F(PvpRulesTest, OnlyThoseWhoWereHonoredAreBarred) {
  BestKingModel& model = GetModel<BestKingModel>();
  model.worship = "0";
  EXPECT_FALSE(model.CheckHasWorshipByUid("0"));
  model.AddWorship("9001");
  model.AddWorship("9002");
  EXPECT_EQ(model.worship, "9001|9002");
  EXPECT_TRUE(model.CheckHasWorshipByUid("9001"));
  EXPECT_FALSE(model.CheckHasWorshipByUid("900"));
}

TEST_F(PvpRulesTest, SoldOutGoodsGoToTheEndOrLeaveTheShelves) {
  constexpr int kReset = 1000;
  Resupshopitem_Pb counts;
  for (const auto& [id, time] : {std::pair(1, kReset), {3, kReset - 1}, {9, 0}}) {
    Shopitem& bought = *counts.add_shopitem();
    bought.set_s_id(id), bought.set_num(10), bought.set_buy_time(time);
  }
  HonorStock stock;
  stock.TakeCounts(counts, kReset);
  std::vector<int> ids;
  for (const auto& goods : stock.Shelves()) ids.push_back(goods.id);
  EXPECT_EQ(ids, (std::vector{2, 3, 4, 5, 6, 7, 8, 10, 1}));
}

TEST_F(PvpRulesTest, HalfAnInspirationAllowsOneMore) {
  EXPECT_EQ(Inspirations(100, 10, 100, 5).Written(), "10/10.5");
  EXPECT_FALSE(Inspirations(100, 10, 100, 5).AreUsedUp());
  EXPECT_TRUE(Inspirations(110, 10, 100, 5).AreUsedUp());
  EXPECT_EQ(Inspirations(10, 0, 100, 5).Written(), "0/0");
}

TEST_F(PvpRulesTest, ACarriageBringsItsExperienceOnceAndRobbersTheirShare) {
  CarryCarriageInfo carriage{.atk_exp = 7, .exp = 150, .change_reward = ParseItems("1:0:55")};
  EXPECT_EQ(carriage.Rewards(), ParseItems("1:0:55|25:1:150"));
  EXPECT_EQ(carriage.Loot(10), ParseItems("1:0:5|25:1:7"));
  carriage.change_reward = ParseItems("12:601:6|1:0:55");
  EXPECT_EQ(carriage.Loot(10), ParseItems("1:0:5|25:1:7")) << "too few manuals to share";
  carriage.change_reward = ParseItems("1:0:55");
  carriage.reward = ParseItems("25:1:1|25:1:2|2:0:3");
  EXPECT_EQ(carriage.Rewards(), ParseItems("1:0:55|25:1:1|25:1:150|2:0:3"));
  EXPECT_EQ(CarryCarriageListInfo::GetSecondMaxLv(), 4);
}

TEST_F(PvpRulesTest, TheEscortsStateReachesThePlayerAndHisRedDot) {
  EscortModel& escort = GetModel<EscortModel>();
  UserModel& user = GetModel<UserModel>();
  Resgetusercarry_Pb state;
  state.set_status(1), state.set_end_time(500), state.set_union_id(3);
  escort.TakeState(state);
  EXPECT_EQ(std::pair(user.carry_end_time.Get(), user.UnionId.Get()), std::pair(500, 3));

  user.carry_end = true;
  state.set_status(0);
  escort.TakeState(state);
  EXPECT_EQ(user.carry_end_time, 0);
  EXPECT_FALSE(GetModel<UserHintModel>()[hintEscort]);
  escort.Have_carry_talent = 1;
  EXPECT_TRUE(GetModel<UserHintModel>()[hintEscort]);

  Service<TimeMgr>().SetServerTime(30'000);
  escort.GetOutSupplies();
  EXPECT_EQ(escort.Use_time, 28'800);
}

}  // namespace

}  // namespace game
